/*
 * Pins how SharedManager writes durations, dates, ages and battle times, and how it reads the
 * clock. The constructor replaces the static label translator, so that unit symbols are single
 * letters and the expected texts do not depend on a language. Most tests are tables whose rows sit
 * on the edges where a unit changes or a remainder is dropped. The units are not the same
 * throughout: a year is 364 days in durations but 365 in the age of a chat line.
 */
using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Game.Tests;

public sealed class TimeTextTests : IDisposable
{
    private const int Day = 86400;
    private readonly TestGame game = new();

    /// <summary>
    /// A key ending in "sSymbol" gives its first character, and other keys come back unchanged. The
    /// translator is static, so each test's instance sets it again before its assertions.
    /// </summary>
    public TimeTextTests() =>
        Label.Translator = key => key.EndsWith("sSymbol", StringComparison.Ordinal) ? key[..1] : key;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Negative values count as 0. A year is 52 weeks, so 400 days are 364 + 35 + 1, or 1y 5w 1d.
    /// Words skip units that are zero, while the clock form keeps them as 00 and has at least three
    /// fields. The single form adds a plus from one minute on, even to an exact 3600, but rounds up
    /// without one past the half: 1h 30m is 1h+ and 1h 31m is 2h.
    /// </summary>
    [Theory]
    [InlineData(-5, "0s", "00:00:00", "0s")]
    [InlineData(0, "0s", "00:00:00", "0s")]
    [InlineData(59, "59s", "00:00:59", "59s")]
    [InlineData(60, "1m", "00:01:00", "1m+")]
    [InlineData(61, "1m 1s", "00:01:01", "1m+")]
    [InlineData(3600, "1h", "01:00:00", "1h+")]
    [InlineData(3661, "1h 1m", "01:01:01", "1h+")]
    [InlineData(5401, "1h 30m", "01:30:01", "1h+")]
    [InlineData(5460, "1h 31m", "01:31:00", "2h")]
    [InlineData(90061, "1d 1h", "01:01:01:01", "1d+")]
    [InlineData(7 * Day + 3 * 3600, "1w 3h", "01:00:03:00:00", "1w+")]
    [InlineData(400 * Day, "1y 5w 1d", "01:05:01:00:00:00", "1y+")]
    [InlineData(364 * Day + 60, "1y 1m", "01:00:00:01:00", "1y+")]
    [InlineData(int.MaxValue, "68y 14w 5d", "68:14:05:03:14:07", "68y+")]
    public void Durations_are_written_in_three_forms(int seconds, string words, string clock, string single)
    {
        Assert.Equal(words, SharedManager.ConvertTimeToString(seconds, TimeFormat.Suffix, true));
        Assert.Equal(clock, SharedManager.ConvertTimeToString(seconds, TimeFormat.NoSuffix, true));
        Assert.Equal(single, SharedManager.ConvertTimeToString(seconds, TimeFormat.Single, true));
    }

    /// <summary>
    /// The fraction is dropped, not rounded: 59.5 gives 59s. From one minute on the seconds vanish,
    /// so 90.5 is just 1m.
    /// </summary>
    [Theory]
    [InlineData(59.5, "59s")]
    [InlineData(90.5, "1m")]
    [InlineData(3690.5, "1h 1m")]
    public void Seconds_are_shown_only_in_the_last_minute(double left, string words) =>
        Assert.Equal(words, SharedManager.ConvertTimeUntil(SharedManager.CurrentTime().AddSeconds(left)));

    /// <summary>In the language's own order of day and month, but never in another calendar.</summary>
    [Theory]
    [InlineData("en", "23\u00A0Feb\u00A02026")]
    [InlineData("de", "23.02.2026")]
    [InlineData("th", "23/2/2026")]
    public void Dates_follow_the_language(string language, string date)
    {
        // The language must be set before Duration is read. Thai is the telling case: its Buddhist
        // calendar would write 2026 as 2569.
        LocalizationManager.Instance.ChangeLanguage(language);
        Assert.Equal($"{date} - {date}",
            new SeasonDesign { FromDate = new DateTime(2026, 2, 23), EndDate = new DateTime(2026, 2, 23) }.Duration);
    }

    /// <summary>Without seconds, at least a minute is shown, even after full hours.</summary>
    [Theory]
    [InlineData(30, TimeFormat.Suffix, "1m")]
    [InlineData(7200, TimeFormat.Suffix, "2h 1m")]
    [InlineData(59, TimeFormat.Single, "1m+")]
    public void Durations_can_be_written_without_seconds(int seconds, TimeFormat format, string expected) =>
        Assert.Equal(expected, SharedManager.ConvertTimeToString(seconds, format, false));

    /// <summary>
    /// Days and longer units begin a minute late: 86459 seconds are still 24h, and 86460 are 1d.
    /// With the cap, one second more than 1209659 turns 2w into &gt;2w.
    /// </summary>
    [Theory]
    [InlineData(59, false, "<1m")]
    [InlineData(60, false, "1m")]
    [InlineData(3600, false, "1h")]
    [InlineData(86459, false, "24h")]
    [InlineData(86460, false, "1d")]
    [InlineData(604860, false, "1w")]
    [InlineData(1209660, false, "2w")]
    [InlineData(1209659, true, "2w")]
    [InlineData(1209660, true, ">2w")]
    [InlineData(31536060, false, "1y")]
    public void A_chat_line_shows_its_age_in_one_unit(int seconds, bool twoWeekCap, string expected) =>
        Assert.Equal(expected, SharedManager.ConvertTimeToChatDateString(seconds, twoWeekCap));

    /// <summary>
    /// Weeks are whole ones: 20 days hold two full weeks.
    /// </summary>
    [Theory]
    [InlineData(6, ">6d")]
    [InlineData(20, ">2w")]
    public void Inactivity_is_shown_in_days_or_weeks(int days, string expected) =>
        Assert.Equal(expected, SharedManager.ConvertTimeToInactivityDateString(days));

    /// <summary>
    /// Forty frames make a second, so 2420 frames are 60.5 seconds. Zero seconds are left out after
    /// a minute, but a time of 0 still gives 0s.
    /// </summary>
    [Theory]
    [InlineData(0, "0s")]
    [InlineData(100, "2.5s")]
    [InlineData(2400, "1m")]
    [InlineData(2420, "1m 0.5s")]
    public void Battle_times_are_shown_in_minutes_and_seconds(int frames, string expected) =>
        Assert.Equal(expected, SharedManager.ConvertFramesToTimeString(frames));

    [Fact]
    public void The_servers_clock_counts()
    {
        Assert.Equal(game.Clock.DeviceUtc, SharedManager.CurrentTime(false));
        // The offset is added to the device's time, so a negative one puts the server behind.
        game.Clock.ServerOffset = TimeSpan.FromMinutes(-7);
        Assert.Equal(game.Clock.DeviceUtc.AddMinutes(-7), SharedManager.CurrentTime(true));
    }
}
