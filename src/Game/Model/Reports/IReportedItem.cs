namespace Quorvane.Game;

public interface IReportedItem
{
    int ItemId { get; }
    int ItemDesignId { get; }
    int Quantity { get; }
    ItemType ItemType { get; }
    ItemSubType ItemSubType { get; }
    bool IsAmmo { get; }

    /// <summary>Whether the item's design stands for a used-up item.</summary>
    bool IsDestroyed { get; }
}
