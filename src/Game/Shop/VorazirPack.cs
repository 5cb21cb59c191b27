namespace Quorvane.Game;

/// <summary>What a pack of premium currency brings. The bank shows it, the server gives it.</summary>
public static class VorazirPack
{
    private const int FirstBonus = 10;

    /// <summary>
    /// Whether a day's sale adds something to a product bought on this date. New players see sales on all days, but
    /// none brings anything after its end.
    /// </summary>
    public static bool IsOnSale(string productId, QVUser user, LiveOps day, DateTime date) =>
        IsFor(user, day) && date <= day.SaleEndDate && Configuration.ShouldShowVorazirSale(user, day, date)
        && (day.SaleItemMask & PurchaseMaskHelper.ConvertProductIdToInt(productId)) > 0;

    /// <summary>Gifts to a fleet come only from its members: a candidate has no share in it.</summary>
    public static bool IsFor(QVUser user, LiveOps day) => day.SaleType != SaleType.FleetGift
        || user is { AllianceId: not 0, AllianceMembership: > AllianceMembership.Candidate };

    /// <summary>
    /// Extra premium currency: for loyalty, with the first pack, and from a sale. A sale adds a percentage, or an
    /// amount if it names none.
    /// </summary>
    /// <param name="sale">Null for a pack that isn't on sale.</param>
    public static int BonusOf(int pack, LiveOps? sale, DateTime date)
    {
        var user = CurrentPlayer.Instance.User;
        var percentage = QVPromotionDesign.VipLevelOf(CurrentPlayer.Instance.Ship, user)?.VorazirBonusPercentage ?? 0;
        if (user != null && Configuration.HasFirstPurchaseBonus(user, date)) percentage += FirstBonus;
        if (sale is { SaleType: SaleType.Bonus, SaleArgument: > 0 }) percentage += sale.SaleArgument;
        var bonus = (int)((long)pack * percentage / 100);
        return sale is { SaleType: SaleType.Bonus, SaleArgument: < 1 } ? bonus + sale.SaleQuantity : bonus;
    }

    /// <summary>The reward points for a pack. Their rate is in hundredths of a percent.</summary>
    public static int PointsOf(int pack) =>
        (int)((long)pack * CurrentPlayer.Instance.Settings.RewardPointPercentage / 10000);
}
