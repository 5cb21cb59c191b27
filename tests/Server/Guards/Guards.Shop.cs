/*
 * Lists refused requests about adverts, the daily catalog, the market and purchases with real
 * money. Rows on adverts and the market first set the player's membership, trophies, bans or
 * records, then return the body. Rows on promotions change nothing and rely on which offers the
 * designs contain, found by title through Offer.
 */
using Quorvane.Game;

namespace Quorvane.Server.Tests;

internal static partial class Guards
{
    private static readonly Guard[] shop =
    [
        new(AdvertActions.Boost, "This offer is for members.", static ask =>
        {
            // An expiry of this very moment already counts as ended, so the row also covers the
            // boundary.
            ask.Player.VipExpiryDate = ask.Now;
            return new { };
        }),
        new(AdvertActions.Claim, "You have reached today's limit.", static ask =>
        {
            // One constant feeds both the record and the request. If they named different
            // intentions, the nine views would count against another advert.
            const RewardVideoIntention intention = RewardVideoIntention.MiningBoost;
            ask.Save(new AdvertDay
            {
                AdvertDayId = ask.PlayerId, SeenDate = ask.Now, Seen = [.. Enumerable.Repeat((int)intention, 9)]
            });
            return new { intention, argument = 0 };
        }),
        new(Catalog.Purchase, "This isn't on offer today.", static _ => new { argument = 70 }),
        new(MarketActions.Sell, "This can't be sold.", static ask => new
        {
            Item(ask, "Supply Crate").ItemId, quantity = 1, currencyType = CurrencyType.Vorazir, currencyValue = 5
        }),
        new(MarketActions.Buy, "You may no longer trade.", static ask =>
        {
            // Adds the ban to the other status bits. The request then names a real sale, the first
            // of the market's own offers, so the ban is what stops it.
            ask.Player.UserStatus |= UserStatus.BannedFromMarket;
            return new { ask.World.All<Offer>(Market.Owner(ask))[0].SaleId };
        }),
        new(MarketActions.Buy,
            "Vorazir Transactions unavailable until you have a minimum of {0} Trophies or have made a purchase in the Bank(excluding Subscriptions).",
            static ask =>
            {
                (ask.Player.Trophy, ask.Player.PurchaseRewardPoints) = (0, 0);
                // Everybody may trade with captains.
                var captain = ask.World.User(ask.World.Captains.Ranked[0])!;
                // Puts up a fresh sale that sets one gas against one Vorazir, because the trophy
                // rule concerns trades in Vorazir. Both trophies and purchase points are zero, as
                // either could lift the rule.
                return new { Market.List(ask, captain, 1.ToGasObject(), 1.ToVorazirObject(), ask.Now).SaleId };
            }),
        // One for small ships, and one that only the bank sells.
        new(Till.PurchasePromotion, "This offer has ended.",
            static _ => new { Offer("Starter Pack").PromotionDesignId }),
        new(Till.PurchasePromotion, "This offer has ended.",
            static _ => new { Offer("Crate of the Day").PromotionDesignId }),
        // An offer's goods without the offer, and with another one's price.
        new(Till.Order, "This offer has ended.",
            static _ => new { key = "new", productId = Offer("Crate of the Day").PackId }),
        new(Till.Order, "This offer has ended.", static _ => new
        {
            key = "new", productId = "500vorazir", Offer("Crate of the Day").PromotionDesignId
        }),
        new(Till.Order, "You are already a member.",
            static _ => new { key = "new", productId = StoreCatalog.Membership }),
    ];

    /// <summary>
    /// Titles must match exactly, and First throws when none does. A row then fails on the lookup
    /// and never sends an empty id.
    /// </summary>
    private static QVPromotionDesign Offer(string title) =>
        Designs.All<QVPromotionDesign>().First(offer => offer.Title == title);
}
