namespace Quorvane.Game;

/// <summary>
/// What the player who is logged in pays in premium currency. <see cref="Prices"/> says how it is calculated.
/// </summary>
public partial class SharedManager
{
    /// <summary>Seconds that can be finished without paying, if the caller allows it.</summary>
    public const double SPEED_UP_FREE_TIME = Prices.FreeTime;

    private static QVPromotionDesign? VipLevel => PromotionManager.Instance.GetCurrentVipLevel();

    public static int GetVorazirRequiredToPurchaseResources(int resources) =>
        Prices.VorazirFor(resources, VipLevel?.ResourceConversionDiscountPercentage ?? 0, UserManager.stationLogin);

    /// <summary>Items have prices of their own.</summary>
    public static int GetVorazirRequiredToPurchaseResources(QVResourceGroup group) =>
        group.resourceType == CurrencyType.Item && Designs.Find<ItemDesign>(group.resourceId) is { } item
            ? item.PurchasePrice(group.quantity)
            : GetVorazirRequiredToPurchaseResources(group.quantity);

    /// <summary>How much of a resource a price stands for.</summary>
    public static int ConvertVorazirCostToResourceCost(int vorazir) =>
        Prices.ResourcesFor(vorazir, VipLevel?.ResourceConversionDiscountPercentage ?? 0, UserManager.stationLogin);

    public static int GetFillCostWithBoostGaugeTime(double seconds) => RushPrice(seconds, Haste.Boost);

    /// <summary>The price of finishing at once what has this many seconds left.</summary>
    public static int RushPrice(double seconds, Haste haste) =>
        GetSpeedUpCostWithConstructionTime(seconds, Prices.EndsFree(haste));

    /// <summary>The price of this many seconds. <see cref="RushPrice"/> knows whether the last are free.</summary>
    /// <param name="freeTime">Whether the last minutes cost nothing.</param>
    public static int GetSpeedUpCostWithConstructionTime(double seconds, bool freeTime) =>
        Prices.SpeedUp(seconds, freeTime, VipLevel?.SpeedUpDiscountPercentage ?? 0, UserManager.stationLogin);
}
