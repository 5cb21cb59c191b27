using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>A sale with what only the server knows of it.</summary>
[XmlName("Sale")]
internal sealed class Offer : QVSale
{
    public int SellerId { get; set; }
    public int BuyerId { get; set; }

    /// <summary>The seller wasn't a trusted player yet, so others can't buy it.</summary>
    public bool IsOfNewcomer { get; set; }

    /// <summary>The goods that change hands, as a reward: gear keeps its bonus.</summary>
    public string Goods { get; set; } = "";
}
