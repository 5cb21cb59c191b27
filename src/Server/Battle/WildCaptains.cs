using System.Globalization;
using System.Xml.Linq;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Random captains, made from everything that the world has: rooms, modules, crew, gear, ammunition, rules. No player's
/// ship looks like theirs, so their battles meet what others don't.
/// </summary>
/// <param name="file">The captains' file. Its common rules follow the random ones.</param>
internal sealed class WildCaptains(int seed, XElement file)
{
    private const int Always = 1, LiftDesign = 8, MaxLevel = 29, ItemIdsPerShip = 100_000,
        FloorHeight = 2, CellsToReactor = 14;

    private static readonly List<RoomType> Weapons = [RoomType.Laser, RoomType.Cannon, RoomType.Missile];

    private readonly Random random = new(seed);
    private int collection;

    /// <summary>Makes a captain in the form of the captains' file, with rules of its own.</summary>
    public XElement Next(string name, int shipId)
    {
        var hull = Any(DesignTables.ShipDesigns.All.Where(static d => d.Rows * d.Columns >= 24).ToList());
        var captain = new XElement("Captain", new XAttribute("Name", name), new XAttribute("ShipName", name),
            new XAttribute("Trophy", random.Next(2000)), new XAttribute("ShipDesignId", hull.ShipDesignId));
        var items = Items(shipId * ItemIdsPerShip).ToList();
        captain.Add(Rooms(hull, items));
        captain.Add(items);
        return captain;
    }

    /// <summary>
    /// Sets a battle in a random place, now and then with a station at the defender's side, or on a mission, where the
    /// attacker can be saved.
    /// </summary>
    public void SetScene(QVBattle battle)
    {
        battle.BackgroundId = Any(DesignTables.Backgrounds.All.ToList()).BackgroundDesignId;
        if (random.Next(4) == 0) battle.BattleType = BattleType.Mission;
        if (random.Next(4) > 0) return;
        battle.StationShipDesignId = Any(DesignTables.ShipDesigns.All.ToList()).ShipDesignId;
        var missile = DrawRoom(static d => d.RoomType == RoomType.StationMissile);
        battle.StationRoomDesignIds = missile.RoomDesignId.ToString(CultureInfo.InvariantCulture);
    }

    private IEnumerable<XElement> Items(int id)
    {
        foreach (var design in DesignTables.ItemDesigns.All)
        {
            if (!Carries(design)) continue;
            id++;
            yield return new XElement("Item", new XAttribute("ItemId", id),
                new XAttribute("ItemDesignId", design.ItemDesignId), new XAttribute("Quantity", random.Next(1, 20)));
        }
    }

    /// <summary>Draws whether the captain carries an item. Ammunition and what revives crew always do.</summary>
    private bool Carries(ItemDesign design)
    {
        if (design.ItemType is ItemType.Missile or ItemType.Craft or ItemType.Android) return true;
        if (design.ItemSubType == ItemSubType.Revive) return true;
        if (design.ItemSubType == ItemSubType.Module && random.Next(2) == 0) return true;
        return design.IsGear && random.Next(3) == 0;
    }

    /// <summary>Storeys of rooms side by side, from a lift outwards: so the crew gets everywhere.</summary>
    private IEnumerable<XElement> Rooms(ShipDesign hull, List<XElement> items)
    {
        var lift = Enumerable.Range(0, hull.Columns)
            .MaxBy(column => Enumerable.Range(0, hull.Rows).Count(row => IsFree(row, column)));
        var shaft = Enumerable.Range(0, hull.Rows).Where(row => IsFree(row, lift)).ToList();
        foreach (var row in shaft) yield return Room(LiftDesign, row, lift);
        var needed = new Queue<RoomType>(Enumerable.Repeat(RoomType.Reactor,
                hull.Mask.Count(static cell => cell != '0') / CellsToReactor)
            .Prepend(Any(Weapons)).Prepend(RoomType.Teleport));
        var crewLeft = random.Next(2, 9);
        var wings = shaft.Where(row => (row - shaft[0]) % FloorHeight == 0)
            .SelectMany(static row => new[] { (Row: row, Side: -1), (Row: row, Side: 1) }).ToArray();
        random.Shuffle(wings);
        foreach (var (row, side) in wings)
        {
            var column = lift + side;
            while (Space(row, column, side) is > 0 and var space)
            {
                if (space == 1 || random.Next(12) == 0)
                {
                    // All rooms lower than a storey are one cell wide. A wider one would overlap the next.
                    yield return Room(DrawRoom(d => d.Rows < FloorHeight).RoomDesignId, row, column);
                    yield return Room(DrawRoom(static d => d.RoomType == RoomType.Corridor).RoomDesignId, row + 1,
                        column);
                    column += side;
                    continue;
                }
                needed.TryDequeue(out var must);
                var design = DrawRoom(d => d.Rows == FloorHeight && d.Columns <= space
                    && (must == RoomType.None || d.RoomType == must));
                var room = Room(design.RoomDesignId, row, side < 0 ? column - design.Columns + 1 : column);
                room.Add(new XAttribute("Priority", random.Next(5)));
                if (design.HasCharges) room.Add(new XAttribute("CapacityUsed", design.Capacity));
                room.Add(new XAttribute("ItemIds", Some(items, ItemSubType.Module, design.Columns - 1)));
                room.Add(Rules("RoomAction", random.Next(4),
                    design.IsAmmoRoom ? ["Power", "Load", "Aim"] : ["Power", "Aim"],
                    ActionTypeCategory.SetPower, ActionTypeCategory.Target, ActionTypeCategory.SetItem));
                if (crewLeft > 0 && random.Next(2) == 0)
                {
                    room.Add(Crew(crewLeft, items));
                    crewLeft--;
                }
                yield return room;
                column += side * design.Columns;
            }
        }

        bool IsFree(int row, int column) => row >= 0 && row < hull.Rows && column >= 0 && column < hull.Columns
            && hull.Mask[row * hull.Columns + column] != '0';
        int Space(int row, int column, int side) => Enumerable.Range(0, hull.Columns)
            .TakeWhile(i => IsFree(row, column + side * i) && IsFree(row + 1, column + side * i)).Count();
    }

