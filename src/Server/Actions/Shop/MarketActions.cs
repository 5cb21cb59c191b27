/*
 * Answers the game's market requests: putting goods up, buying them, listing offers, past sales
 * and daily prices. Sell and Buy pass CheckTrader and their own refusals first, then change stock
 * or money and leave the offer itself to Market. The two listings differ only in the test on a
 * design that they hand to List. Sell and List also call MarketCaptains.Open, because the first
 * such call starts the captains' trade.
 */
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Actions of players on the market.</summary>
internal static class MarketActions
{
    private const int MaxShown = 40;

    /// <summary>
    /// The most sales from which a piece's prices are calculated: everybody waits while they are read.
    /// </summary>
    private const int MaxCounted = 3000;

    [Action("/MarketService/SellItem3")]
    public static Reply Sell(Ask ask)
    {
        var id = ask.Int("itemId");
        var quantity = ask.Int("quantity");
        var currency = ask.Enum<CurrencyType>("currencyType");
        var value = ask.Int("currencyValue");
        ask.Check(ask.LoginToken, id, quantity, currency, value, ask.Time, Configuration.ChecksumKey);
        CheckTrader(ask);
        if (ask.Ship.QVMainItems.FirstOrDefault(item => item.ItemId == id) is not { ItemDesign: { } design } item)
            throw new Refusal("This isn't yours.");
        if (!design.IsTradable) throw new Refusal("This can't be sold.");
        if (quantity < 1 || quantity > item.QuantityAvailable)
            throw new Refusal("You don't have enough of the required item.");
        // The price is for the whole offer, not for a piece: 10 pieces at a value of 50 cost 5
        // each. Vorazir has its cap in the settings, while the cap for gas and minerals depends on
        // the ship's level. Another currency ends here.
        var max = currency switch
        {
            CurrencyType.Vorazir => ask.World.Designs.Settings.VorazirMarketPriceCap,
            CurrencyType.Gas or CurrencyType.Mineral => MarketHelper.CapOf(CurrentPlayer.Instance.ShipLevel),
            _ => throw new Refusal("The value of {0} is missing or out of range.") { Filling = ["currencyType"] },
        };
        if (value < 1 || value > max) throw new Refusal("The price must be between 1 and {0}.") { Filling = [max] };
        Messages.CheckSpace(ask);
        // The new offer isn't counted yet: with MaxOffers at 3, a player with two open offers
        // passes and one with three is refused.
        if (Market.OfSeller(ask, ask.PlayerId).Count >= ask.Player.MaxOffers)
            throw new Refusal("All your stalls on the market are taken.");

        // The captains' offers of the day are made first, so that the player's is the newest.
        MarketCaptains.Open(ask);
        // The goods leave the stack here and travel on packed in the offer, so the same pieces are
        // never in both places.
        item.Quantity -= quantity;
        ask.Save(item);
        var offer = Market.List(ask, ask.Player, Items.Packed(item, quantity), new QVResourceGroup(currency, value),
            ask.Now);
        MarketCaptains.Consider(ask, offer);
        ask.Count(ObjectiveType.SellItemCount, quantity);
        return [];
    }

    [Action("/MarketService/Purchase4")]
    public static Reply Buy(Ask ask)
    {
        var id = ask.Int("saleId");
        ask.Check(ask.LoginToken, id, ask.Time, Configuration.ChecksumKey);
        CheckTrader(ask);
        if (ask.World.Find<Offer>(Market.Owner(ask), id) is not { } offer)
            throw new Refusal("This is no longer for sale.");
        if (offer.SellerId == ask.PlayerId) throw new Refusal("This is your own offer.");
        var settings = ask.World.Designs.Settings;
        if (offer.CurrencyType == CurrencyType.Vorazir)
            Refusal.If(ask.Player.VorazirTradeObstacle, settings.MinTrophiesForVorazirTrading);
        // Trust is needed on both sides, and a seller who can't be found counts as not trusted. A
        // captain's offer is exempt: a newcomer can buy from a captain, but not from a player,
        // however trusted that one is.
        var areTrusted = Market.IsTrusted(ask, ask.Player)
            && ask.World.User(offer.SellerId) is { } seller && Market.IsTrusted(ask, seller);
        if (!areTrusted && !Market.IsCaptain(ask, offer.SellerId))
            throw new Refusal(
                    "Two players can trade only when both have at least {0} trophies and have played for {1} days.")
            {
                Filling = [settings.MinTrophiesForVorazirTrading, Market.DaysUntilTrust]
            };
        Messages.CheckSpace(ask);
        // If the player allows it, what is missing of the price is bought first. This has to
        // happen before Pay charges the full price.
        if (ask.Bool("allowConversion"))
            ask.BuyMissing(new QVResourceGroup(offer.CurrencyType, offer.CurrencyValue));
        ask.Pay(offer.CurrencyType, offer.CurrencyValue);
        Market.Sell(ask, offer, ask.Player, ask.Now);
        return [];
    }

    [Action("/MessageService/ListActiveMarketplaceMessages5")]
    public static Reply ListBySubType(Ask ask)
    {
        var type = ask.Enum<ItemSubType>("itemSubType");
        return List(ask, type == ItemSubType.None ? static _ => true : design => design.ItemSubType == type);
    }

    [Action("/MessageService/ListActiveMarketplaceMessages6")]
    public static Reply ListByCategory(Ask ask)
    {
        var (category, type) = ((MarketFilterItemCategory)ask.Int("category"), ask.Int("type"));
        return List(ask, category == MarketFilterItemCategory.All
            ? static _ => true
            : design => MarketFilter.Admits(category, type, design));
    }

