namespace Quorvane.Game.Tests;

public sealed class StoreWeekTests
{
    [Theory]
    [InlineData(901, null), InlineData(1999, null)]
    [InlineData(999, 2), InlineData(1000, 4)]
    public void A_refused_order_says_when_the_weeks_limit_allows_it_again(int cents, int? inDays)
    {
        var now = new DateTime(2026, 3, 4, 12, 0, 0, DateTimeKind.Utc);
        var orders = StoreWeek.With(StoreWeek.With("", 98, now.AddDays(-5)), 1, now.AddDays(-3));
        Assert.Equal(cents <= 901, StoreWeek.PurchaseObstacle(orders, cents, now) == null);
        if (cents > 901) Assert.Equal(inDays, (StoreWeek.EnoughAgain(orders, cents, now) - now)?.Days);
    }
}
