/*
 * Works out what a player can reach by growing sets of design numbers until nothing more can be
 * added. The constructor takes the first hull with its rooms and resources, then calls Go until a
 * pass finds nothing. Go offers each table to Add, which tests the unknown designs and hands those
 * that are open to Take. Take also puts them on one pretend ship and user, because the game's own
 * rules look there. Afterwards, callers read the sets or ask Can.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane.Checks;

/// <summary>
/// Everything that a player can ever reach from a first ship, or on ships up to a level: whatever game and server allow
/// is bought, built, researched, won and made until nothing new turns up.
/// </summary>
internal sealed partial class Career
{
    private const int EnoughTrophies = 2000, Plenty = 1_000_000;
    /// <summary>
    /// Numbers of research designs, which Can looks up in Researches.
    /// </summary>
    private const int ScanResearch = 9, MarketResearch = 80, RecyclingResearch = 156;

    private readonly BattleSession world;
    private readonly int maxLevel;
    private readonly QVMainShip ship;
    private readonly QVUser user = new() { Id = 1, Trophy = EnoughTrophies, UserType = UserType.Verified };
    /// <summary>
    /// By design number. The game's lookup of QVResearch reads this dictionary too, so a research
    /// counts as completed as soon as it's in here.
    /// </summary>
    private readonly Dictionary<int, QVResearch> researches = [];
    /// <summary>
    /// Depends on the world and not on the player's progress, so it's gathered just once.
    /// </summary>
    private readonly HashSet<int> promised;

    public Career(BattleSession world, ShipDesign first, int maxLevel = int.MaxValue)
    {
        (this.world, this.maxLevel, promised) = (world, maxLevel, [.. Promised(world)]);
        ship =
            new QVMainShip { ShipId = 1, UserId = 1, ShipDesignId = first.ShipDesignId, OriginalRaceId = first.RaceId };
        // The lookups and the current player must be in place before the first Go, whose checks
        // ask the game's code. Both lookups read the dictionary at the time of the call, so later
        // research shows up without registering again.
        Designs.Current.Add<QVResearch>(id => researches.GetValueOrDefault(id), () => researches.Values);
        CurrentPlayer.Instance = new Captain(user, ship);
        Take(Ships, first.ShipDesignId);
        foreach (var room in world.Designs.StartOf(first.ShipDesignId).Where(static thing => thing.Name == "Room"))
            Take(Rooms, (int)room.Attribute("RoomDesignId")!);
        // Taken as items, so that costs and ingredients which name them as items pass Has.
        Take(Items, QVResourceGroup.MineralItemDesignId);
        Take(Items, QVResourceGroup.GasItemDesignId);
        // This comes to an end because the sets only grow and the tables are finite.
        while (Go()) { }
    }

    public HashSet<int> Ships { get; } = [];
    public HashSet<int> Rooms { get; } = [];
    public HashSet<int> Items { get; } = [];
    public HashSet<int> Crew { get; } = [];
    public HashSet<int> Trainings { get; } = [];
    public IReadOnlyCollection<int> Researches => researches.Keys;

    /// <summary>The highest level of any hull so far.</summary>
    private int Level => Ships.Max(static id => DesignTables.ShipDesigns.Find(id)!.ShipLevel);

    private bool Go()
    {
        var isNew = false;
        // A copy, since Add puts new hulls into Ships during the loop. They get their own turn in
        // the next pass.
        foreach (var hull in Ships.ToList())
        {
            // Which hulls and rooms are open depends on the current hull, so the one ship takes on
            // each hull in turn. After the loop it keeps the last one for the checks that follow.
            ship.ShipDesignId = hull;
            // The operator |= always runs its right side, so a find in one table doesn't keep the
            // others from being searched.
            isNew |= Add(DesignTables.ShipDesigns, Ships,
                design => design.ShipLevel <= maxLevel && ship.CanBecome(design, user)
                    && Meets(design.RequirementString) && HullOffer.For(user, ship.ShipDesign, design).Cost.All(Has));
            isNew |= Add(DesignTables.RoomDesigns, Rooms, CanBuild);
        }
        isNew |= Add(DesignTables.ResearchDesigns, researches.Keys,
            design => ResearchManager.AvailableForResearch(design, LevelOf(RoomType.Research)));
        isNew |= Add(DesignTables.TrainingDesigns, Trainings,
            design => design.RequiredRoomLevel <= LevelOf(RoomType.Training)
                && QVResearch.IsCompleted(design.RequiredResearchDesignId)
            && (design.RequiredTrainingDesignId == 0 || Trainings.Contains(design.RequiredTrainingDesignId)));
        isNew |= Add(DesignTables.CharacterDesigns, Crew, CanHire);
        // Gathered once for each pass, before new items are added; what those contain follows in
        // the next pass.
        var given = Given().Where(static reward => reward.resourceType == CurrencyType.Item)
            .Select(static reward => reward.resourceId).ToHashSet();
        // A single | on purpose: with ||, items would be skipped whenever something else was new.
        return isNew | Add(DesignTables.ItemDesigns, Items,
            design => promised.Contains(design.ItemDesignId) || given.Contains(design.ItemDesignId) || CanMake(design));
    }

    /// <summary>
    /// A room that isn't an upgrade is open if the ship may buy it, or if it's a variant whose root
    /// is already owned. An upgrade needs the room before it and a hull of sufficient level: a
    /// level 3 room waits until its level 2 room is in Rooms.
    /// </summary>
    private bool CanBuild(RoomDesign design) => Meets(design.RequirementString) && (design.UpgradeFromRoomDesignId == 0
        ? RoomManager.GetValidRoomDesignPurchaseByRootRoomDesignIdForShipLevel(design.RoomDesignId, ship, false) != null
            // Some rooms can be switched to this design.
            || design.RootRoomDesignId != design.RoomDesignId && Rooms.Contains(design.RootRoomDesignId)
        : Rooms.Contains(design.UpgradeFromRoomDesignId) && design.MinShipLevel <= ship.ShipDesign!.ShipLevel);

    private bool CanHire(CharacterDesign design)
    {
        bool Is(CharacterDesignFlagType flag) => (design.Flags & (int)flag) != 0;
        if (design.IsCaptain) return true;   // one's own, or an opponent
        // Each way is enough by itself, as && binds before ||: the drop ship, prestige from crew
        // one rarity lower (a rarity of 5 needs someone of 4), a draw, or an owned item. The draw
        // compares with Level, the best hull so far, and not with the hull that the ship has now.
        return DropShip.Crew.Contains(design) || Is(CharacterDesignFlagType.CanCreateViaPrestige)
            && Crew.Any(id => DesignTables.CharacterDesigns.Find(id)!.Rarity == design.Rarity - 1)
            || Is(CharacterDesignFlagType.IsCrew) && !Is(CharacterDesignFlagType.CannotDraw) && design.Chance > 0
                && design.MinShipLevel <= Level && DesignTables.DrawDesigns.All.Any(draw =>
                    (int)design.Rarity >= draw.MinCrewRarity && (int)design.Rarity <= draw.MaxCrewRarity
                    && QVResearch.IsCompleted(draw.RequiredResearchDesignId))
            || Items.Any(id => DesignTables.ItemDesigns.Find(id) is { } item
                && (item.CharacterDesignId == design.CharacterDesignId
                    || item.ItemSubType == ItemSubType.Consumable
                        && design.CollectionDesignId == (int)item.EnhancementValue));
    }

    private bool CanMake(ItemDesign design)
    {
        // One of each ingredient is enough; amounts don't matter, since whatever can be had once
        // is taken to be had without end.
        if (design.Ingredients.Count > 0 && design.Ingredients.TrueForAll(Has) && Meets(design.RequirementString))
            return true;
        // Ammunition is decided here for good: without a cost, the research and a room that makes
        // its type at the required level, the later ways aren't tried.
        if (design.IsAmmo)
            return design.ManufactureCost != null && QVResearch.IsCompleted(design.RequiredResearchDesignId)
                && Built().Any(room => room.ManufactureType == design.ItemType && room.Level >= design.MinRoomLevel);
        // A destroyed item depends on its parent alone. For others there are two ways: the
        // recycling flag together with a recycling room, or, for Stardust, any finished research
        // of the recycling type.
        return design.IsDestroyed ? Items.Contains(design.ParentItemDesignId)
            : design.HasFlag(ItemDesignFlagType.RecyclingBuild) && LevelOf(RoomType.Recycling) > 0
            || design.ItemDesignId == ItemDesign.Stardust && researches.Values.Any(static research =>
                research.ResearchDesign!.ResearchDesignType == ResearchDesignType.ItemRecycling);
    }

    /// <summary>
    /// The items that any table names as a reward, be it for a task,
    /// a mission or a ship on the map, and those on sale on some day.
    /// </summary>
    private static IEnumerable<int> Promised(BattleSession world) =>
        (from table in DesignTables.All
         from reward in XElement.Parse(world.Designs.Text(table, "en")).Descendants().Attributes("RewardString")
         from Match item in Item.Matches(reward.Value)
         select int.Parse(item.Groups[1].Value, CultureInfo.InvariantCulture))
        .Concat(
            from day in XElement.Load(Path.Combine(AppFiles.Folder("content"), "world", "daysales.xml")).Elements()
            from kind in (string[])["Sale", "LimitedCatalog"]
            where (string?)day.Attribute(kind + "Type") is "Item" or "FleetGift"
            select (int)day.Attribute(kind + "Argument")!);

    /// <summary>
    /// The group holds the number alone: "item:45" gives 45. The \b keeps out longer words that
    /// merely end in "item".
    /// </summary>
    [GeneratedRegex(@"\bitem:(\d+)")]
    private static partial Regex Item { get; }

    /// <summary>Rewards that the server gives by itself, or for a price.</summary>
    private IEnumerable<QVResourceGroup> Given() =>
        DailyItems.Of(world.Designs.LiveOps)
            .Select(static entry => new QVResourceGroup(CurrencyType.Item, entry.Quantity, entry.Design.ItemDesignId))
            .Concat(SharedManager.ParseRewardStrings(world.Designs.LiveOps.CargoItemsString))
            // Stickers that are sold as skins.
            .Concat(DesignTables.ItemDesigns.All.Where(static design => design.ItemSubType == ItemSubType.Sticker
                && Designs.Find<Skin>(design.ModuleArgument) is { CanBePurchased: true })
                .Select(static design => new QVResourceGroup(CurrencyType.Item, 1, design.ItemDesignId)))
            .Concat(DesignTables.RewardDesigns.All.SelectMany(static design => design.Goods))
            .Concat(DesignTables.ItemDesigns.All.Where(static design => design.ItemSubType == ItemSubType.Sticker
                && Designs.Find<Skin>(design.ModuleArgument)?.SkinSet?.Cost.Count > 0)
                .Select(static design => new QVResourceGroup(CurrencyType.Item, 1, design.ItemDesignId)))
            .Concat(Items.SelectMany(static id => DesignTables.ItemDesigns.Find(id)?.Content ?? []));

    /// <summary>Whether the player has what this objective requires.</summary>
    public bool Can(ObjectiveType what) => what switch
    {
        ObjectiveType.BlendCrew => LevelOf(RoomType.Recycling) > 0,
        ObjectiveType.Train => Trainings.Count > 0,
        ObjectiveType.UpgradeRooms => Built().Any(static room => room.UpgradeFromRoomDesignId != 0),
        ObjectiveType.CraftItemCount =>
            Items.Any(static id => DesignTables.ItemDesigns.Find(id)!.Ingredients.Count > 0),
        ObjectiveType.Scan => Researches.Contains(ScanResearch),
        ObjectiveType.SellItemCount or ObjectiveType.SuccessfulSales => Researches.Contains(MarketResearch),
        ObjectiveType.RecycleItemCount => Researches.Contains(RecyclingResearch),
        _ => true,
    };

    private IEnumerable<RoomDesign> Built() => Rooms.Select(static id => DesignTables.RoomDesigns.Find(id)!);
    /// <summary>
    /// 0 if there's no such room, so a design that requires level 0 is open without one.
    /// </summary>
    private int LevelOf(RoomType type) =>
        Built().Where(room => room.RoomType == type).Select(static room => room.Level).DefaultIfEmpty().Max();
    /// <summary>
    /// The answer depends on what Take has put on the ship and the user, and on the hull that Go
    /// has set.
    /// </summary>
    private bool Meets(string requirement) => ExpressionHelper.EvaluateExpression(ship, user, requirement);
    /// <summary>
    /// Other currencies count as unlimited, so just items can be missing.
    /// </summary>
    private bool Has(QVResourceGroup part) => part.resourceType != CurrencyType.Item || Items.Contains(part.resourceId);

    private bool Add<T>(DesignTable<T> table, IReadOnlyCollection<int> known, Predicate<T> isOpen) where T : QVObject
    {
        // The list is complete before anything is taken, since taking changes the very set that
        // the filter reads. A design that another one in this table opens therefore waits for the
        // next pass.
        var found = table.ById.Where(record => !known.Contains(record.Key) && isOpen(record.Value))
            .Select(static record => record.Key).ToList();
        foreach (var id in found) Take(known, id);
        return found.Count > 0;
    }

    /// <summary>Requirements look at what is aboard, so everything is put there.</summary>
    private void Take(IReadOnlyCollection<int> known, int id)
    {
        // Sets take the number itself. The keys of the research dictionary are no HashSet and
        // can't be added to, so they mark the case where a completed research is stored instead.
        if (known is HashSet<int> set) set.Add(id);
        else researches[id] =
            new QVResearch { ResearchId = id, ResearchDesignId = id, ResearchState = ResearchState.Completed };
        // These compare references: the caller must pass the property's own set, as a copy with
        // the same numbers would skip the ship and the user.
        if (known == Ships) user.UnlockedShipDesignIds.Add(id);
        // The design's number also serves as the room's own ID, as it does for items below.
        if (known == Rooms)
            ship.QVMainRooms.Add(
                new QVMainRoom { RoomId = id, RoomDesignId = id, ShipId = 1, RoomStatus = RoomStatus.Normal });
        if (known == Items)
            ship.QVMainItems.Add(new QVMainItem { ItemId = id, ItemDesignId = id, ShipId = 1, Quantity = Plenty });
    }

    /// <summary>
    /// What the game's code gets when it asks for the current player: the same user and ship that
    /// Take fills, so its checks see each new find at once.
    /// </summary>
    private sealed class Captain(QVUser user, QVShip ship) : CurrentPlayer
    {
        public override QVUser User => user;
        public override QVShip Ship => ship;
        public override bool IsAtStarbase => false;
    }
}
