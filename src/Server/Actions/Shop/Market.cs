using System.Globalization;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Open offers and, for two weeks, those that were sold. Goods and money leave the market as letters, which are paid
/// out in full, so that nothing is lost when a store is full.
/// </summary>
internal static class Market
{
    private const string PastChannel = "market-past";
    private const int SalesPerSeller = 50, MaxNewcomerOffers = 10;
    public const int HoursPerOffer = 24;
    private static readonly TimeSpan Open = TimeSpan.FromHours(HoursPerOffer);

    public const int HistoryDays = 14;

    /// <summary>How many days old an account must be to trade with other players.</summary>
    public const int DaysUntilTrust = 3;

    public static int Owner(Ask ask) => ask.World.OfChannel(ChannelNames.Market);
    public static int Past(Ask ask) => ask.World.OfChannel(PastChannel);

    /// <summary>Puts goods on the market, which have left their owner by now.</summary>
    public static Offer List(Ask ask, QVUser seller, QVResourceGroup goods, QVResourceGroup price, DateTime date)
    {
        var ship = ask.World.All<QVShip>(seller.Id).FirstOrDefault();
        var offer = new Offer
        {
            SellerId = seller.Id, SellerShipId = ship?.ShipId ?? 0, SellerShipName = ship?.ShipName ?? "",
            SaleStatus = SaleStatus.Listed, StatusDate = date,
            ItemDesignId = goods.resourceId, Quantity = goods.quantity,
            Goods = goods.ConvertCurrencyTypeToStringFormat(),
            IsOfNewcomer = !IsCaptain(ask, seller.Id) && !IsTrusted(ask, seller),
            CurrencyType = price.resourceType, CurrencyValue = price.quantity,
            VorazirValue = price.resourceType == CurrencyType.Vorazir
                ? price.quantity
                : Prices.VorazirFor(price.quantity),
        };
        ask.World.Save(Owner(ask), offer);
        ask.World.Remind(date + Open, "Sale", offer.SaleId);
        // Games show everything that they hear of, so they hear of no more newcomers' offers than the list has.
        var isForAll = !offer.IsOfNewcomer
            || ask.World.RaiseCount(Owner(ask), nameof(Offer.IsOfNewcomer), ask.Now) <= MaxNewcomerOffers;
        ask.Push(isForAll ? ChannelNames.Market : ChannelNames.Player(seller.Id), Message(ask, offer));
        return offer;
    }

    /// <summary>
    /// The newest open offers. Those of newcomers take only some places: nobody can buy them, and a crowd of new
    /// accounts would hide all others.
    /// </summary>
    /// <param name="wanted">The values that attributes must have.</param>
    public static List<Offer> Newest(Ask ask, int atMost, List<(string Attribute, IEnumerable<object> Values)> wanted)
    {
        var newest = ask.World.Latest<Offer>(Owner(ask), atMost, wanted);
        var ofNewcomers = newest.FindAll(static offer => offer.IsOfNewcomer);
        if (ofNewcomers.Count <= MaxNewcomerOffers) return newest;
        var others = ask.World.Latest<Offer>(Owner(ask), atMost, [.. wanted, (nameof(Offer.IsOfNewcomer), [""])]);
        return [.. ofNewcomers.Take(MaxNewcomerOffers).Concat(others)
            .OrderByDescending(static offer => offer.SaleId).Take(atMost)];
    }

    /// <summary>
    /// The goods go to the buyer and the money, less the tax, to the seller. The price has already been paid.
    /// </summary>
    public static void Sell(Ask ask, Offer offer, QVUser buyer, DateTime date)
    {
        var ship = ask.World.All<QVShip>(buyer.Id).FirstOrDefault();
        offer.SaleStatus = SaleStatus.Sold;
        offer.StatusDate = date;
        offer.BuyerId = buyer.Id;
        offer.BuyerShipId = ship?.ShipId ?? 0;
        offer.BuyerShipName = ship?.ShipName ?? "";
        ask.World.Delete<Offer>(Owner(ask), offer.SaleId);
        ask.World.Save(Past(ask), offer);
        ask.World.Forget("Sale", offer.SaleId);
        ask.World.Remind(date.AddDays(HistoryDays), "OldSale", offer.SaleId);
        // Each seller keeps a number of old sales, so that nobody pushes out the sales of others.
        foreach (var old in ask.World.Where<Offer>(nameof(Offer.SellerId), offer.SellerId)
            .Where(static sale => sale.SaleStatus == SaleStatus.Sold).OrderByDescending(static sale => sale.StatusDate)
            .Skip(SalesPerSeller))
        {
            ForgetSale(ask, old.SaleId);
            ask.World.Forget("OldSale", old.SaleId);
        }
        if (!IsCaptain(ask, buyer.Id))
            Messages.Letter(ask, buyer.Id, "You have bought this on the market.", offer.Goods, saleId: offer.SaleId);
        if (ask.World.User(offer.SellerId) is { } seller && !IsCaptain(ask, seller.Id))
        {
            var money = offer.CurrencyValue - (int)((long)offer.CurrencyValue * MarketHelper.TaxOf(seller) / 100);
            if (money > 0) Messages.Letter(ask, seller.Id, "Sold on the market: {0}. Here is your money.",
                $"{offer.CurrencyType.ToString().ToLowerInvariant()}:{money.ToString(CultureInfo.InvariantCulture)}",
                [Messages.TranslatedFor(ask, seller.Id, NameOf(offer)) + TimesOf(offer)], offer.SaleId);
        }
        ask.Push(ChannelNames.Market, Message(ask, offer));
    }

