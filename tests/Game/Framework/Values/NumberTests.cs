using System.Globalization;
using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Game.Tests;

public class NumberTests
{
    [Theory]
    [InlineData(2.5, 3)]
    [InlineData(2.49999, 2)]
    [InlineData(2.499995, 3)]
    [InlineData(-1.5, -1)]
    [InlineData(-1.6, -2)]
    [InlineData(-2.5, -2)]
    [InlineData(double.PositiveInfinity, int.MinValue)]
    public void Halves_are_rounded_up(double value, int expected) => Assert.Equal(expected, value.RoundToInt());

    [Theory]
    [InlineData(1.23456, 2, 1.23)]
    [InlineData(1.235, 2, 1.24)]
    [InlineData(0.125, 2, 0.13)]
    [InlineData(-0.125, 2, -0.12)]
    [InlineData(1234, -2, 1200)]
    public void Halves_are_rounded_up_to_some_digits(double value, int digits, double expected) =>
        Assert.Equal(expected, value.RoundToDigits(digits));

    [Theory]
    [InlineData(1.005, 101)]
    [InlineData(0.0049999, 0)]
    [InlineData(0.125, 13)]
    public void A_number_is_converted_to_hundredths(double value, int expected) =>
    Assert.Equal(expected, value.ConvertTo3DigitInt());

    [Fact]
    public void A_float_is_rounded_before_it_is_converted_to_hundredths()
    {
        // 100.5 after rounding to single precision, 100.49999 before.
        Assert.Equal(101, 1.005f.ConvertTo3DigitInt());
        Assert.Equal(100, 1.0049f.ConvertTo3DigitInt());
        Assert.Equal(700, 7.ConvertTo3DigitInt());
    }

    [Theory]
    [InlineData(1234567, true, true, false, "1.24M")]
    [InlineData(1234567, false, true, false, "1.23M")]
    [InlineData(1234567, false, false, false, "1230K")]
    [InlineData(999, true, true, false, "999")]
    [InlineData(0, true, true, false, "0")]
    [InlineData(12345, false, true, false, "12.3K")]
    [InlineData(999999, true, true, false, "1M")]
    [InlineData(-12345, false, true, false, "-12,400")]
    [InlineData(1200000, true, true, true, "1.2M")]
    [InlineData(1230000, true, true, true, "1230000")]
    [InlineData(12340000, true, true, true, "12.3M")]
    [InlineData(5000, true, true, true, "5K")]
    [InlineData(1234, true, true, true, "1230")]
    [InlineData(999, true, true, true, "999")]
    [InlineData(long.MaxValue, false, true, false, "9220000000000M")]
    public void Large_counts_are_shortened(long value, bool roundUp, bool truncateMillions, bool showAll,
        string expected)
    {
        using var game = new TestGame();
        Label.Translator = key => key switch { "millionSymbol" => "M", "thousandSymbol" => "K", _ => key };
        Assert.Equal(expected, value.ToFormattedString(roundUp, truncateMillions, showAll, "g", false));
    }

    [Fact]
    public void Counts_follow_the_players_language()
    {
        using var game = new TestGame();
        LocalizationStringExtension.NumberCulture = CultureInfo.GetCultureInfo("de-DE");
        Assert.Equal("1,2millionSymbol", 1200000.ToFormattedString(true, true, true));
        Assert.Equal("1,2millionSymbol", 1200000.ToFormattedString(true, true, false));
    }

    [Fact]
    public void Capital_letters_follow_the_players_language()
    {
        using var game = new TestGame();
        LocalizationStringExtension.NumberCulture = CultureInfo.GetCultureInfo("tr-TR");
        Assert.Equal("GEMİYİ", "Gemiyi".Capitals());
    }

    /// <summary>Some languages have a calendar of their own, by which no season of the game begins.</summary>
    [Theory]
    [InlineData("de-DE", "28.12.2026"), InlineData("th-TH", "28/12/2026"), InlineData("ar-SA", "28/12/2026")]
    public void Dates_use_the_games_calendar_in_every_language(string language, string expected)
    {
        using var game = new TestGame();
        LocalizationStringExtension.NumberCulture = CultureInfo.GetCultureInfo(language);
        var day = new DateTime(2026, 12, 28);
        Assert.Equal(expected, day.ToShortDateText().Replace("\u200f", "", StringComparison.Ordinal));
        Assert.Contains("2026", day.ToDateText(), StringComparison.Ordinal);
    }
}
