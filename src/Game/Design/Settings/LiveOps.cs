namespace Quorvane.Game;

/// <summary>Today's news, sales and gifts.</summary>
public partial class LiveOps : QVObject
{
    private Meaning<List<QVResourceGroup>> cargoItems, cargoPrices;

    public string News { get; set; } = "";
    public DailyRewardType DailyRewardType { get; set; }

    /// <summary>The amount; for an item or crew member, the id.</summary>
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

    /// <summary>The stock for all players together.</summary>
    public int LimitedCatalogQuantity { get; set; }
    public DateTime LimitedCatalogExpiryDate { get; set; }
    public CurrencyType LimitedCatalogCurrencyType { get; set; }
    public int LimitedCatalogCurrencyAmount { get; set; }

    /// <summary>The most that a player may own; 0 sets no limit.</summary>
    public int LimitedCatalogMaxTotal { get; set; }
    [XmlName("CargoItems")] public string CargoItemsString { get; set; } = "";
    [XmlName("CargoPrices")] public string CargoPricesString { get; set; } = "";
    public string TournamentNews { get; set; } = "";

    /// <summary>The new stock at the next full hour after all were sold.</summary>
    public int LimitedCatalogRestockQuantity { get; set; }

    /// <summary>Not used.</summary>
    public DateTime SupportTaskRanDate { get; set; }
    public string SaleRewardString { get; set; } = "";

    /// <summary>The seconds until the sale ends; negative after its end.</summary>
    public double SaleTimeRemaining => (SaleEndDate - SharedManager.CurrentTime()).TotalSeconds;

    /// <summary>
    /// The goods that the sale adds to a purchase of premium currency. Gifts for a fleet can grow with the price.
    /// </summary>
    /// <param name="productId">The purchased product. Without one, the goods are those for a dollar.</param>
    public QVResourceGroup? GoodsWith(string productId = "") => SaleType switch
    {
        SaleType.Character => new(CurrencyType.Character, SaleQuantity, SaleArgument),
        SaleType.Room => new(CurrencyType.Room, SaleQuantity, SaleArgument),
        SaleType.FleetGift when !string.IsNullOrWhiteSpace(SaleRewardString) =>
            RewardText.First(Sdk.ExpressionHelper.ReplaceFunction(SaleRewardString, Constant.FleetGiftVariable,
                Math.Max(1, PurchaseMaskHelper.GetRoundedCostForProductId(productId)))),
        SaleType.Item or SaleType.FleetGift => new(CurrencyType.Item, SaleQuantity, SaleArgument),
        _ => null,
    };

    public QVResourceGroup LimitedCatalogPrice => new(LimitedCatalogCurrencyType, LimitedCatalogCurrencyAmount);

    /// <summary>Whether the player owns as many of the day's offer as allowed. There may be no limit.</summary>
    public bool IsCatalogLimitReached
    {
        get
        {
            var (kind, max) = LimitedCatalogType switch
            {
                SaleType.Character =>
                    (CurrencyType.Character, Designs.Find<CharacterDesign>(LimitedCatalogArgument)?.MaxCount),
                SaleType.Room => (CurrencyType.Room, Designs.Find<RoomDesign>(LimitedCatalogArgument)?.MaxCount),
                _ => (CurrencyType.Item, Designs.Find<ItemDesign>(LimitedCatalogArgument)?.MaxCount),
            };
            return LimitedCatalogMaxTotal != 0 && !CurrentPlayer.Instance.OwnsFewer(kind, LimitedCatalogArgument,
                Math.Max(max ?? 0, LimitedCatalogMaxTotal));
        }
    }

    public List<QVResourceGroup> CargoItems => cargoItems.Of(CargoItemsString, RewardText.Read)!;

    /// <summary>The prices for <see cref="CargoItems"/>, in the same order.</summary>
    public List<QVResourceGroup> CargoPrices => cargoPrices.Of(CargoPricesString, RewardText.Read)!;

    /// <summary>The price of one of the dropship's offers today; null if there is no such offer.</summary>
    public QVResourceGroup? PriceOf(DailyRewardStatus offer, QVShip? ship) => offer switch
    {
        DailyRewardStatus.CommonCrew =>
            CrewPrices.SaleForMinerals(Designs.Find<CharacterDesign>(CommonCrewId), ship).ToMineralObject(),
        DailyRewardStatus.HeroCrew =>
            CrewPrices.SaleForVorazir(Designs.Find<CharacterDesign>(HeroCrewId), ship).ToVorazirObject(),
        _ => CargoPrices.ElementAtOrDefault(CargoIndexOf(offer)),
    };

    /// <summary>The index of an offer in <see cref="CargoItems"/>; -1 for all other offers.</summary>
    public static int CargoIndexOf(DailyRewardStatus offer) => offer switch
    {
        DailyRewardStatus.Cargo1 => 0,
        DailyRewardStatus.Cargo2 => 1,
        DailyRewardStatus.Cargo3 => 2,
        DailyRewardStatus.Cargo4 => 3,
        _ => -1,
    };
}
