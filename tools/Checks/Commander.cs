using Quorvane.Game;

namespace Quorvane.Checks;

/// <summary>Gives orders in a battle as a player does, every few seconds.</summary>
internal static class Commander
{
    private const int OrderEvery = 4 * BattleFrameController.FRAME_SIZE;

    /// <summary>A room's place in the order of a weapon's targets: the lowest first.</summary>
    public delegate int Aim(RoomDesign weapon, RoomDesign room);

    /// <summary>Aims at the enemy's lasers before anything else.</summary>
    public static int LasersFirst(RoomDesign weapon, RoomDesign room) => room switch
    {
        { RoomType: RoomType.Laser } => 0,
        { CategoryType: CategoryType.Weapon } => 1,
        { RoomType: RoomType.Reactor } => 2,
        _ => 3,
    };

    /// <param name="aim">Null leaves the weapons to their own rules.</param>
    public static (string Orders, BattleResult Result) Fight(QVBattle battle, Aim? aim, bool sendsCrew)
    {
        var run = new BattleRun(battle);
        var orders = "";
        while (run.Step())
        {
            if (run.Frames.currentFrame % OrderEvery != 1 || !BattleFrameController.battleRunning) continue;
            if (aim != null) Shoot(run.Frames, aim);
            if (sendsCrew)
            {
                Repel(run.Frames);
                Repair(run.Frames);
            }
            orders = run.Frames.ManualCommandsString;
        }
        var result = BattleResult.Reported;
        run.Close();
        return (orders, result);
    }

    /// <summary>
    /// Gives each weapon a target of its own, if there are enough. Rooms without hit points can't be destroyed, so only
    /// an aim that puts them first shoots at them.
    /// </summary>
    private static void Shoot(BattleFrameController frames, Aim aim)
    {
        var next = 0;
        foreach (var weapon in frames.attackingShipEntity.Rooms.OfType<WeaponRoomEntity>())
        {
            var targets = frames.defendingShipEntity.Rooms.Where(room => room.CanBeTargeted
                    && (room.Hp > 0 || room.MaxHp == 0 && Rank(room) == 0))
                .GroupBy(Rank).MinBy(static rank => rank.Key)?.ToList();
            if (targets == null || weapon.TargetRoom != null && targets.Contains(weapon.TargetRoom)) continue;
            frames.AddCommand(weapon, targets[next++ % targets.Count], BattleCommandType.SetTarget, 0, true, false);

            int Rank(RoomBattleEntity room) => aim(weapon.RoomDesign!, room.RoomDesign!);
        }
    }

    /// <summary>Sends all crew members without a post against boarders at once: one by one, they would fall.</summary>
    private static void Repel(BattleFrameController frames)
    {
        var own = frames.attackingShipEntity;
        if (frames.defendingShipEntity.Crew.Find(member => member.IsAlive && member.currentShip == own)?.CurrentRoom
                is not { } room)
            return;
        foreach (var free in own.Crew.Where(member => member.IsAlive && !member.IsOnAnotherShip
            && PlaceOf(member) != room && PlaceOf(member)?.RoomDesign?.MaxSystemPower == 0))
            frames.AddCommand(free, room, BattleCommandType.SetTarget, 0, true, false);
    }

    /// <summary>
    /// Sends crew members who have nothing to repair at their own posts to damaged rooms without crew.
    /// </summary>
    private static void Repair(BattleFrameController frames)
    {
        var own = frames.attackingShipEntity;
        foreach (var broken in own.Rooms.Where(static room => room.Hp < room.MaxHp))
        {
            if (own.Crew.Exists(member => member.IsAlive && PlaceOf(member) == broken)) continue;
            if (own.Crew.Find(static member => member.IsAlive && !(PlaceOf(member) is { } room && room.Hp < room.MaxHp))
                    is { } free)
                frames.AddCommand(free, broken, BattleCommandType.SetTarget, 0, true, false);
        }
    }

    private static RoomBattleEntity? PlaceOf(CharacterBattleEntity member) =>
        (member.TargetRoom ?? member.CurrentRoom) as RoomBattleEntity;
}
