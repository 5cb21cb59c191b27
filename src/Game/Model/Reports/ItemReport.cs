/*
 * Holds what a battle did with one item. The constructor copies identity, kind and starting
 * quantity; the used and deployed quantities start at 0.
 */
namespace Quorvane.Game;

public class ItemReport
{
    public int itemId;
    public int itemDesignId;
    public int quantityUsed;
    public int originalQuantity;
    public int quantityDeployed;
    public ItemType itemType;
    public ItemSubType itemSubType;

    /// <summary>Whether the item takes part in the battle as a module, equipment or ammunition.</summary>
    public bool isUsed;

    /// <summary>
    /// Looked up by design id on each access, so a report read from JSON can answer too.
    /// </summary>
    public ItemDesign? ItemDesign => Designs.Find<ItemDesign>(itemDesignId);

    public ItemReport() { }

    public ItemReport(IReportedItem item, bool used)
    {
        itemId = item.ItemId;
        itemDesignId = item.ItemDesignId;
        originalQuantity = item.Quantity;
        itemType = item.ItemType;
        itemSubType = item.ItemSubType;
        isUsed = used;
    }
}
