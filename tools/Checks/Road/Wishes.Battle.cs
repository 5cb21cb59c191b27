using Quorvane.Game;

namespace Quorvane.Checks;

/// <summary>Searches somebody to fight, and gives orders as a player does.</summary>
internal sealed partial class Wishes
{
    /// <summary>A share of the whole hull: with less a player waits.</summary>
    private const double HullForBattle = 0.8;

    private const int OrderEvery = 4 * BattleFrameController.FRAME_SIZE, AroundBattle = 25;

    private string lastBattle = "";

    private IEnumerable<Offer> Fight()
    {
        var isArmed = Ship.Rooms.Any(static room => room is { RoomStatus: RoomStatus.Normal, RoomDesign.CategoryType: CategoryType.Weapon });
        if (isArmed && Ship.ShipCurrentHP >= Ship.MaxHp / 100 * HullForBattle) yield return new("fights", Battle, AroundBattle, User.TotalBattleSearches > SettingsManager.Instance.settings.MaxBattleSearches ? User.CurrentBattleSearchCost : null) { Told = () => lastBattle };
    }

    private void Battle()
    {
        var battles = BattleManager.Instance;
        game.Call((QVSDownloadCompletionHandler done) => battles.CreateBattle(done, (int)Ship.ConvertedHp, false));
        if (battles.currentBattle is not { } offered) return;
        game.Call((QVSDownloadCompletionHandler done) => battles.AcceptBattle(done, offered.BattleId, 0));
        if (battles.currentBattle is not { } battle) return;
        var (trophies, (orders, result)) = (User.Trophy, Command(battle));
        (battle.OutcomeType, battle.BattleEndFrame, battle.isReplay) = (result.Outcome, result.EndFrame, false);
        game.Pass((double)result.EndFrame / BattleFrameController.FRAME_SIZE);
        game.Call((QVSDownloadCompletionHandler done) => battles.FinaliseBattle(battle, 0, orders, "", false, done));
        var hasWon = result.Outcome == OutcomeType.AttackerWon;
        if (hasWon != User.Trophy > trophies) game.Faults.Add($"{game.Now:MM-dd HH:mm} the server saw another end of the battle against {battle.DefendingQvUser?.Name}");
        lastBattle = $"{(hasWon ? "beats" : "loses against")} {battle.DefendingQvUser?.Name} in {result.EndFrame / BattleFrameController.FRAME_SIZE} s";
    }

    private static (string Orders, BattleResult Result) Command(QVBattle battle)
    {
        var run = new BattleRun(battle);
        var orders = "";
        while (run.Step())
        {
            if (run.Frames.currentFrame % OrderEvery != 1 || !BattleFrameController.battleRunning) continue;
            Aim(run.Frames);
            Mend(run.Frames);
            orders = run.Frames.ManualCommandsString;
        }
        var result = run.Result;
        run.Close();
        return (orders, result);
    }

    /// <summary>Before all else the enemy's lasers fall silent, one for each weapon.</summary>
    private static void Aim(BattleFrameController frames)
    {
        var standing = frames.defendingShipEntity.Rooms.Where(static room => room is { Hp: > 0, CanBeTargeted: true }).ToList();
        if (standing.Count == 0) return;
        var first = standing.Min(Worth);
        var (targets, next) = (standing.FindAll(room => Worth(room) == first), 0);
        foreach (var weapon in frames.attackingShipEntity.Rooms.OfType<WeaponRoomEntity>().Where(weapon => weapon.TargetRoom == null || !targets.Contains(weapon.TargetRoom)))
            frames.AddCommand(weapon, targets[next++ % targets.Count], BattleCommandType.SetTarget, 0, true, false);

        static int Worth(RoomBattleEntity room) => room.RoomDesign switch { { RoomType: RoomType.Laser } => 0, { CategoryType: CategoryType.Weapon } => 1, { RoomType: RoomType.Reactor } => 2, _ => 3 };
    }

    /// <summary>Whoever has nothing to mend at the own post helps where nobody is.</summary>
    private static void Mend(BattleFrameController frames)
    {
        var own = frames.attackingShipEntity;
        foreach (var broken in own.Rooms.Where(static room => room.Hp < room.MaxHp))
        {
            if (own.Crew.Exists(member => member.IsAlive && PlaceOf(member) == broken)) continue;
            if (own.Crew.Find(static member => member.IsAlive && !(PlaceOf(member) is { } room && room.Hp < room.MaxHp)) is { } free) frames.AddCommand(free, broken, BattleCommandType.SetTarget, 0, true, false);
        }
    }

    private static RoomBattleEntity? PlaceOf(CharacterBattleEntity member) => (member.TargetRoom ?? member.CurrentRoom) as RoomBattleEntity;
}
