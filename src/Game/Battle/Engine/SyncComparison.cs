/*
 * Takes the ships, crafts and missiles on this device one by one, finds the record with the same
 * id in a server frame, and checks its values against the entity's. Compare starts with both
 * ships, which bring in their rooms, crew and lifts, and then goes on to crafts and missiles. The
 * value checks end in ReportDifference and failed lookups in ReportMissing. Both log through Note,
 * which keeps the first message in First, while HasPassed holds the verdict. Neither result is
 * ever reset, so an object used for a second frame still carries the outcome of the first.
 */
using System.Globalization;

namespace Quorvane.Game;

/// <summary>Compares one frame of the server with the battle on this device, value by value.</summary>
public sealed class SyncComparison(BattleFrameController frames, QVBattle battle)
{
    /// <summary>
    /// The largest gap between two numbers that still counts as equal: 100 and 100.005 agree, 100
    /// and 100.02 don't.
    /// </summary>
    private const double Tolerance = 0.01;

    /// <summary>The first difference: the kind of object, the kind of value, and both values.</summary>
    public (BattleSyncEntity Entity, SyncErrorType Error, string Message)? First { get; private set; }
    /// <summary>
    /// Starts true and can only turn false. It may still be true when First is set, as some missing
    /// objects are noted without counting.
    /// </summary>
    public bool HasPassed { get; private set; } = true;

    /// <summary>
    /// Once anything has failed, the values of the remaining crafts and missiles are no longer
    /// compared, but their absence from the server is still reported. The ships come first, so a
    /// difference there keeps later ones in crafts and missiles out of the log.
    /// </summary>
    public void Compare(SyncFrame server)
    {
        CompareShips(frames.attackingShipEntity, server.AttackingShip);
        CompareShips(frames.defendingShipEntity, server.DefendingShip);
        foreach (var entity in frames.craftObjects)
        {
            if (entity is not CraftEntity craft) continue;
            if (server.Crafts.Find(c => c.CraftId == craft.Id) is not { } record)
                ReportMissing(craft, BattleSyncEntity.Craft);
            else if (HasPassed) CompareCrafts(craft, record);
        }
        foreach (var entity in frames.missileObjects)
        {
            // Missiles of other kinds are passed over, even when the server has no record of them.
            if (entity is not RocketMissileEntity missile) continue;
            if (server.Missiles.Find(m => m.MissileId == missile.Id) is not { } record)
                ReportMissing(missile, BattleSyncEntity.Missile);
            else if (HasPassed) CompareMissiles(missile, record);
        }
    }

    /// <summary>
    /// A difference doesn't end this method: the remaining values, rooms, crew and lifts are still
    /// compared and logged. Only a missing record does, as there is nothing to compare with.
    /// </summary>
    public void CompareShips(ShipBattleEntity ship, QVBattleShip? record)
    {
        if (record == null)
        {
            ReportMissing(ship, BattleSyncEntity.Ship);
            return;
        }
        // Hit points below zero on the server count as 0, so a record of -3 agrees with a ship at
        // 0.
        ExpectNear(ship, BattleSyncEntity.Ship, SyncErrorType.HP, " HP Not Equal:", Math.Max(0, record.Hp),
            ship.QVShip.ConvertedHp);
        // The server's single figure is held against the shield in the rooms and the overcharge
        // together.
        ExpectNear(ship, BattleSyncEntity.Ship, SyncErrorType.Shield, " Shield Not Equal:", record.Shield,
            ship.AvailableShield);
        ExpectNear(ship, BattleSyncEntity.Ship, SyncErrorType.PositionX, " CenterX Not Equal:", record.CenterX,
            ship.Position.x);
        ExpectNear(ship, BattleSyncEntity.Ship, SyncErrorType.PositionY, " CenterY Not Equal:", record.CenterY,
            ship.Position.y);
        foreach (var room in ship.Rooms)
        {
            // A room that the server doesn't list is logged, but the comparison can still pass.
            if (record.QVBattleRooms.FirstOrDefault(r => r.RoomId == room.Id) is { } found) CompareRooms(room, found);
            else ReportMissing(room, BattleSyncEntity.Room, counts: false);
        }
        foreach (var crew in ship.Crew)
        {
            // A missing crew member fails the comparison only while alive here; a dead one is just
            // noted.
            if (record.QVBattleCharacters.FirstOrDefault(c => c.CharacterId == crew.Id) is { } found)
                CompareCharacters(crew, found);
            else ReportMissing(crew, BattleSyncEntity.Character, counts: crew.IsAlive);
        }
        foreach (var lift in ship.battleLifts)
        {
            if (record.Lifts.Find(l => l.OriginRoomId == lift.Id) is { } found) CompareLifts(lift, found);
            else ReportMissing(lift, BattleSyncEntity.Lift);
        }
    }

