using System.Text.RegularExpressions;
using System.Xml.Linq;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

public sealed partial class TranslationTests
{
    [GeneratedRegex(@"\{\d+[^}]*\}|</?\w+[^>]*>|~")]
    private static partial Regex Placeholder { get; }

    private const string End = "</Translations>";

    private static bool Fills => Environment.GetEnvironmentVariable("FILL") == "1";

    /// <summary>The languages that players can choose; English is the keys themselves.</summary>
    public static TheoryData<string> Offered =>
        [.. Languages.All.Values.Where(static language => language.Name.Length > 0 && language.FileKey != "en")
            .Select(static language => language.FileKey).Distinct()];

    private static string TranslationsFolder => Path.Combine(AppFiles.Folder("content"), "world", "translations");

    /// <summary>
    /// Some texts are put together where no search of the code finds them, and most languages have them all the same.
    /// </summary>
    private static readonly Lazy<List<(string Text, string From)>> Usual = new(static () =>
    {
        var files = Directory.GetFiles(TranslationsFolder, "*.xml");
        return [.. files.SelectMany(static file => Read(file).Select(static t => t.SentenceKey).Distinct())
            .GroupBy(static key => key).Where(has => has.Count() > files.Length / 2)
            .Select(static has => (has.Key, "most languages"))];
    });

    /// <summary>Texts that at least one language has.</summary>
    private static readonly Lazy<HashSet<string>> Known = new(static () =>
        [.. Directory.GetFiles(TranslationsFolder, "*.xml").SelectMany(Read).Select(static t => t.SentenceKey)]);

    /// <summary>New texts are reported once, and not for each language.</summary>
    [Fact]
    public void Every_new_text_has_translations() =>
        ReportMissing(ShownTexts.All.Where(static shown => !Has(Known.Value, shown.Text)), "any language");

    [Theory]
    [MemberData(nameof(Offered))]
    public void Every_shown_text_has_a_translation_with_the_same_placeholders(string language)
    {
        var file = Path.Combine(TranslationsFolder, language + ".xml");
        // A new language begins with its first text.
        if (Fills && !File.Exists(file)) File.WriteAllText(file, $"<Translations>\n{End}\n");
        var entries = Read(file).ToLookup(static t => t.SentenceKey);
        var texts = entries.ToDictionary(static t => t.Key, static t => t.Last().TranslatedValue);

        // Only the last one counts, and correcting another one changes nothing.
        var twice = entries.Where(static t => t.Count() > 1).Select(static t => t.Key).ToList();
        Assert.True(twice.Count == 0, $"More than once in {language}.xml:\n" + string.Join("\n", twice));

        var missing = ShownTexts.All.Concat(Usual.Value).DistinctBy(static shown => shown.Text)
            .Where(shown => !Has(texts.Keys, shown.Text)).ToLookup(static shown => shown.Text.Contains(SourceText.Gap));
        if (Fills)
            File.WriteAllText(file, File.ReadAllText(file).Replace(End, string.Concat(missing[false].Select(static m =>
                $"  {Line(m.Text, LocalizationManager.InEnglish(m.Text))}\n")) + End, StringComparison.Ordinal));
        ReportMissing(missing.SelectMany(static some => some).Where(static shown => Has(Known.Value, shown.Text)),
            language + ".xml");

        var different = texts.Where(static t => t.Value.Length == 0
                || !Placeholders(t.Key).SequenceEqual(Placeholders(t.Value)))
            .Select(static t => $"{t.Key} → {t.Value}").ToList();
        Assert.True(different.Count == 0, "Empty, or with other placeholders:\n" + string.Join("\n", different));
    }

    /// <summary>Chats keep what the game has said in these words, and each reader's game translates them.</summary>
    [Fact]
    public void Messages_that_chats_keep_can_be_translated() => Assert.Empty(((string[])
    [
        "{0} would like to join", "{0} has joined the fleet", "{0} has left the fleet", "{0} has been approved",
        "{0} has been rejected", "{0} has been kicked", "{0} has been promoted to {1}", "{0} has been demoted to {1}",
        "{0} has lent {1}", "{0} has built a starbase: {1}", "{0} has changed the fleet's settings", "{0} raids {1}.",
        "{0} invades {1}.", "{0} has won the battle of {1}.", "{0} has held out.", "We are friends now.",
        "{0} against {1}", "{0} from {1}", "WON", "LOST", "DRAW", "RETREATED",
    ]).Except(Known.Value));

