namespace Quorvane.Game;

/// <summary>Questions about the items.</summary>
public partial class QVShip
{
    public virtual int GetItemCountByItemDesignId(int itemDesignId) =>
        ItemsBelongingToShip.Where(item => item.ItemDesignId == itemDesignId).Sum(static item => item.Quantity);
    public virtual int GetItemCountByRootItemDesignId(int itemDesignId) =>
        ItemsBelongingToShip.Where(item => item.ItemDesign?.RootItemDesignId == itemDesignId)
            .Sum(static item => item.Quantity);

    public virtual QVItem? GetItemByItemDesignId(int itemDesignId) =>
        ItemsBelongingToShip.Find(item => item.ItemDesignId == itemDesignId);

    /// <summary>
    /// The stack to which more of a design goes. Ammunition has a single stack for a design and all its improvements:
    /// what was ordered before research improved it comes as the newest.
    /// </summary>
    public QVItem? GetStackFor(ItemDesign design) => GetItemByItemDesignId(design.ItemDesignId)
        ?? (design.IsAmmo
            ? ItemsBelongingToShip.Find(item => item.ItemDesign?.RootItemDesignId == design.RootItemDesignId)
            : null);

    /// <summary>Searches all items aboard, including those that another ship has lent.</summary>
    public virtual QVItem? GetItemByItemId(int itemId) => Array.Find(Items, item => item?.ItemId == itemId);
    public QVItem? GetItemByKey(string itemDesignKey) =>
        ItemsBelongingToShip.Find(item => item.ItemDesign?.ItemDesignKey == itemDesignKey);
    public bool HasItem(int itemDesignId) =>
        ItemsBelongingToShip.Exists(item => item.ItemDesignId == itemDesignId && item.Quantity > 0);

    public List<QVItem> GetAllItemsByItemDesignId(int itemDesignId) =>
        ItemsWhere(item => item.ItemDesignId == itemDesignId);
    public List<QVItem> GetAllItemsByType(ItemType type) => ItemsWhere(item => item.ItemDesign?.ItemType == type);
    public List<QVItem> GetAllItemsBySubType(ItemSubType subType) =>
        ItemsWhere(item => item.ItemDesign?.ItemSubType == subType);
    public List<QVItem> GetAllExistingItemsBySubType(ItemSubType subType) =>
        ItemsWhere(item => item.ItemDesign?.ItemSubType == subType && item.Quantity > 0);
    public List<QVItem> GetAllAvailableItemsBySubType(ItemSubType subType) =>
        ItemsWhere(item => item.ItemDesign?.ItemSubType == subType && item.QuantityAvailable > 0);

    /// <summary>Items of one upgrade line are together, the oldest line first.</summary>
    public List<QVItem> GetItemsByTypeAndRank(ItemType type, int rank, bool getAvailableOnly) =>
        [.. ItemsWhere(item => item.ItemDesign is { } design && design.ItemType == type && design.Rank == rank
            && (!getAvailableOnly || item.Quantity > 0))
            .OrderBy(static item => item.ItemDesign!.RootItemDesignId)];

    public int GetTotalNumberOfItemsOfTypeEquippedOnCharacters(QVItem item) =>
        Characters.Sum(member => member.EquippedItems.Count(worn => worn.ItemId == item.ItemId))
        + Characters.Count(member => member.IsPuttingOn(item.ItemId));
    public int GetTotalNumberOfItemsOfTypeEquippedOnRooms(QVItem item) =>
        Rooms.Sum(room => room.ModuleItems.Count(fitted => fitted.ItemId == item.ItemId));

    private List<QVItem> ItemsWhere(Predicate<QVItem> test) => ItemsBelongingToShip.FindAll(test);
}
