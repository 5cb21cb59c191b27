using System.Globalization;
using System.Xml.Linq;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Captains made up by chance from everything that the world has: rooms, modules, crew, gear, ammunition, rules. No player's ship
/// looks like theirs, so their battles meet what others don't.
/// </summary>
internal sealed class WildCaptains(int seed)
{
    private const int Always = 1, LiftDesign = 8, MostLevel = 30, AbilityLevel = 10, ItemIdsOfEach = 100_000;

    private readonly Random random = new(seed);
    private int collection;

    /// <summary>In the form of the captains' file, with rules of its own.</summary>
    public XElement Next(string name, int shipId)
    {
        var hull = Any(DesignTables.ShipDesigns.All.Where(static d => d.Rows * d.Columns >= 24).ToList());
        var captain = new XElement("Captain", new XAttribute("Name", name), new XAttribute("ShipName", name), new XAttribute("Trophy", random.Next(2000)), new XAttribute("ShipDesignId", hull.ShipDesignId));
        var items = Items(shipId * ItemIdsOfEach).ToList();
        captain.Add(Rooms(hull, items));
        captain.Add(items);
        return captain;
    }

    private IEnumerable<XElement> Items(int id)
    {
        foreach (var design in DesignTables.ItemDesigns.All)
        {
            if (design.ItemType is ItemType.Missile or ItemType.Craft or ItemType.Android || design.ItemSubType == ItemSubType.Module && random.Next(2) == 0 || design.IsGear && random.Next(3) == 0)
                yield return new XElement("Item", new XAttribute("ItemId", ++id), new XAttribute("ItemDesignId", design.ItemDesignId), new XAttribute("Quantity", random.Next(1, 20)));
        }
    }

    private IEnumerable<XElement> Rooms(ShipDesign hull, List<XElement> items)
    {
        var (rows, columns) = (hull.Rows, hull.Columns);
        var free = new bool[rows, columns];
        for (var i = 0; i < rows * columns; i++) free[i / columns, i % columns] = hull.Mask.Length > i && hull.Mask[i] != '0';
        var lift = Enumerable.Range(0, columns).MaxBy(column => Enumerable.Range(0, rows).Count(row => free[row, column]));
        for (var row = 0; row < rows; row++)
        {
            if (!free[row, lift]) continue;
            free[row, lift] = false;
            yield return Room(LiftDesign, row, lift);
        }
        var designs = DesignTables.RoomDesigns.All.Where(static d => d is { Rows: > 0, Columns: > 0, RoomType: not RoomType.Lift }).ToList();
        var needed = new Queue<RoomDesign>(new[] { RoomType.Reactor, RoomType.Reactor, RoomType.Teleport }.Select(type => Any(designs.Where(d => d.RoomType == type).ToList())));
        var crew = random.Next(2, 9);
        for (var tries = 0; tries < 400; tries++)
        {
            var design = needed.TryPeek(out var must) ? must : Any(designs);
            var (top, left) = (random.Next(rows), random.Next(columns));
            if (!Fits(top, left, design)) continue;
            if (must != null) needed.Dequeue();
            for (var cell = 0; cell < design.Rows * design.Columns; cell++) free[top + cell / design.Columns, left + cell % design.Columns] = false;
            var room = Room(design.RoomDesignId, top, left);
            room.Add(new XAttribute("Priority", random.Next(5)));
            if (design.HasCharges) room.Add(new XAttribute("CapacityUsed", design.Capacity));
            if (design.Columns > 1) room.Add(new XAttribute("ItemIds", Some(items, ItemSubType.Module, design.Columns - 1)));
            room.Add(Rules("RoomAction", random.Next(4), ActionTypeCategory.SetPower, ActionTypeCategory.Target, ActionTypeCategory.SetItem));
            if (design.Rows > 1 && crew > 0 && random.Next(2) == 0) room.Add(Crew(crew--, items));
            yield return room;
        }

        bool Fits(int top, int left, RoomDesign design) => top + design.Rows <= rows && left + design.Columns <= columns
            && Enumerable.Range(0, design.Rows * design.Columns).All(cell => free[top + cell / design.Columns, left + cell % design.Columns]);
    }

    /// <summary>Often with somebody of the same collection, so that these work; some board the other ship, some use what they can whenever they can.</summary>
    private XElement Crew(int number, List<XElement> items)
    {
        var fellows = random.Next(2) == 0 ? DesignTables.CharacterDesigns.All.Where(other => other.CollectionDesignId == collection).ToList() : [];
        var design = Any(fellows.Count > 0 ? fellows : DesignTables.CharacterDesigns.All.ToList());
        collection = design.CollectionDesignId;
        return new XElement("Character", new XAttribute("CharacterDesignId", design.CharacterDesignId), new XAttribute("CharacterName", string.Create(CultureInfo.InvariantCulture, $"{design.CharacterDesignName} {number}")),
            new XAttribute("Level", random.Next(AbilityLevel - 2, MostLevel)), new XAttribute("StaminaImprovement", random.Next(20)), new XAttribute("ItemIds", Some(items, null, 2)),
            Rules("CharacterAction", random.Next(5), ActionTypeCategory.Target, ActionTypeCategory.UseSpecialPower));
    }

    private XElement Rules(string name, int count, params ActionTypeCategory[] categories)
    {
        var actions = DesignTables.ActionTypes.All.Where(a => categories.Contains(a.ActionTypeCategory)).ToList();
        var conditions = DesignTables.ConditionTypes.All.ToList();
        var rules = new XElement(name + "s");
        if (name == "RoomAction") rules.Add(Rule(Always, DesignTables.ActionTypes.All.First(static a => a is { ActionTypeCategory: ActionTypeCategory.SetPower, ActionTypeParameterValue: >= 10 }).ActionTypeId));
        else
        {
            if (random.Next(2) == 0) rules.Add(Rule(Always, DesignTables.ActionTypes.All.First(static a => a is { ActionTypeCategory: ActionTypeCategory.UseSpecialPower, ActionTypeParameterValue: > 0 }).ActionTypeId));
            if (random.Next(3) == 0) rules.Add(Rule(Always, Any(actions.FindAll(static a => a is { ActionTypeCategory: ActionTypeCategory.Target, ConditionTypeCategory: ConditionTypeCategory.EnemyShip, RoomType: not RoomType.None })).ActionTypeId));
        }
        for (var i = 0; i < count; i++) rules.Add(Rule(random.Next(3) == 0 ? Always : Any(conditions).ConditionTypeId, Any(actions).ActionTypeId));
        return rules;

        XElement Rule(int condition, int action) => new(name, new XAttribute(name + "Index", rules.Elements().Count()), new XAttribute("ConditionTypeId", condition), new XAttribute("ActionTypeId", action));
    }

    /// <summary>Ids of items, as lists of them are written.</summary>
    private string Some(List<XElement> items, ItemSubType? subType, int most)
    {
        var fitting = items.Where(item => DesignTables.ItemDesigns.Find(World.Number(item, "ItemDesignId")) is { } design && (subType == null ? design.IsGear : design.ItemSubType == subType)).ToList();
        if (fitting.Count == 0) return "";
        var ids = Enumerable.Range(0, random.Next(most + 1)).Select(_ => World.Number(Any(fitting), "ItemId"));
        // Nobody wears one piece twice.
        return string.Join(",", subType == null ? ids.Distinct() : ids);
    }

    private static XElement Room(int design, int row, int column) => new("Room", new XAttribute("RoomDesignId", design), new XAttribute("Row", row), new XAttribute("Column", column));

    private T Any<T>(List<T> list) => list[random.Next(list.Count)];
}
