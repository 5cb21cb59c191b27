namespace Quorvane.Game;

/// <summary>Who sees a sale of the premium currency, and whose first pack brings more.</summary>
public partial class Configuration
{
    /// <summary>The last lesson that leads into the shop. No sale is shown until it is over.</summary>
    private const int TutorialWithoutSales = (int)TutorialStep.ExpMoreRoom;

    /// <summary>
    /// Whether the player sees today's sale of the premium currency. New players always do, until they buy.
    /// </summary>
    public static bool ShouldShowVorazirSale() =>
        ShouldShowVorazirSale(UserManager.Instance.user, SettingsManager.Instance.liveOps, SharedManager.CurrentTime());

    /// <summary>Whether a player sees a sale at some moment. The server asks this, too.</summary>
    public static bool ShouldShowVorazirSale(QVUser user, LiveOps sale, DateTime now)
    {
        if (user.TutorialStatus <= TutorialWithoutSales) return false;
        if (IsNew(user, now) && !user.HasPurchased) return true;
        if (now > sale.SaleEndDate || sale.SaleType == SaleType.None) return false;
        if (sale.SaleOnceOnly && user.LastPurchaseDate > sale.SaleStartDate) return false;
        return sale.SaleType != SaleType.Room || sale.SaleItemMask < 1
            || CurrentPlayer.Instance.OwnsFewer(CurrencyType.Room, sale.SaleArgument, sale.SaleQuantity);
    }

    /// <summary>
    /// Whether the first pack brings a tenth more, which it does in the first two days. Only packs bring points, so a
    /// player with points has bought one.
    /// </summary>
    public static bool HasFirstPurchaseBonus(QVUser user, DateTime now) =>
        IsNew(user, now) && user.PurchaseRewardPoints == 0;

    private static bool IsNew(QVUser user, DateTime now) =>
        (now - user.CreationDate).TotalSeconds < NEW_PLAYER_TIME_INTERVAL;
}
