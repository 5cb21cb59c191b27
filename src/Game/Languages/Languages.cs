using System.Globalization;

namespace Quorvane.Game;

/// <summary>The languages: how the server, the translation files and number formats name them.</summary>
internal static class Languages
{
    /// <param name="Name">In English; empty for one that players can't choose.</param>
    /// <param name="FileKey">The name of the file with its texts.</param>
    /// <param name="Culture">Has its numbers and dates; empty for the English ones.</param>
    public sealed record Language(string ServerKey, string Name, string EngineKey, string FileKey, string Culture);

    public static readonly IReadOnlyDictionary<string, Language> All = new Language[]
    {
        new("af", "Afrikaans", "af", "af", "af-ZA"),
        new("ar", "Arabic", "ar", "ar", "ar-SA"),
        new("eu", "", "eu", "eu", "eu-ES"),
        new("be", "", "be", "be", "be-BY"),
        new("bg", "", "bg", "bg", "bg-BG"),
        new("ca", "", "ca", "ca", "ca-ES"),
        new("zh-Hans", "Chinese(Simp.)", "zh-CHS", "zh-CN", "zh-CN"),
        new("zh-Hant", "Chinese(Trad.)", "zh-CHT", "zh-TW", "zh-TW"),
        new("zh-China", "Chinese(Simp.)", "zh-CN", "zh-CN", ""),
        new("cs", "Czech", "cs", "cs", "cs-CZ"),
        new("da", "", "da", "da", "da-DK"),
        new("nl", "Dutch", "nl", "nl", "nl-NL"),
        new("en", "English", "en", "en", "en-US"),
        new("et", "", "et", "et", "et-EE"),
        new("fo", "", "fo", "fo", "fo-FO"),
        new("fi", "", "fi", "fi", "fi-FI"),
        new("fr", "French", "fr", "fr", "fr-FR"),
        new("de", "German", "de", "de", "de-DE"),
        new("el", "", "el", "el", "el-GR"),
        new("he", "", "he", "he", "he-IL"),
        new("hu", "", "hu", "hu", "hu-HU"),
        new("is", "", "is", "is", "is-IS"),
        new("id", "Indonesian", "id", "id", "id-ID"),
        new("it", "Italian", "it", "it", "it-IT"),
        new("ja", "Japanese", "ja", "ja", "ja-JP"),
        new("ko", "Korean", "ko", "ko", "ko-KR"),
        new("lv", "", "lv", "lv", "lv-LV"),
        new("lt", "", "lt", "lt", "lt-LT"),
        new("no", "", "no", "no", "nn-NO"),
        new("pl", "Polish", "pl", "pl", "pl-PL"),
        new("pt", "Portuguese", "pt", "pt-PT", "pt-BR"),
        new("pt-PT", "", "pt", "pt-PT", "pt-PT"),
        new("ro", "", "ro", "ro", "ro-RO"),
        new("ru", "Russian", "ru", "ru", "ru-RU"),
        new("sr", "", "sr", "sr", "sr-Cyrl-CS"),
        new("sk", "", "sk", "sk", "sk-SK"),
        new("sl", "", "sl", "sl", "sl-SI"),
        new("es", "Spanish", "es", "es-ES", "es-ES"),
        new("es-ES", "", "es", "es-ES", "es-ES"),
        new("sv-SE", "", "sv", "sv-SE", "sv-SE"),
        new("th", "Thai", "th", "th", "th-TH"),
        new("tr", "Turkish", "tr", "tr", "tr-TR"),
        new("uk", "", "uk", "uk", "uk-UA"),
        new("vi", "Vietnamese", "vi", "vi", "vi-VN"),
        new("sv", "Swedish", "sv", "sv-SE", "sv-SE"),
    }.ToDictionary(static l => l.ServerKey);

    /// <summary>
    /// The device's country, such as "CN". Taken from the installed culture: the game's own has none.
    /// </summary>
    public static string DeviceRegion =>
        CultureInfo.InstalledUICulture.Name.Split('-') is [_, .., { Length: 2 } region] ? region : "";

    /// <summary>What <see cref="OfDevice"/> calls the device's language.</summary>
    public static string DeviceLanguage
    {
        get
        {
            var key = KeyOf(CultureInfo.InstalledUICulture.Name);
            return OfDevice.FirstOrDefault(language => language.Value == key && language.Key.Length > 0).Key
                ?? "English";
        }
    }

    /// <summary>
    /// The server's key of a language that a system or a browser names: "zh-Hant" for "zh-TW". If the script is given,
    /// the country doesn't matter.
    /// </summary>
    public static string KeyOf(string name)
    {
        var parts = name.Split('-');
        return parts[0] switch
        {
            "zh" when parts.Contains("Hans") => "zh-Hans",
            "zh" => parts.Any(static part => part is "Hant" or "TW" or "HK" or "MO") ? "zh-Hant" : "zh-Hans",
            "nb" or "nn" => "no",
            var code => code,
        };
    }

    /// <summary>The engine keys that the game has texts for.</summary>
    public static readonly IReadOnlySet<string> Supported = new HashSet<string>
    {
        "", "af", "ar", "cs", "zh-CHS", "zh-CHT", "zh-China", "nl", "en", "fr", "de", "id", "it", "ja", "ko", "pt",
        "pl", "ru", "es", "sv", "th", "tr", "vi",
    };

    /// <summary>The server's key of what a device calls its language.</summary>
    public static readonly IReadOnlyDictionary<string, string> OfDevice = new Dictionary<string, string>
    {
        [""] = "en", ["Icelandic"] = "is", ["Afrikaans"] = "af", ["Indonesian"] = "id", ["Arabic"] = "ar",
        ["Italian"] = "it", ["Basque"] = "eu",
        ["Japanese"] = "ja", ["Belarusian"] = "be", ["Korean"] = "ko", ["Bulgarian"] = "bg", ["Latvian"] = "lv",
        ["Catalan"] = "ca",
        ["Lithuanian"] = "lt", ["Chinese"] = "zh-Hans", ["Norwegian"] = "no", ["ChineseSimplified"] = "zh-Hans",
        ["Polish"] = "pl",
        ["ChineseTraditional"] = "zh-Hant", ["Portuguese"] = "pt", ["Czech"] = "cs", ["Romanian"] = "ro",
        ["Danish"] = "da", ["Russian"] = "ru",
        ["Dutch"] = "nl", ["SerboCroatian"] = "sr", ["English"] = "en", ["Slovak"] = "sk", ["Estonian"] = "et",
        ["Slovenian"] = "sl",
        ["Faroese"] = "fo", ["Spanish"] = "es", ["Finnish"] = "fi", ["Swedish"] = "sv", ["French"] = "fr",
        ["Thai"] = "th", ["German"] = "de",
        ["Turkish"] = "tr", ["Greek"] = "el", ["Ukrainian"] = "uk", ["Hebrew"] = "he", ["Vietnamese"] = "vi",
        ["Hungarian"] = "hu", ["Unknown"] = "en",
    };
}
