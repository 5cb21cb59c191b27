/*
 * Turns the bank, the shop, the market and the adverts into offers that a caller can carry out or
 * leave. A method tests its conditions while its offers are listed; the lambda inside an offer
 * runs later, when the offer is taken. Stall and Market read the shared marketMessageDict, so
 * LookAtMarket has to load it first, and their own actions load it again. Both also stay empty
 * until the offer from Account has led to a verified account. Adverts and Drifting share the daily
 * limit on free Vorazir.
 */
using Quorvane.Game;
using Quorvane.Screens;

namespace Quorvane.Checks;

/// <summary>Buys and sells: in the bank, in the shop, on the market. Nothing is bought with real money.</summary>
internal sealed partial class Wishes
{
    /// <summary>
    /// CoinPause is in seconds, and AdvertLength is the time handed to game.Pass. FirstSaleLevel is
    /// a ship level, MaxSalePrice an amount of Vorazir; both bounds are inclusive.
    /// </summary>
    private const int AdvertLength = 15, CoinPause = 180, FirstSaleLevel = 3, MaxSalePrice = 100;

    /// <summary>
    /// Starts at the earliest date there is, so the first coin is not held back by the pause.
    /// </summary>
    private DateTime lastCoin;

    /// <summary>Registers the account: only verified players may trade.</summary>
    private IEnumerable<Offer> Account()
    {
        if (!User.IsVerifiedAccount) yield return new("registers", () =>
        {
            // Skipped if there is an account that merely lacks verification, so a second attempt
            // goes on with the mail.
            if (!User.HasUserRegisterAccount)
                game.Call((SimpleManager.DownloadDelegate done) =>
                    UserManager.Instance.RegisterAccount("road@example.org", "a-long-road", false, done));
            // Has to come before the next call, which reads game.MailedCode.
            game.Call((Action<QVServerMessage?> done) => UserManager.Instance.VerifyEmail(done));
            game.Call((Action<QVServerMessage?> done) =>
                UserManager.Instance.VerifyEmailVerificationCode(game.MailedCode, done));
        }, 60);
    }

    /// <summary>Takes the bank's offers that are paid for in goods.</summary>
    private IEnumerable<Offer> Bank() =>
        from offer in SettingsManager.Instance.settings.BankGroups.SelectMany(static tab =>
            tab.AvailableFilteredPromotions)
        where offer.CostString.Length > 0
        select new Offer($"takes {offer.Title}",
            () => game.Call((Action<QVServerMessage?> done) =>
                UserManager.Instance.PurchasePromotion(offer.PromotionDesignId, done)),
            15, offer.CostItems.FirstOrDefault())
        { Purse = Purse.Gifts };

    /// <summary>
    /// Yields one offer at most. Its action passes on the same price that was tested here.
    /// </summary>
    private IEnumerable<Offer> OfferOfTheDay()
    {
        var today = SettingsManager.Instance.liveOps;
        var price = today.LimitedCatalogPrice;
        // IsSpare keeps 100 Vorazir back: a price of 30 needs 130 credits, while prices in other
        // currencies pass. A bed matters only if a crew member is on sale.
        if (IsSpare(price) && today.LimitedCatalogType is not (SaleType.None or SaleType.Bonus)
            && today.LimitedCatalogExpiryDate > game.Now && Ship.ShipDesign!.ShipLevel >= FirstSaleLevel
            && ShopMenuPanel.GetSaleDisableSprite().Length == 0
            && (HasBed || today.LimitedCatalogType != SaleType.Character))
            yield return new("buys the offer of the day",
                () => game.Ask(done => UserManager.Instance.PurchaseCatalog(today.LimitedCatalogArgument, price, false,
                    new(UserManager.Instance.Object, bought => done(bought?.error?.Message)))),
                15, price);
    }