    public void CompareRooms(RoomBattleEntity room, QVRoom server)
    {
        // A room entity without a record has no values to compare and is skipped without a report.
        if (room.Room is not { } own) return;
        const BattleSyncEntity Kind = BattleSyncEntity.Room;
        // The server's frames count the columns of the defender's ship from the other side.
        var column = server.ShipId == battle.DefendingShipId
            ? frames.defendingShipEntity.QVShip.columns - (server.Column + (server.RoomDesign?.Columns ?? 0))
            : server.Column;
        var place = room.PositionInWorld;
        ExpectSame(room, Kind, SyncErrorType.RoomStatus, " Invalid Room Status: ", server.RoomStatus, own.RoomStatus);
        // Column and row are compared as one text, so that the message shows the whole cell. On a
        // defender with 20 columns, a room 2 wide at server column 3 is expected at 20 - (3 + 2) =
        // 15.
        ExpectSame(room, Kind, SyncErrorType.RoomRow, " Grid Position Invalid: ", $"({column},{server.Row})",
            $"({own.Column},{own.Row})");
        // One report covers both axes: a gap in height alone is also filed under PositionX.
        if (Differ(server.CenterX, place.x) || Differ(server.CenterY, place.y))
            ReportDifference(room, Kind, SyncErrorType.PositionX, " World Position Invalid: ",
                $"({Text(server.CenterX)},{Text(server.CenterY)})", $"({Text(place.x)},{Text(place.y)})");
        // The server's frames report a room's hit points as its system power.
        ExpectSame(room, Kind, SyncErrorType.Level, " Invalid Hp: ", (double)server.SystemPower, own.Hp);
        ExpectSame(room, Kind, SyncErrorType.CapacityUsed, " Invalid Capacity Used: ", server.CapacityUsed,
            own.CapacityUsed);
        // The target is checked only if the room has one here.
        if (room.TargetRoom is { } target)
            ExpectSame(room, Kind, SyncErrorType.TargetId, " Invalid TargetRoomId: ", server.TargetRoomId, target.Id);
        ExpectSame(room, Kind, SyncErrorType.AssignedPower, " Invalid Assigned Power: ", server.AssignedPower,
            own.AssignedPower);
        ExpectSame(room, Kind, SyncErrorType.Progress, " Progress Not Equal:", server.TotalProgress, own.TotalProgress);
        // Needs a target on both sides: an id other than 0 from the server and a craft held by the
        // room here.
        if (server.TargetCraftId != 0 && room is AntiCraftRoomEntity { targetCraft: { } craft })
            ExpectSame(room, Kind, SyncErrorType.TargetId, " Invalid TargetCraftId:", server.TargetCraftId,
                craft.HostEntity.Id);
    }

    public void CompareCharacters(CharacterBattleEntity crew, QVCharacter server)
    {
        const BattleSyncEntity Kind = BattleSyncEntity.Character;
        ExpectSame(crew, Kind, SyncErrorType.Level, " Invalid Character Level: ", server.Level, crew.Character.Level);
        ExpectNear(crew, Kind, SyncErrorType.HP, " Invalid Character Hp: ", server.BattleCharacterHp, crew.Hp);
        ExpectSame(crew, Kind, SyncErrorType.Stamina, " Invalid Character Stamina: ", server.Stamina, crew.Stamina);
        // Here and in the checks below, having no room counts as id 0.
        ExpectSame(crew, Kind, SyncErrorType.OriginRoom, " Invalid Character OriginRoomId: ", server.OriginRoomId,
            crew.OriginRoom?.Id ?? 0);
        ExpectSame(crew, Kind, SyncErrorType.CurrentRoom, " Invalid Character RoomId: ", server.RoomId,
            crew.CurrentRoom?.Id ?? 0);
        ExpectSame(crew, Kind, SyncErrorType.TargetId, " Invalid Character TargetRoomId: ", server.TargetRoomId,
            crew.TargetRoom?.Id ?? 0);
        ExpectSame(crew, Kind, SyncErrorType.Fatigue, " Invalid Character Fatigue: ", server.Fatigue,
            crew.Character.Fatigue);
        ExpectNear(crew, Kind, SyncErrorType.PositionX, " XCoordinateShipRelative Not Equal:",
            server.XCoordinateShipRelative, crew.XCoordinateShipRelative);
        ExpectNear(crew, Kind, SyncErrorType.PositionY, " YCoordinateShipRelative Not Equal:",
            server.YCoordinateShipRelative, crew.YCoordinateShipRelative);
    }

