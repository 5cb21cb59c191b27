using System.Globalization;
using System.Text.RegularExpressions;
using Quorvane.Engine;

namespace Quorvane.Game;

public static partial class LocalizationStringExtension
{
    /// <summary>How numbers are written in the player's language.</summary>
    [PerSession(From = nameof(English))] public static partial CultureInfo NumberCulture { get; set; }

    /// <summary>The text in the player's language; itself when there is no translation.</summary>
    public static string Translate(this string key) => Label.Translator(key);

    /// <summary>"Level: 5", with the colon as the player's language sets it.</summary>
    public static string WithValue(this string title, object? value) => string.Format(CultureInfo.InvariantCulture, "{0}: {1}".Translate(), title, value);

    /// <summary>In capitals of the player's language: a Turkish i keeps its dot.</summary>
    public static string Capitals(this string text) => text.ToUpper(NumberCulture);

    /// <summary>A day as the player's language writes it.</summary>
    public static string ToDateText(this DateTime date) => date.ToString(WeekDay().Replace(DateCulture.DateTimeFormat.LongDatePattern, ""), DateCulture);

    /// <summary>The same in figures, without the era that some add.</summary>
    public static string ToShortDateText(this DateTime date) => date.ToString(DateCulture.DateTimeFormat.ShortDatePattern.Replace(" g", "", StringComparison.Ordinal), DateCulture);

    /// <summary>With the calendar that the game counts by, also where the language has another one.</summary>
    private static CultureInfo DateCulture
    {
        get
        {
            var culture = (CultureInfo)NumberCulture.Clone();
            if (culture.DateTimeFormat.Calendar is not GregorianCalendar) culture.DateTimeFormat.Calendar = culture.OptionalCalendars.OfType<GregorianCalendar>().FirstOrDefault() ?? culture.DateTimeFormat.Calendar;
            return culture;
        }
    }

    [GeneratedRegex(@"[\s,،]*dddd[\s,،]*")]
    private static partial Regex WeekDay();

    private static CultureInfo English() => CultureInfo.GetCultureInfo("en-US");
}