    /// <summary>
    /// Sells items that are of no use here: they are worth something to others. Expensive things find no buyer.
    /// </summary>
    private IEnumerable<Offer> Stall()
    {
        // Counts the player's own listings as of the last LookAtMarket.
        var own = MessageManager.Instance.marketMessageDict.Values.Count(static offer => offer.UserId == User.Id
            && offer.ActivityType == ActivityType.MarketListed);
        if (!User.IsVerifiedAccount || own >= User.SaleCapacity) yield break;
        // The dearest come first: of items priced 40, 100 and 101, the one for 100 is offered,
        // then the one for 40, and the third is left out.
        foreach (var item in Free(static design =>
                design is { IsTradable: true, MarketPrice: > 0 and <= MaxSalePrice, Ingredients.Count: 0 }
                && !design.IsAmmo && TargetOf(design) == null)
            .OrderByDescending(static item => item.ItemDesign!.MarketPrice))
            yield return new($"offers {item.ItemDesign!.ItemDesignName} for {item.ItemDesign.MarketPrice} vorazir",
                () =>
                {
                    // Lists a single piece, however many the player holds.
                    game.Call((Action<QVServerMessage?> done) => MarketManager.Instance.SellItem(item.ItemId, 1,
                        CurrencyType.Vorazir, item.ItemDesign.MarketPrice, done));
                    // Without a fresh list, the next count of own listings would miss this one and
                    // could exceed SaleCapacity.
                    LookAtMarket();
                }, 20);
    }

    /// <summary>Buys from the market with minerals and gas, one of each kind.</summary>
    private IEnumerable<Offer> Market() =>
        from offer in MessageManager.Instance.marketMessageDict.Values.ToList()
        where User.IsVerifiedAccount && offer.ActivityType == ActivityType.MarketListed && offer.UserId != User.Id
            && game.Now < offer.MessageDate.AddDays(1)
        let price = offer.ActivityArgumentResourceGroup[0]
        where price.resourceType != CurrencyType.Vorazir
            && Ship.GetItemByItemDesignId(offer.ArgumentResourceGroup[0].resourceId) is not { Quantity: > 0 }
        select new Offer($"buys {offer.ArgumentResourceGroup[0].GetRewardName()} from {offer.UserName}", () =>
        {
            game.Call((Action<QVServerMessage?> done) =>
                MarketManager.Instance.PurchaseItem(offer.SaleId, price, done));
            // This empties the dictionary. Market walks a copy made by ToList, so its enumeration
            // survives that.
            LookAtMarket();
        }, 15, price);

    private void LookAtMarket()
    {
        // Emptied first, so that listings which have since been sold or withdrawn don't linger.
        MessageManager.Instance.marketMessageDict.Clear();
        game.Call((QVSDownloadCompletionHandler done) =>
            MessageManager.Instance.ListActiveMarketplaceMessagesFromServerByCategory(MarketFilterItemCategory.All, 0,
                Rarity.None, CurrencyType.Unknown, 0, false, done, null));
    }

    /// <summary>Catches coins that drift past the ship while its captain looks on.</summary>
    private IEnumerable<Offer> Drifting()
    {
        // The pause must be exceeded: after a coin at 12:00:00 there is none at 12:03:00, but one
        // at 12:03:01.
        if (User.FreeVorazirReceivedToday < SettingsManager.Instance.settings.ProBonoLimit
            && game.Now > lastCoin.AddSeconds(CoinPause))
            yield return new("catches a coin", () =>
            {
                lastCoin = game.Now;
                game.Send(() => UserManager.Instance.AddVoraZir(1));
                // Must match the amount sent in the line above, or the player's count drifts from
                // the one reported.
                User.Credits++;
            })
            { Purse = Purse.Adverts };
    }

    /// <summary>Watches adverts while there is nothing better to do.</summary>
    private IEnumerable<Offer> Adverts()
    {
        // The two adverts are independent, so none, one or both may be offered.
        if (User.FreeVorazirReceivedToday < SettingsManager.Instance.settings.ProBonoLimit)
            yield return Advert("an advert", RewardVideoIntention.Vorazir, Purse.Adverts);
        if (User.BoostEndDate < game.Now)
            yield return Advert("an advert for busy mines", RewardVideoIntention.MiningBoost);
    }

    /// <summary>
    /// Passes the advert's time itself, between the intention and the claim, and therefore gives
    /// the offer no duration.
    /// </summary>
    private Offer Advert(string what, RewardVideoIntention wish, Purse purse = Purse.Others) =>
        new($"watches {what}", () =>
        {
            // The callback takes an error text, null meaning success. After a refusal no time
            // passes and no reward is claimed.
            if (!game.Ask(done => UserManager.Instance.SetAdIntention(wish, 0,
                    isTaken => done(isTaken ? null : "The advert was refused."))))
                return;
            game.Pass(AdvertLength);
            game.Call((Action<QVServerMessage?> done) => UserManager.Instance.ClaimAdReward(done));
        })
        { Purse = purse };
}
