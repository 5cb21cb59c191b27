using System.Globalization;

namespace Quorvane.Game;

/// <summary>What the practice store still gives a player in seven days, calculated from list prices.</summary>
public static class StoreWeek
{
    public const int MaxCents = 1000;

    private static readonly TimeSpan Length = TimeSpan.FromDays(7);

    /// <param name="orders">As "499@2026-03-04T12:00:00|…": what was bought, in cents, and when.</param>
    public static int Left(string orders, DateTime now) =>
        Math.Max(0, MaxCents - RecentOrders(orders, now).Sum(static order => order.Cents));

    public static string? PurchaseObstacle(string orders, int cents, DateTime now) =>
        cents <= Left(orders, now) ? null : "That is all the practice store gives in a week.";

    /// <summary>When enough is left again; null for anything that costs more than a whole week gives.</summary>
    public static DateTime? EnoughAgain(string orders, int cents, DateTime now) =>
        RecentOrders(orders, now).Select(static order => (DateTime?)order.Date + Length).Order()
            .FirstOrDefault(date => cents <= Left(orders, date!.Value));

    /// <summary>Adds a purchase, and drops outdated ones.</summary>
    public static string With(string orders, int cents, DateTime date) =>
        Write(RecentOrders(orders, date).Append((cents, date)));

    /// <summary>The orders, less one that never took place.</summary>
    public static string Without(string orders, int cents, DateTime date)
    {
        var all = Read(orders).ToList();
        var at = all.FindIndex(order => order.Cents == cents && Math.Abs((order.Date - date).TotalSeconds) < 1);
        if (at >= 0) all.RemoveAt(at);
        return Write(all);
    }

    public static int CentsOf(string price) =>
        decimal.TryParse(price.TrimStart('$'), CultureInfo.InvariantCulture, out var dollars)
            ? (int)(dollars * 100)
            : 0;

    public static string Text(int cents) => string.Create(CultureInfo.InvariantCulture, $"${cents / 100m:0.00}");

    private static string Write(IEnumerable<(int Cents, DateTime Date)> orders) => string.Join('|',
        orders.Select(static order => string.Create(CultureInfo.InvariantCulture, $"{order.Cents}@{order.Date:s}")));

    /// <summary>A date far ahead comes from a wrong clock.</summary>
    private static IEnumerable<(int Cents, DateTime Date)> RecentOrders(string orders, DateTime now) =>
        Read(orders).Where(order => (now - order.Date).Duration() < Length);

    private static IEnumerable<(int Cents, DateTime Date)> Read(string orders) =>
        from order in orders.Split('|', StringSplitOptions.RemoveEmptyEntries)
        let parts = order.Split('@')
        where parts.Length == 2
        let date = DateTime.Parse(parts[1], CultureInfo.InvariantCulture,
            DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal)
        select (int.Parse(parts[0], CultureInfo.InvariantCulture), date);
}
