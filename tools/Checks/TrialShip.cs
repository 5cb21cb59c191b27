using System.Xml.Linq;
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane.Checks;

/// <summary>
/// A large ship on which something is tried, and one that does to it everything that can be done: it shoots, boards,
/// hides, sends craft, sets fires and uses EMP. Both fly what the strongest captain flies, with power for every room.
/// </summary>
internal static class TrialShip
{
    private const string Model = "Zero";
    private const int Always = 1, Hurt = 11, Damaged = 33, Heal = 16, Repair = 29, GoHome = 17, UseAbility = 20,
        TargetLaser = 13, TargetLauncher = 14, LoadSecond = 11007;
    public const int FullPower = 6, LoadFirst = 19, TargetAny = 15;
    private const int Quarters = 307, SmallLaser = 6, Teleporter = 116, Cloak = 24, AntiCraft = 21, Marine = 16,
        Pulse = 11, Firestarter = 12, Wasp = 20, Sandbags = 50, Enough = 40, Level = 20, Plenty = 40;

    /// <summary>Two places where the model has rooms that it doesn't need in a battle.</summary>
    private static readonly (int Row, int Column) Place = (8, 8), Other = (4, 10);

    /// <summary>Raises the power of all reactors, so that no room takes power from another.</summary>
    public static void GivePower()
    {
        foreach (var reactor in DesignTables.RoomDesigns.All.Where(static design =>
                design.RoomType == RoomType.Reactor))
            reactor.ServerMaxPowerGenerated = Plenty;
    }

    /// <param name="tried">Goes where there is room for it.</param>
    public static XElement Own(Captains captains, XElement? tried, params IEnumerable<(int Design, int Quantity)> items)
    {
        var ship = new XElement(captains.Find(Model));
        Equip(ship, items);
        foreach (var member in ship.Descendants("Character"))
            member.ReplaceNodes(Rules("CharacterAction", (Hurt, Heal), (Damaged, Repair), (Always, GoHome)));
        // Boosters of cannons need a cannon beside them, so it moves.
        var cannon = ship.Elements("Room").Single(static room => Design(room).RoomType == RoomType.Cannon);
        var launcher = ship.Elements("Room").Single(static room =>
            (World.Number(room, "Row"), World.Number(room, "Column")) == (Place.Row, Place.Column - 2));
        foreach (var name in (string[])["Row", "Column"])
        {
            var place = cannon.Attribute(name)!.Value;
            cannon.SetAttributeValue(name, launcher.Attribute(name)!.Value);
            launcher.SetAttributeValue(name, place);
        }
        if (tried != null)
            Put(ship, Place, tried,
                Design(tried).RoomType == RoomType.Teleport ? [Boarder(TargetLaser), Boarder(TargetAny)] : []);
        return ship;
    }

    /// <summary>
    /// A ship with a module where nothing shields it: in the only laser, which is boarded and burns, and in the only
    /// launcher, which EMP puts to sleep.
    /// </summary>
    public static XElement WithModule(Captains captains, int module)
    {
        var ship = Own(captains, null);
        foreach (var kind in ship.Elements("Room")
            .Where(static room => Design(room).RoomType is RoomType.Laser or RoomType.Missile or RoomType.Shield)
            .GroupBy(static room => Design(room).RoomType).ToList())
        {
            foreach (var room in kind.Skip(kind.Key == RoomType.Shield ? 0 : 1))
                room.SetAttributeValue("RoomDesignId", Quarters);
            if (kind.Key != RoomType.Shield)
                kind.First().Add(new XElement("Module", new XAttribute("ItemDesignId", module)));
        }
        return ship;
    }

    public static bool IsTried(RoomBattleEntity room) =>
        room.Room is { ShipId: 1 } record && (record.Row, record.Column) == Place;