    public void CompareLifts(LiftBattleEntity lift, QVLift server)
    {
        const BattleSyncEntity Kind = BattleSyncEntity.Lift;
        var place = lift.LocalPosition;
        // Speeds get a limit of their own, a hundred times finer than Tolerance: 0.5 and 0.505
        // would pass there but are reported here.
        if (Math.Abs(server.Speed - lift.Speed) > 0.0001)
            ReportDifference(lift, Kind, SyncErrorType.Speed, " Speed Not Equal:", Text(server.Speed),
                Text(lift.Speed));
        ExpectNear(lift, Kind, SyncErrorType.PositionX, " PosX Not Equal:", server.XInPixels, place.x);
        // The server reports the middle of the lowest cell that the car fills.
        ExpectNear(lift, Kind, SyncErrorType.PositionY, " PosY Not Equal:", server.YInPixels,
            place.y - lift.Object.Height / 2 + (float)Grid.GRID_WIDTH / 2);
    }

    public void CompareMissiles(MissileEntity missile, QVMissile server)
    {
        const BattleSyncEntity Kind = BattleSyncEntity.Missile;
        ExpectSame(missile, Kind, SyncErrorType.TargetId, " TargetRoomId Not Equal:", server.TargetRoomId,
            missile.targetRoom?.Id ?? 0);
        ExpectNear(missile, Kind, SyncErrorType.PositionX, " PositionX Not Equal:", server.PositionX,
            missile.Position.x);
        ExpectNear(missile, Kind, SyncErrorType.PositionY, " PositionY Not Equal:", server.PositionY,
            missile.Position.y);
    }

    public void CompareCrafts(CraftEntity craft, QVCraft server)
    {
        const BattleSyncEntity Kind = BattleSyncEntity.Craft;
        var own = craft.QVCraft;
        ExpectSame(craft, Kind, SyncErrorType.TargetId, " TargetRoomId Not Equal:", server.TargetRoomId,
            craft.targetRoom?.Id ?? 0);
        ExpectNear(craft, Kind, SyncErrorType.PositionX, " PositionX Not Equal:", server.PositionX, craft.Position.x);
        ExpectNear(craft, Kind, SyncErrorType.PositionY, " PositionY Not Equal:", server.PositionY, craft.Position.y);
        ExpectNear(craft, Kind, SyncErrorType.HP, " HP Not Equal:", server.Hp, own.Hp);
        // Progress above 1 counts as 1 on both sides: 1.3 and 1 agree, while 0.9 and 1.3 differ by
        // 0.1 and are reported.
        if (Math.Abs(Math.Min(1, server.Progress) - Math.Min(1, own.Progress)) > 0.0001m)
            ReportDifference(craft, Kind, SyncErrorType.Progress, " Progress Not Equal:", Text(server.Progress),
                Text(own.Progress));
        ExpectSame(craft, Kind, SyncErrorType.ArrivedFrame, " ArrivedFrame Not Equal:", server.ArrivedFrame,
            own.ArrivedFrame);
    }

    private void ExpectNear(GameEntity entity, BattleSyncEntity kind, SyncErrorType error, string label, double server,
        double own)
    {
        if (Differ(server, own)) ReportDifference(entity, kind, error, label, Text(server), Text(own));
    }

    /// <summary>
    /// Compares exactly, without tolerance. Both values share the type T, so an int and a double
    /// are converted to one type first; Equals on boxed numbers of different types would be false
    /// even for the same amount.
    /// </summary>
    private void ExpectSame<T>(GameEntity entity, BattleSyncEntity kind, SyncErrorType error, string label, T server,
        T own)
        where T : notnull
    {
        if (!server.Equals(own)) ReportDifference(entity, kind, error, label, Text(server), Text(own));
    }

    /// <summary>
    /// With counts false the absence is logged and may become First, but HasPassed stays as it is.
    /// </summary>
    private void ReportMissing(GameEntity entity, BattleSyncEntity kind, bool counts = true)
    {
        Note(kind, SyncErrorType.Exist, entity.Object.Name + " does not exist on server!");
        if (counts) HasPassed = false;
    }

    private void ReportDifference(GameEntity entity, BattleSyncEntity kind, SyncErrorType error, string label,
        string server, string own)
    {
        // The server's value stands before "/=" and this device's after it. The label brings its
        // own leading space and colon.
        Note(kind, error, $"{entity.Object.Name}{label}{server}/={own}");
        HasPassed = false;
    }

    private void Note(BattleSyncEntity kind, SyncErrorType error, string message)
    {
        QVSDebug.LogWarning(message);
        // Assigns only while First is null, so later messages reach the log alone.
        First ??= (kind, error, message);
    }

    private static bool Differ(double a, double b) => Math.Abs(a - b) > Tolerance;
    /// <summary>
    /// The invariant culture writes 1.5 with a point whatever the device's language, so messages
    /// from different devices can be compared.
    /// </summary>
    private static string Text<T>(T value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
}
