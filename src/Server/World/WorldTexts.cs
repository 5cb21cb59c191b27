using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// The names and descriptions of the world's tables, and what the server
/// says, in a player's language, from the same files as the client's texts.
/// </summary>
internal sealed partial class WorldTexts(string folder)
{
    private static readonly string[] Shown = ["Name", "Title", "Description", "News", "Text"];

    private readonly ConcurrentDictionary<string, Dictionary<string, string>?> languages = [];

    /// <summary>A digest of all translations: it changes with each of the files.</summary>
    public string Version { get; } = Directory.Exists(Path.Combine(folder, "translations"))
        ? string.Concat(Directory.EnumerateFiles(Path.Combine(folder, "translations")).Order(StringComparer.Ordinal)
                .Select(static file => Convert.ToHexString(SHA256.HashData(File.ReadAllBytes(file)))))
        : "";

    /// <summary>The file of a language key; "en" for an unknown one.</summary>
    public static string FileOf(string languageKey) =>
        LocalizationManager.ConvertServerLanguageKeyToCrowdinLanguageKey(languageKey);

    /// <summary>Whether a player reads this attribute.</summary>
    public static bool IsShown(XAttribute attribute) => attribute.Value.Any(char.IsLetter)
        && Array.Exists(Shown, ending => attribute.Name.LocalName.EndsWith(ending, StringComparison.Ordinal))
        && !attribute.Name.LocalName.Contains("Original", StringComparison.Ordinal);

    /// <summary>
    /// The text without its speaker ("[@crew.cook.portrait]") and the level that names of rooms end
    /// in ("Reactor Lv2", "Reactor:2").
    /// </summary>
    public static string KeyOf(string text) => text[SpeakerLength(text)..LevelAt(text)];

    /// <summary>
    /// Translates the texts in XML. For English, and for languages without texts, the XML stays as it is.
    /// </summary>
    public string Translate(string xml, string languageKey)
    {
        if (languages.GetOrAdd(FileOf(languageKey), Read) is not { } texts) return xml;
        var root = XElement.Parse(xml);
        foreach (var attribute in root.DescendantsAndSelf().Attributes().Where(IsShown))
            attribute.Value = Translated(attribute.Value, texts);
        return root.ToString(SaveOptions.DisableFormatting);
    }

    public string Translated(string sentence, string languageKey) =>
        languages.GetOrAdd(FileOf(languageKey), Read) is { } texts
            ? Translated(sentence, texts)
            : LocalizationManager.InEnglish(sentence);

    private static string Translated(string sentence, Dictionary<string, string> texts) =>
        texts.TryGetValue(KeyOf(sentence), out var text)
            ? sentence[..SpeakerLength(sentence)] + text + sentence[LevelAt(sentence)..]
            : LocalizationManager.InEnglish(sentence);

    private static int SpeakerLength(string text) => Speaker().Match(text).Length;

    [GeneratedRegex(@"^\[[^\]]*\]")] private static partial Regex Speaker();

    private static int LevelAt(string text)
    {
        var end = text.TrimEnd("0123456789".ToCharArray());
        if (end.Length == text.Length) return text.Length;
        if (end.EndsWith(" Lv", StringComparison.Ordinal)) return end.Length - " Lv".Length;
        return end.EndsWith(':') ? end.Length - 1 : text.Length;
    }

    private Dictionary<string, string>? Read(string language)
    {
        var file = Path.Combine(folder, "translations", language + ".xml");
        try
        {
            return ContentFile.Read(file,
                static text => QVTranslation.ToTexts(QVObject.DeserializeList<QVTranslation>(text)), otherwise: null);
        }
        catch (IOException e)
        {
            // A broken translation is left out: players read English until it is fixed.
            Log.Error(e.Message, e);
            return null;
        }
    }
}
