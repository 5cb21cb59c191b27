using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Game;

public static partial class LocalizationStringExtension
{
    /// <summary>How numbers are written in the player's language.</summary>
    [PerSession(From = nameof(English))] public static partial CultureInfo NumberCulture { get; set; }

    /// <summary>The text in the player's language; itself when there is no translation.</summary>
    public static string Translate(this string key) => Label.Translator(key);

    private static CultureInfo English() => CultureInfo.GetCultureInfo("en-US");
}
