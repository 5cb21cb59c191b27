namespace Quorvane.Game;

public partial class ItemDesign
{
    /// <summary>What gear becomes when it is recycled.</summary>
    public const int Stardust = 10001;

    /// <summary>Days after which the market's prices come again.</summary>
    private const int LongWave = 17, ShortWave = 5;

    /// <summary>What a room takes to build so many, for the game and the server.</summary>
    public List<QVResourceGroup> PriceToBuild(int quantity) => QVResourceGroupExtensions.PriceOf(checked(MineralCost * quantity), checked(GasCost * quantity));

    /// <summary>What the world's captains ask and pay for a piece on a day: up to 30 % more or less than it is worth, each design in waves of its own.</summary>
    public int PriceOn(DateTime date)
    {
        var day = (date - DateTime.UnixEpoch).Days + ItemDesignId * 31;
        var wave = 0.2 * Math.Sin(Math.Tau * day / LongWave) + 0.1 * Math.Sin(Math.Tau * day / ShortWave);
        return Math.Max(1, (int)Math.Round(MarketPrice * (1 + wave)));
    }

    /// <summary>The premium currency that this many cost when the player lacks them: a fifth more than on the market.</summary>
    public int PurchasePrice(int quantity) => (int)Math.Min(int.MaxValue, (long)(MarketPrice >= 1 ? MarketPrice : OurPrice) * quantity * 120 / 100);

    /// <summary>How much stardust a piece becomes.</summary>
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

    /// <summary>What so many add to the fleet's supplies when they are donated.</summary>
    public int SuppliesFor(int quantity) => (int)Math.Min(int.MaxValue, (long)EnhancementValue * quantity / 100);

    /// <summary>"10 Supplies"; nothing for too few.</summary>
    public string TellSupplies(int quantity) => QVResourceGroup.Listed([SuppliesFor(quantity).ToSuppliesObject()]);
}
