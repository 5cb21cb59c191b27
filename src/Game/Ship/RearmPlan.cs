namespace Quorvane.Game;

/// <summary>
/// What a rearm would add to the player's ship and what it would cost: ammunition up to the targets of the rooms,
/// charges up to their capacity, and modules that broke. Game and server calculate it the same way.
/// </summary>
public sealed class RearmPlan
{
    private static readonly (ItemType Type, AmmoCategory Category)[] Built =
    [
        (ItemType.Missile, AmmoCategory.Ammo), (ItemType.Android, AmmoCategory.Android),
        (ItemType.Craft, AmmoCategory.Craft),
    ];

    private readonly QVMainShip ship;

    /// <summary>Units still wanted, by item design.</summary>
    private readonly Dictionary<AmmoCategory, OrderedDictionary<int, int>> wanted =
        Built.ToDictionary(static kind => kind.Category, static _ => new OrderedDictionary<int, int>());

    private readonly List<(AmmoCategory Category, ItemDesign Item, int Units)> orders = [];
    private readonly List<(AmmoCategory Category, CurrencyType Currency, int Cost)> bills = [];

    /// <summary>What the rooms of a type and rank can hold besides the targets counted so far.</summary>
    private readonly Dictionary<(ItemType, int), int> space = [];

    public RearmPlan(QVMainShip ship)
    {
        this.ship = ship;
        foreach (var (type, category) in Built)
            Tallies[category].currentAvailableItems += ship.GetTotalItemsByItemType(type);
        foreach (var room in ship.QVMainRooms)
        {
            if (!room.rearming && room.RoomStatus == RoomStatus.Normal && room.RoomDesign is { } design)
                Count(room, design);
        }
        foreach (var (type, category) in Built)
        {
            foreach (var item in ship.GetAllItemsByType(type))
            {
                if (wanted[category].TryGetValue(item.ItemDesignId, out var units))
                    wanted[category][item.ItemDesignId] = units - item.Quantity;
            }
            foreach (var id in wanted[category].Keys.ToList()) wanted[category][id] = Math.Max(0, wanted[category][id]);
            ValidateRearmValues(wanted[category], Tallies[category]);
            foreach (var (id, units) in wanted[category])
                AddOrder(Tallies[category], Designs.Find<ItemDesign>(id)!, units);
        }
    }

    /// <summary>The sums of each category.</summary>
    public OrderedDictionary<AmmoCategory, RearmObject> Tallies { get; } = new(
        new[]
        {
            AmmoCategory.Ammo, AmmoCategory.Android, AmmoCategory.Craft, AmmoCategory.Charge, AmmoCategory.Module
        }.Select(static kind => KeyValuePair.Create(kind, new RearmObject(kind))));

    public int Minerals { get; private set; }
    public int Gas { get; private set; }

    /// <summary>A starbase pays everything with these.</summary>
    public int Supplies { get; private set; }
    public bool HasCost { get; private set; }

    /// <summary>What is still to be built and fits into the stores; no category means all.</summary>
    public IEnumerable<(ItemDesign Item, int Units)> Orders(AmmoCategory category) =>
        orders.Where(order => IsAsked(order.Category, category)).Select(static order => (order.Item, order.Units));

    /// <summary>The price of a category, or of all.</summary>
    public IEnumerable<QVResourceGroup> Price(AmmoCategory category) =>
        bills.Where(bill => IsAsked(bill.Category, category))
            .GroupBy(static bill => CurrentPlayer.Instance.IsAtStarbase ? CurrencyType.Supply : bill.Currency,
                static bill => bill.Cost)
            .Select(static sum => new QVResourceGroup(sum.Key, sum.Sum())).Where(static price => price.quantity > 0);

    public static bool IsAsked(AmmoCategory own, AmmoCategory asked) => asked == AmmoCategory.None || own == asked;

    private void Count(QVMainRoom room, RoomDesign design)
    {
        var built = Array.Find(Built, kind => kind.Type == design.ManufactureType);
        var buildsAmmunition = built.Type != ItemType.None;
        if (buildsAmmunition) CountBuilder(room, design, built.Category);
        else if (design.RefillCost.Count > 0 && room.CapacityUsed < design.Capacity)
        {
            var charge = Tallies[AmmoCategory.Charge];
            charge.maximumAvailableItems += design.Capacity;
            charge.currentAvailableItems += room.CapacityUsed;
            Add(charge, CurrencyType.Gas, design.RefillCost[0].quantity * (design.Capacity - room.CapacityUsed));
        }
        var modules = Tallies[AmmoCategory.Module];
        foreach (var item in room.ModuleItems.Select(static item => item.ItemDesign).OfType<ItemDesign>())
        {
            modules.maximumAvailableItems++;
            if (!item.IsDestroyed) modules.currentAvailableItems++;
            else if (item.ManufactureCost is { } cost) Add(modules, cost.resourceType, cost.quantity);
        }
    }

