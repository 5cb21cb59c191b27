using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>Every English text that a player can meet, with the place it comes from.</summary>
internal static class ShownTexts
{
    public static IEnumerable<(string Text, string From)> All => Code.Concat(Server).Concat(Templates)
        .Concat(Enumerations).Concat(World).Concat(BankTabs).DistinctBy(static t => t.Item1);

    private static IEnumerable<(string, string)> Code =>
        SourceText.All.Where(static text => text.IsTranslated && HasWords(text.Value))
            .Select(static text => (text.Value, text.From));

    private static IEnumerable<(string, string)> Server =>
        SourceText.OfServer.Where(static text => text.Value.Contains(' ') || text.Call == "Page")
            .Where(static text => HasWords(text.Value)).Select(static text => (text.Value, text.From));

    private static IEnumerable<(string, string)> Templates
    {
        get
        {
            var root = AppFiles.Folder("templates");
            foreach (var file in Directory.EnumerateFiles(root, "*.xml", SearchOption.AllDirectories))
            {
                var name = Path.GetRelativePath(root, file).Replace('\\', '/');
                // Samples and the developers' tools need no words.
                if (name.Contains("/Tools/", StringComparison.Ordinal)
                        || name.Contains("Gallery", StringComparison.Ordinal)
                        || name.Contains("/Lists/", StringComparison.Ordinal)
                        || name.Contains("Sample", StringComparison.Ordinal))
                    continue;
                foreach (var element in XElement.Load(file).DescendantsAndSelf())
                {
                    foreach (var key in element.Attributes().Where(static a => a.Name == "key"
                            || a.Name.LocalName.EndsWith(".key", StringComparison.Ordinal)))
                        yield return (key.Value, name);
                    foreach (var text in element.Nodes().OfType<XText>().Select(static t => t.Value.Trim())
                            .Where(static t => t.Any(char.IsLetter)))
                        yield return (text, name);
                }
            }
        }
    }

    /// <summary>
    /// Prices have words of their own, and only some of them are in lists. Keys without a translation are named as on
    /// the keyboard.
    /// </summary>
    private static IEnumerable<(string, string)> Enumerations =>
        SourceText.Names.Select(static name => name.Split('.'))
            .Where(static name => name[0] is not (nameof(CurrencyType) or nameof(Key)))
            .Select(static name => name[1])
            .Concat(System.Globalization.CultureInfo.InvariantCulture.DateTimeFormat.MonthNames
                .Where(static month => month.Length > 0))
            .Select(static name => (name, "names"));

    private static IEnumerable<(string, string)> World =>
        Directory.EnumerateFiles(Path.Combine(AppFiles.Folder("content"), "world"), "*.xml",
                SearchOption.AllDirectories)
            .Select(static file => file.Replace('\\', '/'))
            .Where(static file => !file.Contains("/translations/", StringComparison.Ordinal)
                && !file.Contains("/sprites/", StringComparison.Ordinal)
                // Captains and their ships have the same names everywhere, including those who apply to fleets.
                && !file.EndsWith("captains.xml", StringComparison.Ordinal))
            .SelectMany(static file => XElement.Load(file).DescendantsAndSelf()
                .Where(static element => element.Name != "Captain").Attributes().Where(WorldTexts.IsShown)
                .Select(a => (WorldTexts.KeyOf(a.Value), Path.GetFileName(file))));

    /// <summary>The settings keep them as one text.</summary>
    private static IEnumerable<(string, string)> BankTabs =>
        JsonNode.Parse(XElement.Load(Path.Combine(AppFiles.Folder("content"), "world", "settings.xml"))
            .DescendantsAndSelf().Attributes("BankGroups").Single().Value)!.AsArray()
            .Select(static tab => ((string)tab!["a"]!, "settings.xml"));

    /// <summary>Apart from placeholders, colours, and the likes of "x3".</summary>
    internal static bool HasWords(string text) =>
        Regex.IsMatch(Regex.Replace(text, @"\{\d[^}]*\}|</?\w+(=[^>]*)?>", ""), @"\p{L}{2}|^\p{L}$");
}
