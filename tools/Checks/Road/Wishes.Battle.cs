using Quorvane.Game;

namespace Quorvane.Checks;

/// <summary>Searches for an opponent, and fights.</summary>
internal sealed partial class Wishes
{
    /// <summary>The share of the hull below which the player waits.</summary>
    private const double HullForBattle = 0.8;

    private const int AroundBattle = 25, ScanResearch = 9;

    private readonly HashSet<string> beaten = [];
    private string lastBattle = "";

    /// <summary>The opponents of all fights for trophies, in order.</summary>
    public List<string> Opponents { get; } = [];

    private static bool IsReady => Ship.ShipCurrentHP >= Ship.MaxHp / 100 * HullForBattle
        && Ship.Rooms.Any(static room =>
            room is { RoomStatus: RoomStatus.Normal, RoomDesign.CategoryType: CategoryType.Weapon });

    /// <summary>Fights for trophies while nothing else is missing for the next hull.</summary>
    private IEnumerable<Offer> Trophies() => Hull().Any(static next => next is { IsOpen: false, Price: { } price }
            && PaymentHelper.CurrencyLackAmount(price) == 0)
        ? Fight()
        : [];

    /// <summary>Fights as long as the day's tasks ask for victories over other captains.</summary>
    private IEnumerable<Offer> Duties() => TaskManager.GetAvailableTasks().Exists(static task =>
        task is { IsComplete: false, TaskDesign: { ObjectiveType: ObjectiveType.WinPVPBattles } duty }
                && (duty.RepeatDays == 1 || duty.TaskCategory == TaskCategory.BattlePassDaily)) ? Fight() : [];

    private IEnumerable<Offer> Fight()
    {
        if (IsReady) yield return Battle("fights", Search, User.SearchPrice);
    }

    private Offer Battle(string what, Func<QVBattle?> find, QVResourceGroup? price = null) => new(what, () =>
    {
        lastBattle = "finds nobody";
        if (find() is { } battle) Attack(battle);
    }, AroundBattle, price)
    { Entry = () => $"{what}: {lastBattle}" };

    /// <summary>Searches for an opponent, whose ship is scanned if a task asks for that.</summary>
    private QVBattle? Search()
    {
        var found = Find(done => BattleManager.Instance.CreateBattle(done, (int)Ship.ConvertedHp, false));
        if (found != null && QVResearch.IsCompleted(ScanResearch) && User.Credits >= Prices.Scan
            && TaskManager.GetAvailableTasks().Exists(static task => task is
            {
                IsComplete: false,
                TaskDesign: { ObjectiveType: ObjectiveType.Scan, TaskCategory: not TaskCategory.Global }
            }))
            game.Ask(done => ShipManager.Instance.ScanShip<QVBattleShip>(found.DefendingUserId, found.BattleId, false,
                new(UserManager.Instance.Object, (_, message, success, _) => done(success ? null : message))));
        if (found?.DefendingQvUser?.Name is { } name) Opponents.Add(name);
        return found;
    }

    /// <summary>The opponent whom the server offers.</summary>
    private QVBattle? Find(Action<QVSDownloadCompletionHandler> call)
    {
        BattleManager.Instance.currentBattle = null;
        game.Call(call);
        return BattleManager.Instance.currentBattle;
    }

    /// <summary>Accepts a battle and fights it.</summary>
    private void Attack(QVBattle offered)
    {
        if (game.Call((QVSDownloadCompletionHandler done) =>
                BattleManager.Instance.AcceptBattle(done, offered.BattleId, 0)))
            Fight(BattleManager.Instance.currentBattle!);
    }

    /// <summary>Fights a battle. Game and server must see the same end.</summary>
    private void Fight(QVBattle battle)
    {
        var (orders, result) = Commander.Fight(battle, Commander.LasersFirst, sendsCrew: true);
        (battle.OutcomeType, battle.BattleEndFrame, battle.isReplay) = (result.Outcome, result.EndFrame, false);
        game.Pass((double)result.EndFrame / BattleFrameController.FRAME_SIZE);
        game.Call((QVSDownloadCompletionHandler done) =>
            BattleManager.Instance.FinaliseBattle(battle, 0, orders, "", false, done));
        var (hasWon, enemy) = (result.Outcome == OutcomeType.AttackerWon, battle.DefendingQvUser?.Name);
        game.Call((SimpleManager.DownloadDelegate done) =>
            BattleManager.Instance.GetBattle(battle.BattleId, done, getLiveAI: false));
        if (BattleManager.Instance.currentBattle?.OutcomeType is { } seen
                && hasWon != (seen == OutcomeType.AttackerWon))
            game.Fault($"the server saw the battle against {enemy} end differently");
        BattleManager.Instance.ClearBattleData();
        if (hasWon && enemy != null) beaten.Add(enemy);
        lastBattle =
            $"{(hasWon ? "beats" : "loses against")} {enemy} in {result.EndFrame / BattleFrameController.FRAME_SIZE} s";
    }
}
