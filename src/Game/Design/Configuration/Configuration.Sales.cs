namespace Quorvane.Game;

public partial class Configuration
{
    /// <summary>The last step of the tutorial before the shop.</summary>
    private const int TutorialWithoutSales = 57;

    /// <summary>Whether the player sees today's sale of the premium currency. New players always do, until they buy.</summary>
    public static bool ShouldShowVorazirSale()
    {
        var (user, sale, now) = (UserManager.Instance.user, SettingsManager.Instance.liveOps, SharedManager.CurrentTime());
        if (user.TutorialStatus <= TutorialWithoutSales) return false;
        if ((now - user.CreationDate).TotalSeconds < NEW_PLAYER_TIME_INTERVAL && user.UserType != UserType.UserTypePaying) return true;
        if (now > sale.SaleEndDate || sale.SaleType == SaleType.None) return false;
        if (sale.SaleOnceOnly && user.LastPurchaseDate > sale.SaleStartDate) return false;
        return sale.SaleType != SaleType.Room || sale.SaleItemMask < 1 || CurrentPlayer.Instance.OwnsFewer(CurrencyType.Room, sale.SaleArgument, sale.SaleQuantity);
    }
}
