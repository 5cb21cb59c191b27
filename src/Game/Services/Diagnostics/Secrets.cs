using System.Text.RegularExpressions;

namespace Quorvane.Game;

/// <summary>Hides credentials in texts that are logged, reported or kept.</summary>
public static partial class Secrets
{
    private const string Names =
        "accessToken|access_token|refreshToken|refresh_token|password|deviceKey|advertisingKey|token|ticket|platformToken|facebookToken|firebaseToken|email|code|x-shared-secret";

    public static string Mask(string text) =>
        InQuotes().Replace(InQuery().Replace(InFolder().Replace(text, "$1***"), "$1***"), "$1***$3");

    /// <summary>name=value in an address or a form.</summary>
    [GeneratedRegex($"((?:^|[?&\\s])(?:{Names})=)[^&\\s\"'<]+",
        RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex InQuery();

    /// <summary>The word that opens a friend's server or the game's own, the first folder of its address.</summary>
    [GeneratedRegex("((?:http|ws)s?://[^/\\s]+/)[0-9A-F]{16}(?![0-9A-Za-z])",
        RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex InFolder();

    /// <summary>name="value" of XML and "name":"value" of JSON.</summary>
    [GeneratedRegex($"(\"?\\b(?:{Names})\"?\\s*[=:]\\s*([\"']))(?:(?!\\2)[^\\\\]|\\\\.)*(\\2)",
        RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex InQuotes();
}
