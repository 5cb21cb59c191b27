/*
 * Turns items in the store and the dropship's boxes into offers, each a text with an action that
 * carries it out. Items goes through the store in a fixed order: gear, training, items with a
 * target, modules to fit, then modules to make. It is an iterator, so a group is looked up only
 * when the caller gets that far, while an action runs only when it is invoked. Free picks the
 * items, and TargetOf decides whether and where one is of use. Cargo joins today's boxes with
 * their prices and leaves out those already collected or too dear.
 */
using Quorvane.Game;
using Quorvane.Screens;

namespace Quorvane.Checks;

/// <summary>Items in the store, and those that the dropship sells.</summary>
internal sealed partial class Wishes
{
    /// <summary>
    /// Cargo matches these by position with today's items and prices, so their order matters: the
    /// first item is collected as Cargo1, the second as Cargo2.
    /// </summary>
    private static readonly DailyRewardStatus[] Boxes =
    [
        DailyRewardStatus.Cargo1, DailyRewardStatus.Cargo2, DailyRewardStatus.Cargo3, DailyRewardStatus.Cargo4
    ];

    /// <summary>
    /// Entries without a design are dropped before the predicate sees them, which is why callers
    /// can write ItemDesign! on the results.
    /// </summary>
    private static IEnumerable<QVMainItem> Free(Predicate<ItemDesign> wanted) =>
        Ship.QVMainItems.Where(item => item.Quantity > 0 && item.ItemDesign is { } design && wanted(design)
            && item.QuantityAvailable > 0);

    /// <summary>Wears, eats, opens or fits items as soon as they are there.</summary>
    private IEnumerable<Offer> Items()
    {
        foreach (var item in Free(static design => design.IsGear))
        {
            // The first character who can wear the item and has nothing of its ItemSubType on gets
            // it, so worn gear is not exchanged here.
            if (Ship.Characters.FirstOrDefault(member => Wardrobe.CanWear(member, item)
                && member.GetFirstEquippedItemOfItemSubType(item.ItemDesign!.ItemSubType) == null) is { } bare)
                yield return new($"gives {bare.CharacterName} the {item.ItemDesign!.ItemDesignName}",
                    () => game.Call(done => CharacterManager.Instance.WearItem(bare.CharacterId, item.ItemId, done)),
                    10);
        }
        foreach (var item in Free(static design =>
            design.ItemSubType is ItemSubType.InstantTraining or ItemSubType.InstantXP))
        {
            if (Ship.Characters.FirstOrDefault(member => member.RoomId != 0 && member.CanConsumeItem(item))
                is { } hungry)
                yield return new($"gives {hungry.CharacterName} a {item.ItemDesign!.ItemDesignName}",
                    () => game.Ask(done => ItemManager.Instance.ConsumeItem(item.ItemId, hungry.CharacterId, 1,
                        (fault, _) => done(fault?.Message))),
                    10);
        }
        // TargetOf is asked here and again when the action runs, where null would throw, so the
        // offer has to be used while the item still helps. With a capacity of 1000 and 700
        // minerals, a MineralPack of 300 passes and one of 301 does not; FillMineralStorage waits
        // until there are fewer than 500.
        foreach (var item in Free(static design => TargetOf(design) != null))
            yield return new($"uses a {item.ItemDesign!.ItemDesignName}",
                () => game.Ask(done => ItemManager.Instance.UseItem(item.ItemId, 1, TargetOf(item.ItemDesign)!.Value,
                    (_, fault) => done(fault?.Message))),
                10)
            { Purse = Purse.Gifts };
        // Without a battle room in normal state that has a module slot left, the method ends here,
        // so modules are then neither fitted nor made.
        if (Ship.Rooms.FirstOrDefault(static room => room.RoomStatus == RoomStatus.Normal
                && room.RoomDesign!.IsBattleRoom
                && room.ModuleItems.Count < RoomEntity.ModulesFor(room.RoomDesign)) is not { } place)
            yield break;
        foreach (var item in Free(static design => design is { ItemSubType: ItemSubType.Module, IsDestroyed: false }))
            yield return new($"puts {item.ItemDesign!.ItemDesignName} into {place.RoomName}",
                () => game.Call(done => RoomManager.Instance.AddItemIdToRoom(place.RoomId, item.ItemId, done)), 10);
        foreach (var design in DesignTables.ItemDesigns.All.Where(static design =>
            design is
            {
                ItemSubType: ItemSubType.Module, Ingredients.Count: > 0, HasAllIngredientsForUpgrade: true,
                RequirementsMet: true
            }))
            yield return new($"makes {design.ItemDesignName}", () => game.Ask(done =>
                ItemManager.Instance.CombineItem("", design.ItemDesignId, 1, (fault, _) => done(fault?.Message))), 15);
    }

    /// <summary>The target that an item helps now: a room, or 0 for the ship; null while it is of no use.</summary>
    private static int? TargetOf(ItemDesign design) => design.ItemSubType switch
    {
        ItemSubType.InstantPrize when HasSpaceFor(design.Content) => 0,
        ItemSubType.Scratchy => 0,
        ItemSubType.Situation when design.SituationDesign is { } situation
            && OccurrencesOf(situation) < situation.DailyOccurrenceLimit
            && situation.BeginObstacle(SituationManager.Instance.Situations) == null => 0,
        ItemSubType.CrewDraw or ItemSubType.Consumable when HasBed => 0,
        ItemSubType.FillMineralStorage when Ship.TotalMinerals < Ship.MineralCapacity / 2 => 0,
        ItemSubType.FillGasStorage when Ship.TotalGas < Ship.GasCapacity / 2 => 0,
        ItemSubType.MineralPack when Ship.TotalMinerals + design.EnhancementValue <= Ship.MineralCapacity => 0,
        ItemSubType.GasPack when Ship.TotalGas + design.EnhancementValue <= Ship.GasCapacity => 0,
        ItemSubType.SpeedUpResearch when ResearchManager.GetCurrentResearch(false) is { ResearchTimeRemaining: > 0 } =>
            0,
        ItemSubType.SpeedUpConstruction =>
            Ship.Rooms.Where(static room => room.RoomStatus is RoomStatus.Building or RoomStatus.Upgrading)
                .MaxBy(static room => room.ConstructionTimeRemaining)?.RoomId,
        _ => null,
    };

    /// <summary>
    /// A situation without an entry counts as 0 occurrences, which keeps it below any positive
    /// daily limit.
    /// </summary>
    private static int OccurrencesOf(SituationDesign design) =>
        User.SituationOccurrences.Find(entry => entry.resourceId == design.SituationDesignId)?.quantity ?? 0;

    /// <summary>Buys the dropship's boxes with money that is left over.</summary>
    private IEnumerable<Offer> Cargo()
    {
        var today = SettingsManager.Instance.liveOps;
        // Zip stops at the shortest of the three lists: with three items and three prices, Cargo4
        // is not offered.
        return today.CargoItems.Zip(today.CargoPrices, Boxes)
            .Where(static box => IsSpare(box.Second) && !User.UserHasDailyRewardStatus(box.Third))
            .Select(box => new Offer($"buys {box.First.quantity} {box.First.GetRewardName()}",
                () => game.Ask(done => UserManager.Instance.CollectDailyReward(box.Third, box.First.resourceId,
                    reply => done(reply.hasError ? reply.Message : null))),
                15, box.Second));
    }
}