    /// <summary>
    /// What is being built is no longer wanted. Its space in the store is subtracted once, with everything that is
    /// there.
    /// </summary>
    private void CountBuilder(QVMainRoom room, RoomDesign design, AmmoCategory category)
    {
        var (tally, targets) = (Tallies[category], wanted[category]);
        space[(design.ManufactureType, design.ItemRank)] =
            space.GetValueOrDefault((design.ManufactureType, design.ItemRank)) + design.Capacity;
        foreach (var (item, units) in Known(room.ManufactureItemQueue))
        {
            targets[item.ItemDesignId] = targets.GetValueOrDefault(item.ItemDesignId) - units;
            tally.currentAvailableItems += units;
        }
        foreach (var (item, units) in Known(QVMainRoom.ReadQueue(room.TargetManufactureString)))
        {
            // A game may ask for more than its player has learned to build.
            if (!design.Builds(item) || !QVResearch.IsCompleted(item.RequiredResearchDesignId)) continue;
            var free = space[(item.ItemType, item.Rank)];
            var fitting = Math.Min(free / item.ItemSpace, units);
            tally.maximumAvailableItems += fitting;
            targets[item.ItemDesignId] = targets.GetValueOrDefault(item.ItemDesignId) + fitting;
            space[(item.ItemType, item.Rank)] = free - fitting * item.ItemSpace;
        }
    }

    /// <summary>Cuts what is wanted down to what the stores can hold, rank by rank.</summary>
    private void ValidateRearmValues(OrderedDictionary<int, int> targets, RearmObject tally)
    {
        foreach (var rank in targets.Keys.Select(static id => Designs.Find<ItemDesign>(id)!)
            .GroupBy(static item => item.Rank).ToList())
        {
            var (capacity, used) = (ship.GetMaxStorageSpaceForAmmo(rank.First()), UsedBy(rank.First()));
            foreach (var item in rank)
            {
                used += targets[item.ItemDesignId] * item.ItemSpace;
                if (used < capacity) continue;
                var cut =
                    Math.Min(targets[item.ItemDesignId], (int)Math.Ceiling((used - capacity) / (double)item.ItemSpace));
                targets[item.ItemDesignId] -= cut;
                tally.maximumAvailableItems -= cut;
                used = capacity;
            }
        }
    }

    /// <summary>The space that is taken by items of a kind, in store or on their way there.</summary>
    private int UsedBy(ItemDesign item) =>
        ship.GetTotalStorageSpaceUsedForAmmo(item) + ship.GetTotalItemsQueuedStorageUsedByItemDesign(item);

    private void AddOrder(RearmObject tally, ItemDesign item, int units)
    {
        var free = ship.GetMaxStorageSpaceForAmmo(item) - UsedBy(item);
        if (units < 1 || free < units * item.ItemSpace || !ship.AmmoHasManufactureSpace(item)) return;
        orders.Add((tally.rearmType, item, units));
        if (item.ManufactureCost is { } cost) Add(tally, cost.resourceType, units * cost.quantity);
    }

    private void Add(RearmObject tally, CurrencyType currency, int cost)
    {
        tally.rearmCost += cost;
        bills.Add((tally.rearmType, currency, cost));
        if (CurrentPlayer.Instance.IsAtStarbase) Supplies += cost;
        else if (currency == CurrencyType.Mineral) Minerals += cost;
        else if (currency == CurrencyType.Gas) Gas += cost;
        HasCost |= cost > 0;
    }

    /// <summary>
    /// Leaves out items that take no space, since their number can't be calculated, and those that the tables don't
    /// hold.
    /// </summary>
    private static IEnumerable<(ItemDesign Item, int Units)> Known(IEnumerable<QVResourceGroup> queue) =>
        from entry in queue
        let item = Designs.Find<ItemDesign>(entry.resourceId)
        where item is { ItemSpace: > 0 }
        select (item, entry.quantity);
}
