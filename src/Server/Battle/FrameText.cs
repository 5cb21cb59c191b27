/*
 * Turns the current state of a battle into one XML element. Of puts the attacker's ship first,
 * then the defender's, then missiles and craft directly below the frame, while Ship groups rooms,
 * crew and lifts in elements of their own. Nearly all attributes pass through Element, which
 * writes their values the same way under any culture. Where something has no target or no room,
 * its id is written as 0, so the attribute is there all the same.
 */
using System.Globalization;
using System.Xml.Linq;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>The state of a battle as clients compare it with their own.</summary>
internal static class FrameText
{
    /// <summary>
    /// Reads the frames without stepping them, so the caller decides which moment is written.
    /// Objects in the two lists that aren't a MissileEntity or a CraftEntity are left out.
    /// </summary>
    public static XElement Of(BattleFrameController frames, int settingsVersion) =>
        new("Frame", new XAttribute("ServerSettingVersion", settingsVersion),
            Ship(frames.attackingShipEntity), Ship(frames.defendingShipEntity),
            frames.missileObjects.OfType<MissileEntity>().Select(static missile => Element("Missile",
                ("MissileId", missile.Id), ("TargetRoomId", missile.targetRoom?.Id ?? 0),
                ("PositionX", missile.Position.x), ("PositionY", missile.Position.y))),
            frames.craftObjects.OfType<CraftEntity>().Select(static craft => Element("Craft",
                ("CraftId", craft.Id), ("TargetRoomId", craft.targetRoom?.Id ?? 0), ("PositionX", craft.Position.x),
                ("PositionY", craft.Position.y),
                ("BattleHp", craft.QVCraft.Hp), ("Progress", craft.QVCraft.Progress),
                ("ArrivedFrame", craft.QVCraft.ArrivedFrame))));

    private static XElement Ship(ShipBattleEntity ship)
    {
        var text = Element("Ship", ("ShipId", ship.QVShip.ShipId), ("ShipDesignId", ship.QVShip.ShipDesignId),
            ("Hp", ship.QVShip.ConvertedHp), ("Shield", ship.AvailableShield),
            ("CenterX", ship.Position.x), ("CenterY", ship.Position.y));
        // Entities without a room record are skipped, which is why the record can be taken as
        // present afterwards. The column is worked out here because it depends on the ship's side:
        // on a defender with 20 columns, a room 2 wide at column 3 is written as 20 - 3 - 2 = 15.
        // A room without a design counts as 0 wide.
        text.Add(new XElement("Rooms", ship.Rooms.Where(static room => room.Room != null)
            .Select(room => Room(room, room.Room!, ColumnOf(ship, room.Room!)))));
        // Crew members are written in the order of the ship's list, wherever they are: RoomId is
        // the room they are in now, OriginRoomId the one they belong to.
        text.Add(new XElement("Characters", ship.Crew.Select(static crew => Element("Character",
            ("CharacterId", crew.Id), ("CharacterDesignId", crew.Character.CharacterDesignId),
            ("Level", crew.Character.Level), ("Fatigue", crew.Character.Fatigue),
            ("BattleCharacterHp", crew.Hp), ("Stamina", crew.Stamina), ("OriginRoomId", crew.OriginRoom?.Id ?? 0),
            ("RoomId", crew.CurrentRoom?.Id ?? 0),
            ("TargetRoomId", crew.TargetRoom?.Id ?? 0), ("XCoordinateShipRelative", crew.XCoordinateShipRelative),
            ("YCoordinateShipRelative", crew.YCoordinateShipRelative)))));
        // Games compare the middle of the lowest cell that a lift's car fills.
        text.Add(new XElement("Lifts",
            ship.battleLifts.Select(static lift => Element("Lift", ("OriginRoomId", lift.Id), ("Speed", lift.Speed),
                ("XInPixels", lift.Object.AnchoredPosition.X),
                ("YInPixels", lift.Object.AnchoredPosition.Y - lift.Object.Height / 2 + (float)Grid.GRID_WIDTH / 2)))));
        return text;
    }

    /// <summary>A defender's columns count from the other side.</summary>
    private static int ColumnOf(ShipBattleEntity ship, QVRoom room) => ship.isDefendingShip
        ? ship.QVShip.columns - room.Column - (room.RoomDesign?.Columns ?? 0)
        : room.Column;

    /// <summary>Games compare "SystemPower" with the room's hit points.</summary>
    private static XElement Room(RoomBattleEntity room, QVRoom record, int column) => Element("Room",
        ("RoomId", record.RoomId), ("ShipId", record.ShipId), ("RoomDesignId", record.RoomDesignId),
        ("RoomStatus", record.RoomStatus), ("Row", record.Row),
        ("Column", column),
        ("CenterX", room.PositionInWorld.x), ("CenterY", room.PositionInWorld.y), ("SystemPower", (int)record.Hp),
        ("CapacityUsed", record.CapacityUsed),
        ("TargetRoomId", room.TargetRoom?.Id ?? 0), ("AssignedPower", record.AssignedPower),
        ("Progress", record.TotalProgress),
        ("TargetCraftId", (room as AntiCraftRoomEntity)?.targetCraft?.HostEntity.Id ?? 0));

    /// <summary>
    /// Attributes come out in the order in which the values are passed. A name given twice would
    /// keep only its last value.
    /// </summary>
    private static XElement Element(string name, params ReadOnlySpan<(string Name, object Value)> values)
    {
        var element = new XElement(name);
        // The invariant culture keeps the point in fractions: 1.5 stays "1.5" on a machine that
        // would otherwise write "1,5".
        foreach (var (key, value) in values)
            element.SetAttributeValue(key, Convert.ToString(value, CultureInfo.InvariantCulture));
        return element;
    }
}
