using Quorvane.Game;

namespace Quorvane.Checks;

/// <summary>Searches somebody to fight, and gives orders as a player does.</summary>
internal sealed partial class Wishes
{
    /// <summary>A share of the whole hull: with less a player waits.</summary>
    private const double HullForBattle = 0.8;

    private const int OrderEvery = 5 * BattleFrameController.FRAME_SIZE, AroundBattle = 25;

    private string lastBattle = "";

    private IEnumerable<Offer> Fight()
    {
        var isArmed = Ship.Rooms.Any(static room => room is { RoomStatus: RoomStatus.Normal, RoomDesign.CategoryType: CategoryType.Weapon });
        if (isArmed && Ship.ShipCurrentHP >= Ship.MaxHp / 100 * HullForBattle) yield return new("fights", Battle, AroundBattle) { Told = () => lastBattle };
    }

    private void Battle()
    {
        var battles = BattleManager.Instance;
        game.Call((QVSDownloadCompletionHandler done) => battles.CreateBattle(done, (int)Ship.ConvertedHp, false));
        if (battles.currentBattle is not { } offered) return;
        game.Call((QVSDownloadCompletionHandler done) => battles.AcceptBattle(done, offered.BattleId, 0));
        if (battles.currentBattle is not { } battle) return;
        var (orders, result) = Command(battle);
        (battle.OutcomeType, battle.BattleEndFrame, battle.isReplay) = (result.Outcome, result.EndFrame, false);
        game.Pass((double)result.EndFrame / BattleFrameController.FRAME_SIZE);
        game.Call((QVSDownloadCompletionHandler done) => battles.FinaliseBattle(battle, 0, orders, "", false, done));
        lastBattle = $"{(result.Outcome == OutcomeType.AttackerWon ? "beats" : "loses against")} {battle.DefendingQvUser?.Name} in {result.EndFrame / BattleFrameController.FRAME_SIZE} s";
    }

    private static (string Orders, BattleResult Result) Command(QVBattle battle)
    {
        var run = new BattleRun(battle);
        var orders = "";
        while (run.Step())
        {
            if (run.Frames.currentFrame % OrderEvery != 0 || !BattleFrameController.battleRunning) continue;
            Aim(run.Frames);
            orders = run.Frames.ManualCommandsString;
        }
        var result = run.Result;
        run.Close();
        return (orders, result);
    }

    /// <summary>All weapons shoot at one room: a weapon that still works, else what is nearest its end. The crew repairs.</summary>
    private static void Aim(BattleFrameController frames)
    {
        var (own, enemy) = (frames.attackingShipEntity, frames.defendingShipEntity);
        var target = enemy.Rooms.Where(static room => room is { Hp: > 0, CanBeTargeted: true }).OrderBy(static room => room.RoomDesign!.CategoryType != CategoryType.Weapon).ThenBy(static room => room.Hp).FirstOrDefault();
        if (target != null) foreach (var weapon in own.Rooms.OfType<WeaponRoomEntity>().Where(weapon => weapon.TargetRoom != target)) frames.AddCommand(weapon, target, BattleCommandType.SetTarget, 0, true, false);
        var broken = own.Rooms.Where(static room => room.MaxHp > 0 && room.Hp < room.MaxHp).MinBy(static room => room.Hp / room.MaxHp);
        if (broken != null) foreach (var member in own.Crew.Where(member => member.IsAlive && member.TargetRoom != broken && member.CurrentRoom != broken)) frames.AddCommand(member, broken, BattleCommandType.SetTarget, 0, true, false);
    }
}
