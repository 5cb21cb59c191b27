using System.Text;
using System.Xml;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Opens documents that may come from anywhere.</summary>
public static class XmlReading
{
    /// <summary>More than the largest table of a full-grown game, less than what would fill the memory.</summary>
    private const int LongestDocument = 64 * 1024 * 1024;
    private const int DeepestElement = 64;

    private static readonly SessionValue<HashSet<string>> ToldBroken = new(static () => []);

    private static readonly XmlReaderSettings Settings = new()
    {
        DtdProcessing = DtdProcessing.Prohibit, XmlResolver = null, MaxCharactersInDocument = LongestDocument,
        IgnoreComments = true, IgnoreWhitespace = true, IgnoreProcessingInstructions = true, CheckCharacters = false,
    };

    /// <summary>
    /// A forward reader that refuses document types, documents that are far too long, and elements nested far too deep.
    /// </summary>
    public static XmlReader Open(string text)
    {
        if (text.Length > LongestDocument) throw new XmlException($"A document of {text.Length} characters is refused.");
        if (text.Length > 0 && text[0] == '\uFEFF') text = text[1..];
        RefuseDepth(text);
        return XmlReader.Create(new StringReader(text), Settings);
    }

    public static string Write(Action<XmlWriter> write)
    {
        var text = new StringBuilder();
        using (var writer = XmlWriter.Create(text, new XmlWriterSettings { OmitXmlDeclaration = true, CheckCharacters = false })) write(writer);
        return text.ToString();
    }

    /// <summary>Without the characters that XML can't hold in any form.</summary>
    public static string Clean(string text)
    {
        for (var i = 0; i < text.Length; i++)
        {
            if (!IsAllowed(text, i)) return string.Concat(text.Where((_, at) => IsAllowed(text, at)));
        }
        return text;
    }

    internal static void TellBroken(XmlPlan plan, string name, string value)
    {
        // A table of thousands with the same mistake says it once.
        if (Session.IsOpen && ToldBroken.Value.Add(plan.RootName + name))
            Log.Warning($"{plan.RootName}.{name} can't be \"{(value.Length > 40 ? value[..40] + "..." : value)}\"; it keeps its start value.");
    }

    private static bool IsAllowed(string text, int at) => text[at] switch
    {
        '\t' or '\n' or '\r' => true,
        < ' ' or '\uFFFE' or '\uFFFF' => false,
        >= '\uD800' and <= '\uDBFF' => at + 1 < text.Length && char.IsLowSurrogate(text[at + 1]),
        >= '\uDC00' and <= '\uDFFF' => at > 0 && char.IsHighSurrogate(text[at - 1]),
        _ => true,
    };

    /// <summary>Deep nesting would overflow the stack of whoever follows it: counted on the plain text, before anything is read.</summary>
    private static void RefuseDepth(string text)
    {
        var depth = 0;
        for (var at = text.IndexOf('<'); at >= 0 && at + 1 < text.Length; at = text.IndexOf('<', at + 1))
        {
            switch (text[at + 1])
            {
                case '/': depth--; break;
                case '!' or '?': break;
                default:
                    var end = text.IndexOf('>', at);
                    if (end > 0 && text[end - 1] != '/' && ++depth > DeepestElement) throw new XmlException($"Elements nested deeper than {DeepestElement} are refused.");
                    break;
            }
        }
    }
}
