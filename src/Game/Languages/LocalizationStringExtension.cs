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

    /// <summary>The sentence in the player's language, with the values in place of "{0}" and "{1}".</summary>
    public static string Filled(this string sentence, params ReadOnlySpan<object?> values) =>
        string.Format(NumberCulture, Label.Translator(sentence), values);

    /// <summary>"Level: 5", with the colon as the player's language sets it.</summary>
    public static string WithValue(this string title, object? value) => "{0}: {1}".Filled(title, value);

    /// <summary>"Level: 5", with the title and its colon in a colour.</summary>
    public static string WithValue(this string title, string titleColor, object? value) =>
        $"<color={titleColor}>{title.WithValue("</color>" + value)}";

    /// <summary>"Level:", for a value with a place of its own.</summary>
    public static string WithColon(this string title) => title.WithValue("").TrimEnd();

    /// <summary>Whether it contains what was typed, which needs no accents: "municion" finds "munición".</summary>
    public static bool Holds(this string text, string typed) => text.Find(typed, out _) >= 0;

    /// <summary>Where it contains what was typed, and how much of it that is; -1 for nowhere.</summary>
    public static int Find(this string text, string typed, out int length) =>
        CultureInfo.InvariantCulture.CompareInfo.IndexOf(text, typed,
            CompareOptions.IgnoreCase | CompareOptions.IgnoreNonSpace, out length);

    /// <summary>In capitals of the player's language: a Turkish i keeps its dot.</summary>
    public static string Capitals(this string text) => text.ToUpper(NumberCulture);

    /// <summary>With a capital first letter, for a label that begins with a word such as a month.</summary>
    public static string CapitalizeFirst(this string text) =>
        text.Length == 0 ? text : char.ToUpper(text[0], NumberCulture) + text[1..];

    /// <summary>A day as the player's language writes it.</summary>
    public static string ToDateText(this DateTime date) => date.ToDateTextIn(DateCulture);

    /// <summary>A day as a language other than the player's writes it.</summary>
    internal static string ToDateTextIn(this DateTime date, CultureInfo language) =>
        date.ToString(WeekDay().Replace(language.DateTimeFormat.LongDatePattern, ""), language);

    /// <summary>"December 2026", or with the day before it. Chinese, Japanese and Korean begin with the year.</summary>
    public static string ToMonthText(this DateTime date, bool withDay = false)
    {
        var language = NumberCulture.TwoLetterISOLanguageName;
        // In many languages a month has another form after a day. A system without cultures doesn't know it.
        if (withDay && language != "en" && language != CultureInfo.InvariantCulture.TwoLetterISOLanguageName)
            return date.ToDateText();
        if (language is "zh" or "ja" or "ko")
            return date.ToString(DateCulture.DateTimeFormat.YearMonthPattern, DateCulture);
        var month = $"{date.ToString("MMMM", CultureInfo.InvariantCulture).Translate()} {date.ToString("yyyy", CultureInfo.InvariantCulture)}";
        return withDay ? string.Create(CultureInfo.InvariantCulture, $"{date.Day} {month}") : month;
    }

    /// <summary>A short date, as the player's language writes it, but without the era that some add.</summary>
    public static string ToShortDateText(this DateTime date) =>
        date.ToString(DateCulture.DateTimeFormat.ShortDatePattern.Replace(" g", "", StringComparison.Ordinal),
            DateCulture);

    /// <summary>
    /// The language's dates, by the calendar that the game counts by, even where the language has another one.
    /// </summary>
    private static CultureInfo DateCulture
    {
        get
        {
            var culture = (CultureInfo)NumberCulture.Clone();
            if (culture.DateTimeFormat.Calendar is not GregorianCalendar)
                culture.DateTimeFormat.Calendar = culture.OptionalCalendars.OfType<GregorianCalendar>().FirstOrDefault()
                    ?? culture.DateTimeFormat.Calendar;
            // A system without cultures writes all dates the American way, and elsewhere 3/4 is the 3rd of April.
            if (culture.TwoLetterISOLanguageName == CultureInfo.InvariantCulture.TwoLetterISOLanguageName)
                culture.DateTimeFormat.ShortDatePattern = "yyyy-MM-dd";
            // The game's English puts the day first. In figures alone, Americans would take it for the month.
            else if (culture.TwoLetterISOLanguageName == "en")
            {
                culture.DateTimeFormat.ShortDatePattern = "d\u00A0MMM\u00A0yyyy";
                culture.DateTimeFormat.LongDatePattern = "d MMMM yyyy";
            }
            return culture;
        }
    }

    [GeneratedRegex(@"[\s,،]*dddd(ที่)?[\s,،]*")]
    private static partial Regex WeekDay();

    private static CultureInfo English() => CultureInfo.GetCultureInfo("en-US");
}
