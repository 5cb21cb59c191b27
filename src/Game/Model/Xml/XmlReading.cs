using System.Collections.Concurrent;
using System.Text;
using System.Xml;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Reads documents that may come from anywhere.</summary>
public static class XmlReading
{
    /// <summary>
    /// The longest document that is read: more than the largest table of a full-grown game, and less than what would
    /// fill the memory.
    /// </summary>
    private const int MaxDocumentLength = 64 * 1024 * 1024;
    private const int MaxElementDepth = 64;

    private static readonly SessionValue<ConcurrentDictionary<(string Record, string Name), bool>> LoggedErrors =
        new(static () => new());

    private static readonly XmlReaderSettings Settings = new()
    {
        DtdProcessing = DtdProcessing.Prohibit, XmlResolver = null, MaxCharactersInDocument = MaxDocumentLength,
        IgnoreComments = true, IgnoreWhitespace = true, IgnoreProcessingInstructions = true, CheckCharacters = false,
    };

    /// <summary>Opens a document. DTDs are refused, and so are documents that are far too long.</summary>
    public static XmlReader Open(string text)
    {
        if (text.Length > MaxDocumentLength)
            throw new XmlException($"A document of {text.Length} characters is refused.");
        return XmlReader.Create(new StringReader(text.TrimStart('\uFEFF')), Settings);
    }

    /// <summary>
    /// Goes from child to child of the element at this depth: <c>while (reader.ToNextChild(depth)) ...</c>. The reader
    /// starts on that element and ends on its last tag. A child that the loop doesn't read is passed over.
    /// </summary>
    public static bool ToNextChild(this XmlReader reader, int depth)
    {
        if (reader.Depth == depth && (reader.IsEmptyElement || reader.NodeType == XmlNodeType.EndElement)) return false;
        while (reader.Read() && reader.Depth > depth)
        {
            RefuseDepth(reader.Depth);
            if (reader.NodeType == XmlNodeType.Element && reader.Depth == depth + 1) return true;
        }
        return false;
    }

    /// <summary>
    /// Refuses elements that are nested too deeply: a method that follows them would run out of stack.
    /// </summary>
    internal static void RefuseDepth(int depth)
    {
        if (depth > MaxElementDepth)
            throw new XmlException($"Elements nested deeper than {MaxElementDepth} are refused.");
    }

    /// <summary>Reads the records directly under the element that the reader is on.</summary>
    internal static List<T> Items<T>(XmlReader reader) where T : QVObject
    {
        var plan = XmlPlan.Of(typeof(T));
        var items = new List<T>();
        var depth = reader.Depth;
        while (reader.ToNextChild(depth))
        {
            if (reader.LocalName == plan.RootName) items.Add((T)plan.Read(reader));
        }
        return items;
    }

    /// <summary>The element that the reader is on, as text. The reader ends on its last tag.</summary>
    internal static string WholeText(this XmlReader reader)
    {
        using var inner = reader.ReadSubtree();
        inner.MoveToContent();
        return inner.ReadOuterXml();
    }

    public static string Write(Action<XmlWriter> write)
    {
        var text = new StringBuilder();
        using (var writer =
                XmlWriter.Create(text, new XmlWriterSettings { OmitXmlDeclaration = true, CheckCharacters = false }))
            write(writer);
        return text.ToString();
    }

    /// <summary>Removes the characters that XML can't hold in any form.</summary>
    public static string Clean(string text)
    {
        for (var i = 0; i < text.Length; i++)
        {
            if (!IsAllowed(text, i)) return string.Concat(text.Where((_, at) => IsAllowed(text, at)));
        }
        return text;
    }

    internal static void LogInvalidValue(string record, string name, string value)
    {
        // A mistake found in thousands of records is logged once.
        if (!Session.IsOpen || LoggedErrors.Value.TryAdd((record, name), true))
            Log.Warning($"{record}.{name} can't be \"{(value.Length > 40 ? value[..40] + "..." : value)}\"; it keeps its initial value.");
    }

    private static bool IsAllowed(string text, int at) => text[at] switch
    {
        '\t' or '\n' or '\r' => true,
        < ' ' or '\uFFFE' or '\uFFFF' => false,
        >= '\uD800' and <= '\uDBFF' => at + 1 < text.Length && char.IsLowSurrogate(text[at + 1]),
        >= '\uDC00' and <= '\uDFFF' => at > 0 && char.IsHighSurrogate(text[at - 1]),
        _ => true,
    };
}
