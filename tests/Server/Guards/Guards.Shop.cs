using Quorvane.Game;

namespace Quorvane.Server.Tests;

internal static partial class Guards
{
    private const string ForMembers = "This offer is for members.";

    private static readonly Guard[] shop =
    [
        new(AdvertActions.Boost, ForMembers, static ask =>
        {
            ask.Player.VipExpiryDate = ask.Now;
            return new { };
        }),
        new(AdvertActions.Claim, "You have reached today's limit.", static ask =>
        {
            ask.Save(new AdvertDay { AdvertDayId = ask.PlayerId, SeenDate = ask.Now, Seen = [.. Enumerable.Repeat((int)RewardVideoIntention.MiningBoost, 8)] });
            return new { intention = RewardVideoIntention.MiningBoost, argument = 0 };
        }),
        new(Catalogue.Purchase, "This isn't on offer today.", static _ => new { argument = 70 }),
        new(MarketActions.Sell, "This can't be sold.", static ask => new
        {
            ask.Item(70).ItemId, quantity = 1, currencyType = CurrencyType.Vorazir, currencyValue = 5
        }),
        new(MarketActions.Buy, "You may no longer trade.", static ask =>
        {
            ask.Player.UserStatus |= UserStatus.BannedFromMarket;
            return new { saleId = 1 };
        }),
        new(MarketActions.Buy,
            "Vorazir Transactions unavailable until you have a minimum of {0} Trophies or have made a purchase in the Bank(excluding Subscriptions).",
            static ask =>
            {
                (ask.Player.Trophy, ask.Player.PurchaseRewardPoints) = (0, 0);
                var captain = ask.World.User(ask.World.Captains.Ranked[0])!;
                return new
                {
                    Market.List(ask, captain, new QVResourceGroup(CurrencyType.Item, 1, 60),
                        new QVResourceGroup(CurrencyType.Vorazir, 1), ask.Now).SaleId
                };
            }),
        new(Till.PurchasePromotion, "This offer has ended.", static _ => new { promotionDesignId = 3 }),
        // The bank's offers have no price in the game.
        new(Till.PurchasePromotion, "This offer has ended.", static _ => new { promotionDesignId = 24002 }),
        new(Till.Order, "You are already a member.",
            static _ => new { key = "new", productId = StoreCatalogue.Membership }),
    ];
}
