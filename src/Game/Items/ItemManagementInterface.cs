namespace Quorvane.Game;

/// <summary>The values of an item's stack that displays use.</summary>
public interface ItemManagementInterface
{
    bool CanBeWorn { get; }
    int QuantityAvailable { get; }
    string QuantityDisplayString { get; }
}