    /// <summary>The latest sales of an item. The field "to" says how many; "from" isn't read.</summary>
    [Action("/MarketService/ListSalesByItemDesignId", Open = true)]
    public static Reply ListSales(Ask ask)
    {
        var status = ask.Enum<SaleStatus>("saleStatus");
        var max = Math.Clamp(ask.Int("to"), 1, MaxShown);
        List<(string, IEnumerable<object>)> wanted = [(nameof(Offer.ItemDesignId), [ask.Int("itemDesignId")])];
        // Open offers and finished ones are read from different places, hence the two queries. The
        // status is compared after the limit has cut the list, so a reply can hold fewer than max
        // sales.
        var sales = (status == SaleStatus.Listed
                ? Market.Newest(ask, max, wanted)
                : ask.World.Latest<Offer>(Market.Past(ask), max, wanted))
            .Where(sale => sale.SaleStatus == status);
        // Only what the list shows: for two weeks the date would reveal when somebody played.
        return new Reply
        {
            {
                "Sales", sales.Select(sale => new QVSale
                {
                    SaleId = sale.SaleId, SaleStatus = sale.SaleStatus, ItemDesignId = sale.ItemDesignId,
                    Quantity = sale.Quantity, CurrencyType = sale.CurrencyType, CurrencyValue = sale.CurrencyValue,
                    SellerShipName = NameNow(sale.SellerShipId) ?? sale.SellerShipName,
                    BuyerShipName = NameNow(sale.BuyerShipId) ?? sale.BuyerShipName,
                })
            }
        };

        // Otherwise a renamed ship would appear under its old name for two weeks.
        string? NameNow(int ship) => ask.World.Find<QVShip>(ship)?.ShipName;
    }

    /// <summary>
    /// The price of a piece on each of the last days: what players got for it, otherwise what captains ask. Captains
    /// sell at the price of the day before.
    /// </summary>
    [Action("/HistoryService/PriceHistory", Open = true)]
    public static Reply PriceHistory(Ask ask)
    {
        var design = Designs.Find<ItemDesign>(ask.Int("itemDesignId")) ?? throw new Refusal("This item is unknown.");
        // Sales are grouped by the date of StatusDate. A lookup gives an empty group for a day
        // without sales, so the loop below can ask for each day without a check.
        var sold = ask.World.Latest<Offer>(Market.Past(ask), MaxCounted,
            [(nameof(Offer.ItemDesignId), [design.ItemDesignId])])
            .Where(sale => !Market.IsCaptain(ask, sale.SellerId)).ToLookup(static sale => sale.StatusDate.Date);
        List<QVHistory> days = [];
        // Today is included: with HistoryDays at 3, the 10th of a month gives the 8th, 9th and
        // 10th.
        for (var day = ask.Now.Date.AddDays(1 - Market.HistoryDays); day <= ask.Now.Date; day = day.AddDays(1))
        {
            // Each sale counts once, whatever its quantity: 10 pieces for 100 and one piece for 20
            // give (10 + 20) / 2 = 15. Dividing by at least 1 guards against a quantity of 0, and
            // the average never falls below 1.
            var price = sold[day].Any()
                ? (long)Math.Max(1, Math.Round(
                    sold[day].Average(static sale => (double)sale.VorazirValue / Math.Max(1, sale.Quantity))))
                : design.PriceOn(day);
            // The id is the number of days since 1970, so a day keeps the same id in each answer.
            days.Add(new QVHistory
            {
                HistoryId = (day - DateTime.UnixEpoch).Days, HistoryType = HistoryType.ItemPrices,
                Argument = design.ItemDesignId, Value = price, Date = day
            });
        }
        return new Reply { { "Histories", days } };
    }

    private static Reply List(Ask ask, Predicate<ItemDesign> admits)
    {
        MarketCaptains.Open(ask);
        var rarity = ask.Enum<Rarity>("rarity");
        var currency = ask.Enum<CurrencyType>("currencyType");
        var design = ask.Int("itemDesignId");
        var seller = ask.Int("userId");
        // Offers are searched by their design's id, so wishes about rarity, type and category are
        // first turned into the ids of the designs that meet them.
        var wanted = DesignTables.ItemDesigns.All.Where(item => (design == 0 || item.ItemDesignId == design)
                && (rarity == Rarity.None || item.Rarity == rarity) && admits(item))
            .Select(static item => item.ItemDesignId).ToList();
        List<(string, IEnumerable<object>)> filters = [];
        // When each design is wanted the filter is left out, which also keeps filters empty for
        // the test below. When none is wanted the empty list still goes in, so the search isn't
        // widened to everything.
        if (wanted.Count < DesignTables.ItemDesigns.All.Count)
            filters.Add((nameof(Offer.ItemDesignId), wanted.Cast<object>()));
        if (currency != CurrencyType.Unknown) filters.Add((nameof(Offer.CurrencyType), [currency]));
        if (seller != 0) filters.Add((nameof(Offer.SellerId), [seller]));
        var offers = Market.Newest(ask, MaxShown, filters);
        // The list without filters also shows what the player has sold while away.
        if (filters.Count == 0)
            offers.AddRange(ask.World.Latest<Offer>(Market.Past(ask), MaxShown,
                [(nameof(Offer.SellerId), [ask.PlayerId])]));
        return ChatActions.Listed(offers.Select(offer => Market.Message(ask, offer)));
    }

    /// <summary>
    /// Sell and Buy call this before they look at goods. An unverified account gets its own error
    /// code, unlike a ban.
    /// </summary>
    private static void CheckTrader(Ask ask)
    {
        if (ask.Member.UserHasStatus(UserStatus.BannedFromMarket)) throw new Refusal("You may no longer trade.");
        if (!ask.Player.IsVerifiedAccount)
            throw new Refusal("Please verify your account first.", ErrorCode.EmailVerification);
    }
}