    /// <summary>A correction whose text has changed would never be seen.</summary>
    [Fact]
    public void Each_correction_of_the_English_belongs_to_a_text_and_keeps_its_placeholders()
    {
        var corrected = Read(Path.Combine(AppFiles.Folder("content"), "builtin", "english.xml"));
        Assert.Equal([], corrected.GroupBy(static t => t.SentenceKey).Where(static t => t.Count() > 1)
            .Select(static t => t.Key));
        var texts = ShownTexts.All.Select(static shown => shown.Text).Concat(Enum.GetNames<Key>())
            // Those without words, too.
            .Concat(SourceText.All.Concat(SourceText.Server).Select(static text => text.Value))
            .Concat(Languages.All.Values.Select(static language => language.Name)).ToHashSet();
        Assert.Equal([], corrected.Select(static t => t.SentenceKey).Where(key => !texts.Contains(key)));
        Assert.Equal([], corrected.Where(static t => !Placeholders(t.SentenceKey)
            .SequenceEqual(Placeholders(t.TranslatedValue))).Select(static t => t.SentenceKey));
    }

    private static void ReportMissing(IEnumerable<(string Text, string From)> missing, string where)
    {
        var left = missing.Where(static shown => !Fills || shown.Text.Contains(SourceText.Gap)).ToList();
        Assert.True(left.Count == 0,
            $"Texts without a translation in {where}: {left.Count}. FILL=1 ./test TranslationTests writes them into all files, in English, except for those with a gap (…):\n"
                + string.Join("\n",
                    left.Select(static m => Line(m.Text.Replace(SourceText.Gap, '…'), "") + " from " + m.From)));
    }

    /// <summary>A text with a gap is put together with a name; one translation shows how.</summary>
    private static bool Has(ICollection<string> keys, string text) => keys.Contains(text)
        || text.Contains(SourceText.Gap) && keys.Any(key => Regex.IsMatch(key,
            $"^{Regex.Escape(text).Replace(SourceText.Gap.ToString(), ".+", StringComparison.Ordinal)}$"));

    private static XElement Line(string key, string value) =>
        new("Translation", new XAttribute("SentenceKey", key), new XAttribute("TranslatedValue", value));

    /// <summary>After a plain space the mark may begin the next line.</summary>
    [Fact]
    public void French_punctuation_stays_with_its_word() =>
        Assert.DoesNotContain(Read(Path.Combine(TranslationsFolder, "fr.xml")).Select(static t => t.TranslatedValue),
            static text => ((string[])[" !", " ?", " :", " ;", " %"]).Any(text.Contains));

    [Fact]
    public void Nothing_is_shown_in_English_to_everybody()
    {
        var left = SourceText.All.Concat(SourceText.Server)
            .Where(static text => ShownTexts.HasWords(text.Value) && text.IsLeftInEnglish)
            .Select(static text => $"{text.From}: {text.Value.Replace(SourceText.Gap, '…')}").ToList();
        Assert.True(left.Count == 0, "Without .Translate():\n" + string.Join("\n", left));
    }

    /// <summary>The first colon of a story's line comes after its speaker.</summary>
    [Theory]
    [MemberData(nameof(Offered))]
    public void Stories_name_their_speakers_in_every_language(string language)
    {
        var texts = Read(Path.Combine(TranslationsFolder, language + ".xml")).ToDictionary(static t => t.SentenceKey,
            static t => t.TranslatedValue);
        var lines = XElement.Load(Path.Combine(AppFiles.Folder("content"), "world", "tables", "MissionDesigns.xml"))
            .Descendants().Attributes().Where(static a => a.Name == "StartDescription" || a.Name == "EndDescription")
            .Select(static a => WorldTexts.KeyOf(a.Value)).ToList();
        Assert.Contains(lines, HasSpeaker);
        Assert.Empty(lines.Where(line => HasSpeaker(line) != HasSpeaker(Translated(line))).Select(Translated));

        // Missing ones are reported above.
        string Translated(string line) => texts.GetValueOrDefault(line, line);
        static bool HasSpeaker(string line) => MissionManager.SeparateSpeaker(line).Length > 1;
    }

    [Fact]
    public void A_text_that_would_break_its_screen_stays_in_English()
    {
        (string Key, string Value, bool IsShown)[] cases =
        [
            ("{0} more wins", "Noch {0} Siege", true), ("{0} more wins", "Noch {0 Siege", false),
            ("{0} more wins", "Noch {1} Siege", false), ("{0} more wins", "Noch viele Siege", true),
            ("Victory", "{Sieg", false), ("Type {name", "Schreib {name", true),
        ];
        foreach (var (key, value, isShown) in cases)
        {
            var texts = QVTranslation.ToTexts([new() { SentenceKey = key, TranslatedValue = value }]);
            Assert.Equal(isShown ? value : null, texts.GetValueOrDefault(key));
        }
    }

    private static List<QVTranslation> Read(string file) =>
        QVObject.DeserializeList<QVTranslation>(File.ReadAllText(file));

    private static IEnumerable<string> Placeholders(string text) =>
        Placeholder.Matches(text).Select(static m => m.Value).Order(StringComparer.Ordinal);
}
