namespace Quorvane.Game;

public partial class ItemDesign
{
    /// <summary>The id of stardust, to which gear is recycled.</summary>
    public const int Stardust = 10001;

    /// <summary>The days after which the two waves of the market's prices repeat.</summary>
    private const int LongWave = 17, ShortWave = 5;

    /// <summary>The price for which a room builds this many of the item. Both game and server use it.</summary>
    public List<QVResourceGroup> PriceToBuild(int quantity) =>
        QVResourceGroupExtensions.PriceOf(checked(MineralCost * quantity), checked(GasCost * quantity));

    /// <summary>
    /// The price that the world's captains ask and pay on a day. It is up to 30 % more or less than the item's worth,
    /// and each design has waves of its own.
    /// </summary>
    public int PriceOn(DateTime date)
    {
        var day = (date - DateTime.UnixEpoch).Days + ItemDesignId * 31;
        var wave = 0.2 * Math.Sin(Math.Tau * day / LongWave) + 0.1 * Math.Sin(Math.Tau * day / ShortWave);
        return Math.Max(1, (int)Math.Round(MarketPrice * (1 + wave)));
    }

    /// <summary>The price of missing items in the premium currency: a fifth more than on the market.</summary>
    public int PurchasePrice(int quantity) =>
        (int)Math.Min(int.MaxValue, (long)(MarketPrice >= 1 ? MarketPrice : OurPrice) * quantity * 120 / 100);

    /// <summary>The stardust that one piece is worth when it is recycled.</summary>
    public int StardustValue => Rarity switch
    {
        Rarity.Elite => 3,
        Rarity.Unique => 8,
        Rarity.Epic => 20,
        Rarity.Hero => 50,
        Rarity.Special => 120,
        Rarity.Legendary => 300,
        _ => 1,
    };

    /// <summary>The supplies that the fleet gets for a donation of this many.</summary>
    public int SuppliesFor(int quantity) => (int)Math.Min(int.MaxValue, (long)EnhancementValue * quantity / 100);

    /// <summary>The supplies for a donation as text, such as "10 Supplies"; empty if it is too small for any.</summary>
    public string SuppliesText(int quantity) => QVResourceGroup.Listed([SuppliesFor(quantity).ToSuppliesObject()]);
}