    [Reminder("OldSale")]
    internal static void ForgetSale(Ask ask, int id) => ask.World.Delete<Offer>(Past(ask), id);

    /// <summary>
    /// Whether a player may trade with others and give them goods. It takes trophies and some days: otherwise the first
    /// goods of new accounts would flow to old ones. A crowd of such accounts also has less room to talk and to ask.
    /// </summary>
    public static bool IsTrusted(Ask ask, QVUser player) =>
        player.Trophy >= ask.World.Designs.Settings.MinTrophiesForVorazirTrading
        // Players who began while the clock was ahead needn't wait for that date.
        && (ask.Now - player.CreationDate).Duration().TotalDays >= DaysUntilTrust;

    /// <summary>
    /// Ends an offer after a day: goods that weren't sold come back. Those of captains are bought by other captains,
    /// which shows a lone player what things go for.
    /// </summary>
    [Reminder("Sale", Days = 1, IsKept = true)]
    internal static void End(Ask ask, int id)
    {
        if (ask.World.Find<Offer>(Owner(ask), id) is not { } offer) return;
        // A clock that was ahead may have dated the offer.
        var end = offer.StatusDate + Open < ask.Now ? offer.StatusDate + Open : ask.Now;
        var isOfCaptain = IsCaptain(ask, offer.SellerId);
        if (isOfCaptain && MarketCaptains.Buyer(ask, offer) is { } buyer)
        {
            Sell(ask, offer, buyer, end);
            return;
        }
        // Captains who want something and don't buy it have paid this player enough for the week.
        var isTooMuch = MarketCaptains.IsWanted(offer);
        ask.World.Delete<Offer>(Owner(ask), id);
        offer.SaleStatus = SaleStatus.Expired;
        offer.StatusDate = end;
        if (isTooMuch && !isOfCaptain)
            Messages.Letter(ask, offer.SellerId,
                "Captains pay you at most {0} Vorazir a week, and this would have exceeded that. You can have it back.",
                offer.Goods, [MarketCaptains.MaxPerWeek], offer.SaleId);
        else if (!isOfCaptain)
            Messages.Letter(ask, offer.SellerId, "Nobody wanted this. You can have it back.", offer.Goods,
                saleId: offer.SaleId);
        ask.Push(ChannelNames.Market, Message(ask, offer));
    }

    /// <summary>Deletes the player's offers, together with the account.</summary>
    public static void Forget(Ask ask, int player)
    {
        foreach (var offer in OfSeller(ask, player)) ask.World.Delete<Offer>(Owner(ask), offer.SaleId);
    }

    /// <summary>A player's offers that are still open.</summary>
    public static List<Offer> OfSeller(Ask ask, int player) => ask.World.Where<Offer>(nameof(Offer.SellerId), player)
        .FindAll(static offer => offer.SaleStatus == SaleStatus.Listed);

    public static bool IsCaptain(Ask ask, int player) => ask.World.Captains.Find(player) != null;

    /// <summary>
    /// The message about an offer. It stays the same one while the offer is listed, sold and over, so that no game
    /// keeps an old one.
    /// </summary>
    public static QVMessage Message(Ask ask, Offer offer)
    {
        // The message about a sale comes from the buyer, all others from the seller.
        var speaker = (offer.SaleStatus == SaleStatus.Sold ? ask.World.User(offer.BuyerId) : null)
            ?? ask.World.User(offer.SellerId) ?? new QVUser();
        var message = Messages.Line(ask, speaker, MessageType.Market,
            $"{(offer.SaleStatus == SaleStatus.Sold ? "Bought" : "Selling")} {NameOf(offer)}{TimesOf(offer)}",
            offer.SaleStatus switch
            {
                SaleStatus.Sold => ActivityType.MarketSold,
                SaleStatus.Expired => ActivityType.MarketExpired,
                _ => ActivityType.MarketListed,
            }, $"{offer.CurrencyType.ToString().ToLowerInvariant()}:{offer.CurrencyValue.ToString(CultureInfo.InvariantCulture)}");
        message.MessageId = offer.SaleId;
        message.SaleId = offer.SaleId;
        message.Argument = offer.Goods;
        message.MessageDate = offer.StatusDate;
        if (offer.SaleStatus == SaleStatus.Sold) message.ToUserId = offer.SellerId;
        return message;
    }

    private static string NameOf(Offer offer) => Designs.Find<ItemDesign>(offer.ItemDesignId)?.ItemDesignName ?? "";
    private static string TimesOf(Offer offer) =>
        offer.Quantity > 1 ? string.Create(CultureInfo.InvariantCulture, $" x{offer.Quantity}") : "";
}
