/*
 * Links an item to the current battle through its ship and item IDs, and uses the ship's counts to
 * work out how many pieces are still free.
 */
namespace Quorvane.Game;

/// <summary>Items that a battle can use up.</summary>
public partial class QVBattleItem : QVItem
{
    private ItemReport? _itemReport;

    public QVBattleShip? QVShip => BattleManager.Instance.currentBattle?.GetBattleShipForID(ShipId);
    /// <summary>
    /// A report is kept once found; until then each read searches again.
    /// </summary>
    public ItemReport? ItemReport =>
        _itemReport ??= BattleManager.Instance.currentBattleReport?.GetItemReportByItemId(ShipId, ItemId);
    public bool CanBeWorn => ItemDesign is { IsGear: true };

    public override int QuantityAvailable
    {
        get
        {
            if (ItemDesign is not { } design || QVShip is not { } ship) return Quantity;
            // The subtype decides where use is counted: with 5 stickers owned and 2 used, 3
            // remain.
            var inUse = design.ItemSubType switch
            {
                ItemSubType.ShipSkin => ship.SkinItemDesignId == ItemDesignId ? 1 : 0,
                ItemSubType.Sticker => ship.GetTotalNumberOfStickersOfTypeUsed(ItemDesignId),
                ItemSubType.Module => ship.GetTotalNumberOfItemsOfTypeEquippedOnRooms(this),
                _ => ship.GetTotalNumberOfItemsOfTypeEquippedOnCharacters(this),
            };
            return Quantity - inUse;
        }
    }
}
