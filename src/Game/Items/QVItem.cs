using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Items of one design that a ship holds.</summary>
[XmlName("Item")]
public partial class QVItem : QVObject
{
    public int ItemId { get; set; }
    public int ItemDesignId { get; set; }
    public int Quantity { get; set; }

    /// <summary>Those that nobody wears and nothing holds.</summary>
    public int QuantityAvailable => Later.Answer(Quantity);
}
