using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>The world's captains trade as well, so that a lone player finds a market.</summary>
internal static class MarketCaptains
{
    private const int HoursPerSlot = 2, HoursToConsider = 4, ResourceFactor = 250;

    /// <summary>
    /// The most that captains spend with a player, in Vorazir. Minerals and gas count as what they cost.
    /// </summary>
    public const int MaxPerWeek = 100;

    /// <summary>
    /// Goods that captains sell for minerals and gas, and never buy: otherwise minerals would multiply by themselves.
    /// </summary>
    private static readonly int[] ForResources = [5, 7, 18, 50, 80, 81, 82, 83];

    /// <summary>
    /// Opens the market: the first look finds a day's offers; from then on a new one comes every two hours.
    /// </summary>
    public static void Open(Ask ask)
    {
        if (!ask.World.HasReminder("CaptainSells")) Sell(ask, slot: 0);
    }

    [Reminder("CaptainSells", Days = 1)]
    internal static void Sell(Ask ask, int slot)
    {
        var now = Slot(ask.Now);
        // After a long pause, offers that would be over by now are left out.
        for (var next = Math.Max(slot, now - Market.HoursPerOffer / HoursPerSlot + 1); next <= now; next++)
            MakeOffer(ask, next);
        ask.World.Remind(DateOf(now + 1), "CaptainSells", now + 1);
    }

    /// <summary>Lets a captain come by later, if the offer is one that captains buy.</summary>
    public static void Consider(Ask ask, Offer offer)
    {
        if (IsWanted(offer)) ask.World.Remind(offer.StatusDate.AddHours(HoursToConsider), "CaptainBuys", offer.SaleId);
    }

    [Reminder("CaptainBuys")]
    internal static void Buy(Ask ask, int id)
    {
        if (ask.World.Find<Offer>(Market.Owner(ask), id) is not { } offer || !IsWanted(offer)) return;
        var date = offer.StatusDate.AddHours(HoursToConsider);
        foreach (var old in ask.World.All<CaptainPayment>(offer.SellerId)
                .Where(payment => payment.Date <= date.AddDays(-7)))
            ask.World.Delete<CaptainPayment>(offer.SellerId, old.CaptainPaymentId);
        if (ask.World.All<CaptainPayment>(offer.SellerId).Sum(static payment => payment.Vorazir) + offer.VorazirValue
                    > MaxPerWeek
                || Buyer(ask, offer) is not { } buyer)
            return;
        ask.World.Save(offer.SellerId, new CaptainPayment { Vorazir = offer.VorazirValue, Date = date });
        Market.Sell(ask, offer, buyer, date);
    }

    /// <summary>The captain who buys an offer, never its own seller.</summary>
    public static QVUser? Buyer(Ask ask, Offer offer)
    {
        var captains = ask.World.Captains.Ranked.Where(captain => captain != offer.SellerId).ToList();
        return captains.Count > 0 ? ask.World.User(captains[offer.SaleId % captains.Count]) : null;
    }

    /// <summary>
    /// The price of the day on which it was put up holds: the player
    /// has seen it. Whether there is money left is another question.
    /// </summary>
    public static bool IsWanted(Offer offer) => !ForResources.Contains(offer.ItemDesignId)
        && Designs.Find<ItemDesign>(offer.ItemDesignId) is { MarketPrice: > 0 } design
        && offer.VorazirValue <= (long)design.PriceOn(offer.StatusDate) * offer.Quantity;

    /// <summary>
    /// Makes a captain's offer, by turns for Vorazir and for minerals or gas. The hour decides goods and captain, so
    /// that a restart offers the same.
    /// </summary>
    private static void MakeOffer(Ask ask, int slot)
    {
        var draw = new Random(Mixed(slot));
        var (captains, isForResources) = (ask.World.Captains.Ranked, slot % 2 == 1);
        var goods = isForResources
            ? [.. ForResources.Select(static id => Designs.Find<ItemDesign>(id)).OfType<ItemDesign>()]
            : DesignTables.ItemDesigns.All.Where(static design =>
                    design is { IsTradable: true, HasBonusStats: false, MarketPrice: > 0, GrowsWithStore: false })
                .OrderBy(static design => design.ItemDesignId).ToList();
        if (goods.Count == 0 || captains.Count == 0) return;
        var design = goods[draw.Next(goods.Count)];
        var date = DateOf(slot);
        var worth = design.PriceOn(date);
        var resource = slot % 4 == 1 ? CurrencyType.Mineral : CurrencyType.Gas;
        var price = isForResources
            ? new QVResourceGroup(resource, worth * ResourceFactor)
            : new QVResourceGroup(CurrencyType.Vorazir, worth);
        Market.List(ask, ask.World.User(captains[draw.Next(captains.Count)])!,
            new QVResourceGroup(CurrencyType.Item, 1, design.ItemDesignId), price, date);
    }

    /// <summary>The sum that a captain has paid a player lately.</summary>
    private sealed class CaptainPayment : QVObject
    {
        public int CaptainPaymentId { get; set; }
        public int Vorazir { get; set; }
        public DateTime Date { get; set; }
    }

    /// <summary>Spreads a seed: neighbouring ones draw neighbouring numbers.</summary>
    private static int Mixed(int number) => (int)((uint)number * 2654435761u >> 1);

    private static int Slot(DateTime date) => (int)((date - DateTime.UnixEpoch).TotalHours / HoursPerSlot);
    private static DateTime DateOf(int slot) => DateTime.UnixEpoch.AddHours(slot * HoursPerSlot);
}
