using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Delivers purchases, for the bank's buttons and for orders alike. Everything is as it was on the order's date.
/// </summary>
internal static class Purchases
{
    private const int DaysPerMonth = 30, FreeDays = 7;

    /// <summary>Products that neither belong to an offer nor are premium currency.</summary>
    private static readonly Dictionary<string, Action<Ask>> Special = Marked.All<DeliversAttribute, Action<Ask>>()
        .ToDictionary(static deliver => deliver.Method.GetCustomAttributes(typeof(DeliversAttribute), inherit: false)
            .Cast<DeliversAttribute>().Single().ProductId);

    /// <summary>
    /// Gives everything that an order brings. Null on success; otherwise the reason why it can't be given.
    /// </summary>
    public static ErrorCode? Deliver(Ask ask, StoreOrder order)
    {
        var player = ask.Player;
        var offer = Designs.Find<QVPromotionDesign>(order.PromotionDesignId);
        if (offer is { IsPurchasable: false } && !offer.IsOfferedAgainSince(order.Date))
            return ErrorCode.PurchaseOnceOnlyError;
        // Several can be ordered before the first one arrives.
        if (offer != null && ask.World.All<StoreOrder>(player.Id).Exists(other => other.Verdict == StoreOrder.Credited
                && other.PromotionDesignId == order.PromotionDesignId && offer.IsOnceFor(other.Date, order.Date)))
            return ErrorCode.PurchaseOnceOnlyError;
        // A pass can be ordered on two devices before the first one arrives.
        if (order.ProductId == StoreCatalog.SeasonPass && Seasons.HasPass(ask))
            return ErrorCode.PurchaseOnceOnlyError;

        if (PaymentHelper.GetVorazirAmountForStoreProduct(order.ProductId) is > 0 and var pack)
            GivePack(ask, order, pack);
        if (Special.GetValueOrDefault(order.ProductId) is { } deliver) deliver(ask);
        if (offer != null) Bring(ask, offer, order.Date);
        ask.Count(ObjectiveType.PurchaseIAPPackage);

        player.LastPurchaseDate = ask.Now;
        if (player.UserType == UserType.Verified) player.UserType = UserType.UserTypePaying;
        return null;
    }

    /// <summary>
    /// Gives premium currency at once, and everything else by letter: so a purchase needs no free bed.
    /// </summary>
    /// <param name="date">The order's date: yesterday's order leaves today's offer open.</param>
    public static void Bring(Ask ask, QVPromotionDesign offer, DateTime date)
    {
        var money = offer.Rewards.Where(static reward => reward.resourceType == CurrencyType.Vorazir)
            .Sum(static reward => reward.quantity);
        if (money > 0) Give(ask, money);
        var goods = offer.Rewards.Where(static reward => reward.resourceType != CurrencyType.Vorazir)
            .Select(static reward => reward.rewardString).ToList();
        if (goods.Count > 0)
            Messages.Letter(ask, ask.PlayerId, "Thank you! Here is your \"{0}\".", string.Join('|', goods),
                [ask.World.Designs.Translated(offer.Title, ask.Player.LanguageKey)]);
        if (!ask.Player.ActivatedPromotions.Contains(offer.PromotionDesignId) && !offer.IsOfferedAgainSince(date))
            ask.Player.ActivatedPromotions.Add(offer.PromotionDesignId);
        ask.Count(ObjectiveType.PurchasePromotion);
    }

    [Delivers(StoreCatalog.Membership)]
    internal static void DeliverMembership(Ask ask)
    {
        var from = ask.Player.VipExpiryDate > ask.Now ? ask.Player.VipExpiryDate : ask.Now;
        // Scratch cards count from the last claim. Days without membership
        // bring none, and a new member finds the first one waiting.
        if (!ask.Player.IsVIP) ask.Player.LastVipClaimDate = ask.Now.AddDays(-1);
        ask.Player.VipExpiryDate = from.AddDays(DaysPerMonth + (Till.WasMember(ask.Player) ? 0 : FreeDays));
    }

    private static void GivePack(Ask ask, StoreOrder order, int pack)
    {
        var (player, sale) = (ask.Player, ask.World.Designs.Today(order.Date));
        var isOnSale = VorazirPack.IsOnSale(order.ProductId, player, sale, order.Date);
        if (isOnSale && sale.GoodsWith(order.ProductId) is { } goods)
            AddGoods(ask, goods, sale.SaleType == SaleType.FleetGift);
        Give(ask, pack + VorazirPack.BonusOf(pack, isOnSale ? sale : null, order.Date));
        player.PurchaseRewardPoints += VorazirPack.PointsOf(pack);
        player.TotalRewardPoints = player.TotalPoints;
    }

    private static void AddGoods(Ask ask, QVResourceGroup goods, bool isForFleet)
    {
        var text = goods.ConvertCurrencyTypeToStringFormat();
        if (!isForFleet) Messages.Letter(ask, ask.PlayerId, "This came with your purchase.", text);
        // A fleet's gift is a message from which each member takes one.
        else
            Fleets.Tell(ask, ask.Fleet,
                Messages.Line(ask, ask.Player, MessageType.Alliance, text: "", ActivityType.Gift, text));
    }

    private static void Give(Ask ask, int vorazir)
    {
        ask.Give(vorazir.ToVorazirObject());
        ask.Count(ObjectiveType.PurchaseVorazir, vorazir);
    }
}

/// <summary>Marks what gives a product that is neither premium currency nor part of an offer.</summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class DeliversAttribute(string productId) : Attribute
{
    public string ProductId { get; } = productId;
}
