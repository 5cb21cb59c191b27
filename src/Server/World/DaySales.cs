/*
 * Lays the day's offers over the world's news as XML attributes. Read sorts the elements of a text
 * into lists by their names, and Add picks from these by date alone, so the same news and time
 * give the same result. Put writes each pick into a serialized copy, which becomes a new LiveOps;
 * the news passed in stays unchanged.
 */
using System.Xml.Linq;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Offers that change with the day: an offer and a box, the weekend's extra on a purchase, and a crew
/// member once a month.
/// </summary>
internal sealed class DaySales(List<XElement> offers, List<XElement> sales, List<XElement> boxes, XElement? guest)
{
    private const int Pieces = 5, Restocked = 2, LargerPack = 2;

    /// <summary>
    /// Kinds missing from the text become empty lists or a null guest, which Add skips.
    /// </summary>
    public static DaySales Read(string text)
    {
        var all = XElement.Parse(text);
        return new DaySales([.. all.Elements("Offer")], [.. all.Elements("Sale")], [.. all.Elements("Box")],
            all.Element("Guest"));
    }

    /// <summary>Adds the day's offers to the world's news, if that has none of its own.</summary>
    public LiveOps Add(LiveOps today, DateTime now)
    {
        var record = XElement.Parse(today.Serialize());
        // Day 0 was a Thursday, so the number changes on Thursdays, and a Saturday and its Sunday
        // share one sale.
        var week = (now.Date - DateTime.UnixEpoch).Days / 7;
        if (today.DailyItemRewards.Length == 0 && boxes.Count > 0) Put(record, OfWeekday(boxes));
        if (now.Day == 1 && guest != null) Put(record, guest);
        if (today.LimitedCatalogType == SaleType.None && offers.Count > 0)
        {
            Put(record, OfWeekday(offers), ("LimitedCatalogQuantity", Pieces),
                ("LimitedCatalogRestockQuantity", Restocked), ("LimitedCatalogExpiryDate", now.Date.AddDays(1)));
        }
        if (today.SaleType == SaleType.None && sales.Count > 0
            && now.DayOfWeek is DayOfWeek.Saturday or DayOfWeek.Sunday)
        {
            var saturday = now.Date.AddDays(now.DayOfWeek == DayOfWeek.Sunday ? -1 : 0);
            Put(record, sales[week % sales.Count], ("SaleItemMask", LargerPack), ("SaleStartDate", saturday),
                ("SaleEndDate", saturday.AddDays(2)));
        }
        return QVObject.Deserialize<LiveOps>(record.ToString(SaveOptions.DisableFormatting));

        XElement OfWeekday(List<XElement> fromMonday)
        {
            // Sunday is 0 in DayOfWeek: Monday becomes 0, Sunday 6. With five entries, Saturday
            // (5) takes the first again.
            var daysSinceMonday = ((int)now.DayOfWeek + 6) % 7;
            return fromMonday[daysSinceMonday % fromMonday.Count];
        }
    }

    private static void Put(XElement record, XElement some, params (string Name, object Value)[] more)
    {
        foreach (var value in some.Attributes()) record.SetAttributeValue(value.Name, value.Value);
        // These come last, and so replace attributes of the same name from the file.
        foreach (var (name, value) in more)
            record.SetAttributeValue(name, value is DateTime date ? date.FormatStringInvariantCulture() : value);
    }
}
