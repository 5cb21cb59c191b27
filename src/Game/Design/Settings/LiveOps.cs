namespace Quorvane.Game;

/// <summary>Today's news, sales and gifts.</summary>
public partial class LiveOps : QVObject
{
    private Meaning<List<QVResourceGroup>> cargoItems, cargoPrices;

    public string News { get; set; } = "";
    public DailyRewardType DailyRewardType { get; set; }
    public int DailyRewardArgument { get; set; }
    public SaleType SaleType { get; set; }
    public int SaleArgument { get; set; }
    public string SaleTitle { get; set; } = "";
    public int SaleItemMask { get; set; }
    public bool SaleOnceOnly { get; set; }
    public string DailyItemRewards { get; set; } = "";
    public DateTime SaleStartDate { get; set; }
    public DateTime SaleEndDate { get; set; }
    public int NewsSpriteId { get; set; }
    public DateTime NewsUpdateDate { get; set; }
    public int CommonCrewId { get; set; }
    public int HeroCrewId { get; set; }
    public int SaleQuantity { get; set; }
    public SaleType LimitedCatalogType { get; set; }
    public int LimitedCatalogArgument { get; set; }
    public int LimitedCatalogQuantity { get; set; }
    public DateTime LimitedCatalogExpiryDate { get; set; }
    public CurrencyType LimitedCatalogCurrencyType { get; set; }
    public int LimitedCatalogCurrencyAmount { get; set; }
    public int LimitedCatalogMaxTotal { get; set; }
    [XmlName("CargoItems")] public string CargoItemsString { get; set; } = "";
    [XmlName("CargoPrices")] public string CargoPricesString { get; set; } = "";
    public string TournamentNews { get; set; } = "";
    public int LimitedCatalogRestockQuantity { get; set; }
    public DateTime SupportTaskRanDate { get; set; }
    public string SaleRewardString { get; set; } = "";

    /// <summary>Seconds; negative once the sale has ended.</summary>
    public double SaleTimeRemaining => (SaleEndDate - SharedManager.CurrentTime()).TotalSeconds;

    public List<QVResourceGroup> CargoItems => cargoItems.Of(CargoItemsString, RewardText.Read)!;

    /// <summary>One for each of <see cref="CargoItems"/>.</summary>
    public List<QVResourceGroup> CargoPrices => cargoPrices.Of(CargoPricesString, RewardText.Read)!;
}
