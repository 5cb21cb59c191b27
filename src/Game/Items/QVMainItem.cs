namespace Quorvane.Game;

/// <summary>An item of the player's own ship.</summary>
[XmlName("Item")]
public partial class QVMainItem : QVItem, ItemInterface, ItemManagementInterface
{
    public virtual QVMainShip? QVShip => CurrentPlayer.Instance.Ship as QVMainShip;
    QVShip? ItemInterface.QVShip => QVShip;

    public virtual bool CanBeWorn => ItemDesign?.IsGear == true;

    public override int QuantityAvailable => Math.Max(0, Quantity - Used);

    private int Used => ItemDesign is not { } design || QVShip is not { } ship ? 0 : design.ItemSubType switch
    {
        ItemSubType.ShipSkin => ship.SkinItemDesignId == ItemDesignId ? 1 : 0,
        ItemSubType.Sticker => ship.GetTotalNumberOfStickersOfTypeUsed(ItemDesignId),
        ItemSubType.Module => ship.GetTotalNumberOfItemsOfTypeEquippedOnRooms(this),
        _ => ship.GetTotalNumberOfItemsOfTypeEquippedOnCharacters(this),
    };
}
