namespace Quorvane.Game;

/// <summary>Minerals, gas and items: what there is, and how much fits.</summary>
public partial class QVShip
{
    private QVItem? mineralItem, gasItem;

    public QVItem? MineralQvItem => mineralItem ??= GetAllItemsByType(ItemType.Mineral).FirstOrDefault();
    public QVItem? GasQvItem => gasItem ??= GetAllItemsByType(ItemType.Gas).FirstOrDefault();

    [NotXml] public int TotalMinerals { get => MineralQvItem?.Quantity ?? 0; set => SetStock(MineralQvItem, value); }
    [NotXml] public int TotalGas { get => GasQvItem?.Quantity ?? 0; set => SetStock(GasQvItem, value); }

    public int MineralCapacity =>
        (ShipDesign?.MineralCapacity ?? 0) + StorageFor(ItemType.Mineral).Sum(static room => room.Capacity);
    public int GasCapacity =>
        (ShipDesign?.GasCapacity ?? 0) + StorageFor(ItemType.Gas).Sum(static room => room.Capacity);

    /// <summary>Only a starbase has supplies.</summary>
    public int SupplyCapacity => CurrentPlayer.Instance.IsAtStarbase ? ShipDesign?.MineralCapacity ?? 0 : 0;

    /// <summary>For equipment. Research widens every store.</summary>
    public int ItemCapacity
    {
        get
        {
            var modifier = Hundredths + (ResearchManager.GetHighestCompletedResearchOfType(
                ResearchDesignType.StorageModifier)?.ResearchDesign?.Argument ?? 0);
            var increase = ResearchManager.GetHighestCompletedResearchOfType(
                ResearchDesignType.StorageIncrease)?.ResearchDesign?.Argument ?? 0;
            return (ShipDesign?.EquipmentCapacity ?? 0)
                + StorageFor(ItemType.Equipment).Sum(room => increase + modifier * room.Capacity / Hundredths);
        }
    }

    public int TotalItemSpaceUsed => ItemsBelongingToShip.Sum(static item =>
        item.ItemDesign is { ItemType: ItemType.Equipment } design ? item.Quantity * design.ItemSpace : 0);

    /// <summary>Below 0 when the ship is over full.</summary>
    public int ItemSpaceRemaining => ItemCapacity - TotalItemSpaceUsed;

    /// <summary>How many more of an item can be won: only equipment has to fit.</summary>
    public int SpaceFor(ItemDesign item) => item is { ItemType: ItemType.Equipment, ItemSpace: > 0 }
        ? Math.Max(0, ItemSpaceRemaining / item.ItemSpace)
        : int.MaxValue;

    /// <summary>Berths for the crew; a starbase has them in its council rooms.</summary>
    public int CrewCapacity
    {
        get
        {
            var player = CurrentPlayer.Instance;
            var isFleets = ShipDesign?.ShipType == ShipType.Alliance && player.User?.UserType != UserType.Mission
                && (player.IsAtStarbase || UserId == player.Id);
            var berth = isFleets ? RoomType.Council : RoomType.Bedroom;
            return Finished().Where(room => room.RoomType == berth).Sum(static room => room.Capacity);
        }
    }

    public bool HasFullResources(ItemType type) => type switch
    {
        ItemType.Gas => TotalGas >= GasCapacity,
        ItemType.Mineral => TotalMinerals >= MineralCapacity,
        _ => false,
    };

    /// <summary>Whether all <see cref="DailyItems"/> of a text still fit.</summary>
    public bool CheckRewardSpace(string rewardString)
    {
        var needed = DailyItems.Read(rewardString).Sum(static entry => entry.Quantity * entry.Design.ItemSpace);
        return needed == 0 || needed <= ItemSpaceRemaining;
    }

    private static void SetStock(QVItem? item, int quantity)
    {
        if (item != null) item.Quantity = quantity;
    }

    private IEnumerable<RoomDesign> StorageFor(ItemType type) =>
        Finished().Where(room => room.RoomType == RoomType.Storage && room.ManufactureType == type);

    /// <summary>Designs of rooms that stand on the ship and aren't new ones under construction.</summary>
    private IEnumerable<RoomDesign> Finished() => Rooms.Where(IsWorking).Select(static room => room.RoomDesign!);
}