    /// <summary>Draws a room. Each kind comes as often as any other, however many levels it has.</summary>
    private RoomDesign DrawRoom(Func<RoomDesign, bool> fits)
    {
        var designs = DesignTables.RoomDesigns.All.Where(d =>
            d is { Rows: > 0, Columns: > 0, RoomType: not RoomType.Lift } && fits(d)).ToList();
        var kind = Any(designs.Select(static d => d.RoomType).Distinct().ToList());
        return Any(designs.FindAll(d => d.RoomType == kind));
    }

    /// <summary>
    /// Makes a crew member, often of the same collection as the last one, so that its bonus works; some board the other
    /// ship, some use what they can whenever they can.
    /// </summary>
    private XElement Crew(int number, List<XElement> items)
    {
        var sameCollection = random.Next(2) == 0
            ? DesignTables.CharacterDesigns.All.Where(other => other.CollectionDesignId == collection).ToList()
            : [];
        var design = Any(sameCollection.Count > 0 ? sameCollection : DesignTables.CharacterDesigns.All.ToList());
        collection = design.CollectionDesignId;
        return new XElement("Character", new XAttribute("CharacterDesignId", design.CharacterDesignId), new XAttribute(
            "CharacterName", string.Create(CultureInfo.InvariantCulture, $"{design.CharacterDesignName} {number}")),
            new XAttribute("Level", random.Next(CharacterManager.SuperPowerLevel - 2, MaxLevel + 1)),
            new XAttribute("StaminaImprovement", random.Next(20)),
            new XAttribute("ItemIds", Some(items, subType: null, max: 2)),
            Rules("CharacterAction", random.Next(5), ["Crew"], ActionTypeCategory.Target,
                ActionTypeCategory.UseSpecialPower));
    }

    /// <param name="commonRules">Sets of rules in the captains' file, in case the random ones never apply.</param>
    private XElement Rules(string name, int count, string[] commonRules, params ActionTypeCategory[] categories)
    {
        var actions = DesignTables.ActionTypes.All.Where(a => categories.Contains(a.ActionTypeCategory)).ToList();
        var conditions = DesignTables.ConditionTypes.All.ToList();
        var rules = new XElement(name + "s");
        if (name == "CharacterAction")
        {
            if (random.Next(2) == 0)
                Add(Always, DesignTables.ActionTypes.All.First(static a =>
                    a is { ActionTypeCategory: ActionTypeCategory.UseSpecialPower, ActionTypeParameterValue: > 0 })
                        .ActionTypeId);
            if (random.Next(2) == 0)
            {
                // Boarders go to a kind of room that the enemy may lack. In that case the second rule sends them to any
                // room.
                var boarding = actions.FindAll(static a => a.ConditionTypeCategory == ConditionTypeCategory.EnemyShip
                    && (a.RoomType != RoomType.None || a.ActionTypeKey == ActionKeys.TargetRandomEnemyRoom));
                Add(Always, Any(boarding).ActionTypeId);
                Add(Always, boarding.Find(static a => a.RoomType == RoomType.None)!.ActionTypeId);
            }
        }
        for (var i = 0; i < count; i++) Add(Any(conditions).ConditionTypeId, Any(actions).ActionTypeId);
        foreach (var rule in commonRules.SelectMany(set => file.Element(set)!.Elements()))
            Add(World.Number(rule, "ConditionTypeId"), World.Number(rule, "ActionTypeId"));
        return rules;

        void Add(int condition, int action) =>
            rules.Add(new XElement(name, new XAttribute(name + "Index", rules.Elements().Count()),
                new XAttribute("ConditionTypeId", condition), new XAttribute("ActionTypeId", action)));
    }

    /// <summary>Ids of items, as lists of them are written.</summary>
    /// <param name="subType">Null: gear for the crew.</param>
    private string Some(List<XElement> items, ItemSubType? subType, int max)
    {
        var fitting = items.Where(item => DesignTables.ItemDesigns.Find(World.Number(item, "ItemDesignId"))
            is { } design && (subType == null ? design.IsGear : design.ItemSubType == subType)).ToList();
        if (fitting.Count == 0) return "";
        var ids = Enumerable.Range(0, random.Next(max + 1)).Select(_ => World.Number(Any(fitting), "ItemId"));
        // A crew member can wear each piece only once.
        return string.Join(",", subType == null ? ids.Distinct() : ids);
    }

    private static XElement Room(int design, int row, int column) => new("Room", new XAttribute("RoomDesignId", design),
        new XAttribute("Row", row), new XAttribute("Column", column));

    private T Any<T>(List<T> list) => list[random.Next(list.Count)];
}
