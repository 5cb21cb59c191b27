using Quorvane.Kit;
using static Quorvane.Game.DateTimeHelper;

namespace Quorvane.Game.Tests;

public sealed class HelperTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(90061, "1d", DateStyles.UseAcronyms, DateStyles.ShowZeroSecond)]
    [InlineData(90061, "1d 1h 1m", DateStyles.FullDate, DateStyles.UseAcronyms)]
    [InlineData(90061, "1d 1h 1m 1s", DateStyles.FullDate, DateStyles.UseAcronyms, DateStyles.AlwaysShowSecond)]
    [InlineData(61, "1 Minute 1 Second", DateStyles.FullDate)]
    [InlineData(7200, "2 Hours")]
    [InlineData(0, "0s", DateStyles.UseAcronyms)]
    [InlineData(-5, "0s", DateStyles.UseAcronyms)]
    public void Durations_are_readable(int seconds, string text, params DateStyles[] styles) =>
        Assert.Equal(text, ((double)seconds).ToReadableDateString(styles));

    [Theory]
    [InlineData(-1, "<1m")]
    [InlineData(59, "<1m")]
    [InlineData(3599, "59m")]
    [InlineData(86459, "24h")]
    [InlineData(86460, "1d")]
    [InlineData(604860, "1w")]
    [InlineData(1209660, ">2w")]
    public void Short_durations_have_one_unit(int seconds, string text) =>
        Assert.Equal(text, seconds.ToClampedDateTimeString());

    [Fact]
    public void Dates_become_texts_and_back()
    {
        var date = new DateTime(2024, 3, 5, 14, 7, 9, 123, DateTimeKind.Utc);
        Assert.Equal("2024-03-05T14:07:09.123Z", date.ToUtcString());
        Assert.Equal(date, date.ToUtcString().ToUtcDateTime());
        Assert.Equal(("20240305T140709Z", "2024-03-05", "2024-01"),
            (date.ToUtcTimestampString(), date.ToUtcDayId(), date.ToUtcMonthId(-2)));
        Assert.Equal(date.AddMilliseconds(-123), date.ToEpoch().ToUtcDateTime());
        Assert.Equal((0, 1), (Epoch20MinutesIndex(1139), Epoch20MinutesIndex(1140)));
    }

    [Theory]
    [InlineData(47, true, 45, 0)]
    [InlineData(59, false, 45, 0)]
    public void Events_run_in_slots_of_the_hour(int minute, bool runs, int last, int next)
    {
        Assert.Equal(runs, new DateTime(2024, 3, 5, 10, minute, 30, DateTimeKind.Utc).NextTimeSlot(15, 300,
            out var lastStart, out var nextStart));
        Assert.Equal((last, 0, next), (lastStart.Minute, lastStart.Second, nextStart.Minute));
    }

    [Fact]
    public void Daily_data_is_fetched_once_a_day()
    {
        game.Clock.SetDate(new DateTime(2026, 3, 5, 23, 0, 0));
        Assert.False(RefreshDateHelper.ShouldRefresh("a", 0, 0, () => false));
        Assert.False(RefreshDateHelper.IsExists("a"));
        Assert.True(RefreshDateHelper.ShouldRefresh("a", 0, 0));
        Assert.Equal(new DateTime(2026, 3, 6), RefreshDateHelper.GetRefresh("a"));
        Assert.False(RefreshDateHelper.ShouldRefresh("a", 0, 0,
            () => throw new InvalidOperationException("Not asked.")));
        // A device whose clock is ahead would fetch the old day once more.
        game.Clock.ServerOffset = TimeSpan.FromSeconds(-90);
        game.Clock.Pass(3601);
        Assert.False(RefreshDateHelper.ShouldRefresh("a", 0, 0));
        game.Clock.Pass(90);
        Assert.True(RefreshDateHelper.ShouldRefresh("a", 0, 0));
    }

    [Fact]
    public void Tables_are_asked_for_by_version()
    {
        Assert.Equal(
            "?LanguageKey=de&ListItemDesignVersion=0&ListAllPromotionDesignVersion=0&ListAllTaskDesignVersion=0",
            new ListAllDynamicDesignsApi { LanguageKey = "de" }.ToQueryString());
        Assert.StartsWith("?LanguageKey=a%26b&", new ListAllDynamicDesignsApi { LanguageKey = "a&b" }.ToQueryString());
        foreach (DesignVersionsApi query in new DesignVersionsApi[]
        {
            new ListAllDesignsApi { ListSkinSetVersion = 5 }, new ListAllStaticDesignsApi { ListSkinSetVersion = 5 }
        })
        {
            Assert.Equal(5, query.GetVersionTotal());
            Assert.Contains("&ListSkinVersion=0&ListSkinSetVersion=5&List", query.ToQueryString());
        }
    }

    [Theory]
    [InlineData("Pack_2500Vorazir", 4, 2000, 0, "$0.00")]
    [InlineData("sale00", 4096, 20, 1, "$0.20")]
    [InlineData("14000vorazir", 16, 10000, 100, "$99.99")]
    [InlineData("MonthlyMembership", 0, 0, 0, "$3.99")]
    [InlineData("sale7", 0, 0, 0, "$0.00")]
    public void Products_have_their_prices(string id, int bit, int vorazir, int dollars, string price) =>
        Assert.Equal((bit, vorazir, dollars, price),
            (PurchaseMaskHelper.ConvertProductIdToInt(id), PurchaseMaskHelper.GetVorazirValueForProductId(id),
                PurchaseMaskHelper.GetRoundedCostForProductId(id), PurchaseMaskHelper.GetCostStringForProductId(id)));

    [Theory]
    [InlineData(0, 0, true)]
    [InlineData(2, 1, false)]
    [InlineData(3, 6250, true)]
    [InlineData(3, 6251, false)]
    [InlineData(14, 5000001, false)]
    [InlineData(15, 99999999, true)]
    public void The_ship_level_limits_what_can_be_put_on_the_market(int level, int value, bool passes) =>
        Assert.Equal(passes, MarketHelper.PassMineralGasListingCheck(level, value));

    [Theory]
    [InlineData("a@b.c", true)]
    [InlineData("a@bücher.example", true)]
    [InlineData("a b@c.d", false)]
    [InlineData("a\u009b2J@c.d", false)]
    [InlineData("a@b@c.d", false)]
    [InlineData("@c.d", false)]
    [InlineData("a@", false)]
    [InlineData("a@b.", false)]
    [InlineData("a@b", false)]
    [InlineData("a@b..c", false)]
    [InlineData(" ", false)]
    [InlineData(null, false)]
    public void Addresses_are_checked(string? email, bool valid) =>
        Assert.Equal(valid, SesEmailHelper.IsValidEmail(email));
}
