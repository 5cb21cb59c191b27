namespace Quorvane.Game;

/// <summary>What views of an item ask about its stack.</summary>
public interface ItemManagementInterface
{
    bool CanBeWorn { get; }
    int QuantityAvailable { get; }
    string QuantityDisplayString { get; }
}