    /// <summary>
    /// A ship with these people as its crew: they make repairs, board the enemy, and use what they can.
    /// </summary>
    public static XElement Crewed(Captains captains, List<CharacterDesign> people)
    {
        var ship = Own(captains, Room(Teleporter, FullPower));
        foreach (var room in ship.Elements("Room").Where(static room => Design(room).RoomType == RoomType.Laser))
            room.Add(new XElement("Module", new XAttribute("ItemDesignId", Sandbags)));
        foreach (var (at, member) in ship.Descendants("Character").Index())
        {
            member.SetAttributeValue("CharacterDesignId", people[at % people.Count].CharacterDesignId);
            member.Element("CharacterActions")!.AddFirst(Rules("CharacterAction", (Always, UseAbility)).Elements());
        }
        return ship;
    }

    public static XElement Foe(Captains captains, bool hasCraft, bool hasGun)
    {
        var ship = new XElement(captains.Find(Model));
        Equip(ship,
            [(Pulse, Enough), (Firestarter, Enough), .. hasCraft ? [(Wasp, Enough)] : Array.Empty<(int, int)>()]);
        Put(ship, Other, Room(Teleporter, FullPower), Boarder(TargetLaser), Boarder(TargetAny));
        Put(ship, Place, Room(Cloak, FullPower));
        if (hasGun) Put(ship, (Place.Row, Place.Column + 2), Room(AntiCraft, FullPower));
        // Lasers hit before missiles, and may have broken the module that keeps missiles off. A small laser leaves
        // something to put to sleep.
        ship.Elements("Room").Last(static room => Design(room).RoomType == RoomType.Laser)
            .SetAttributeValue("RoomDesignId", SmallLaser);
        SetRules(RoomType.Laser, [FullPower, TargetLaser], [FullPower, TargetLauncher]);
        SetRules(RoomType.Missile, [FullPower, LoadSecond, TargetLaser], [FullPower, LoadFirst, TargetLauncher]);
        if (!hasCraft) ship.Elements("Room").Where(static room => Design(room).RoomType == RoomType.Carrier).Remove();
        return ship;

        void SetRules(RoomType kind, params int[][] rules)
        {
            foreach (var (room, actions) in ship.Elements("Room").Where(room => Design(room).RoomType == kind)
                    .Zip(rules))
                room.Add(Rules("RoomAction", actions.Select(static action => (Always, action))));
        }
    }

    public static XElement Room(int design, params IEnumerable<int> actions) =>
        new("Room", new XAttribute("RoomDesignId", design),
            new XAttribute("CapacityUsed", DesignTables.RoomDesigns.Find(design)!.Capacity),
            new XAttribute("Priority", 1), Rules("RoomAction", [.. actions.Select(static action => (Always, action))]));

    public static RoomDesign Design(XElement room) =>
        DesignTables.RoomDesigns.Find(World.Number(room, "RoomDesignId"))!;

    private static XElement Boarder(int target) =>
        new("Character", new XAttribute("CharacterDesignId", Marine), new XAttribute("CharacterName", "Ke"),
            new XAttribute("Level", Level), Rules("CharacterAction", (Always, target), (Always, TargetAny)));

    private static void Put(XElement ship, (int Row, int Column) place, XElement room,
        params IEnumerable<XElement> crew)
    {
        var end = place.Column + Design(room).Columns;
        ship.Elements("Room").Where(other => World.Number(other, "Row") == place.Row
            && World.Number(other, "Column") >= place.Column && World.Number(other, "Column") < end).Remove();
        room.SetAttributeValue("Row", place.Row);
        room.SetAttributeValue("Column", place.Column);
        room.Add(crew);
        ship.Add(room);
    }

    private static void Equip(XElement ship, IEnumerable<(int Design, int Quantity)> items)
    {
        ship.Elements("Item").Concat(ship.Descendants("Module")).Remove();
        ship.Add(items.Select(static item => new XElement("Item", new XAttribute("ItemDesignId", item.Design),
            new XAttribute("Quantity", item.Quantity))));
    }

    private static XElement Rules(string name, params IEnumerable<(int Condition, int Action)> rules) =>
        new(name + "s", rules.Select((rule, place) =>
            new XElement(name, new XAttribute(name + "Id", place + 1), new XAttribute(name + "Index", place),
                new XAttribute("ConditionTypeId", rule.Condition), new XAttribute("ActionTypeId", rule.Action))));
}
