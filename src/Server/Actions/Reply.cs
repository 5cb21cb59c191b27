using System.Collections;
using System.Globalization;
using System.Text;
using System.Xml;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// The reply to a call: <c>new Reply { record, { "Friends", friends } }.With("count", 3)</c>. The root is named after
/// the action unless it is given.
/// </summary>
internal sealed class Reply(string root = "") : IEnumerable
{
    private static readonly XmlWriterSettings Settings = new() { OmitXmlDeclaration = true, CheckCharacters = false };

    private readonly List<(string Name, object Value)> attributes = [];
    private readonly List<(string Element, object Content)> parts = [];

    /// <summary>Sends the text instead of everything else.</summary>
    public string? Whole { get; init; }

    public object this[string attribute]
    {
        set => attributes.Add((attribute, value));
    }

    public Reply With(string attribute, object value)
    {
        this[attribute] = value;
        return this;
    }

    public void Add(QVObject? record)
    {
        if (record != null) parts.Add(("", record));
    }

    /// <summary>Adds records one after another, each once.</summary>
    public Reply Add(IEnumerable<QVObject> records)
    {
        foreach (var record in records.Distinct()) Add(record);
        return this;
    }

    /// <summary>Puts records into an element of their own.</summary>
    public void Add(string element, IEnumerable<QVObject> records) => parts.Add((element, records.ToList()));

    /// <summary>Adds XML as it is.</summary>
    public void Add(string xml) => parts.Add(("", xml));
    public void Add(string element, IEnumerable<string> records) => parts.Add((element, string.Concat(records)));

    /// <param name="fleet">The fleet of which the player is a member, if any.</param>
    public string Write(string action, int playerId, int fleet = 0)
    {
        if (Whole != null) return Whole;
        var text = new StringBuilder();
        using (var writer = XmlWriter.Create(text, Settings))
        {
            writer.WriteStartElement(root.Length > 0 ? root : action);
            foreach (var (name, value) in attributes) writer.WriteAttributeString(name, XmlReading.Clean(Text(value)));
            foreach (var (element, content) in parts)
            {
                if (element.Length > 0) writer.WriteStartElement(element);
                if (content is string xml) writer.WriteRaw(xml);
                else if (content is QVObject record) Write(writer, record, playerId, fleet);
                else foreach (var each in (List<QVObject>)content) Write(writer, each, playerId, fleet);
                if (element.Length > 0) writer.WriteEndElement();
            }
            writer.WriteEndElement();
        }
        return text.ToString();
    }

    public IEnumerator GetEnumerator() => parts.GetEnumerator();

    private static void Write(XmlWriter writer, QVObject record, int playerId, int fleet) =>
        (playerId == 0 ? Privacy.ForStrangers(record) : Privacy.Seen(record, playerId, fleet)).Write(writer);

    private static string Text(object value) => value switch
    {
        DateTime date => date.ToString(XmlValues.DateFormat, CultureInfo.InvariantCulture),
        IFormattable number => number.ToString(format: null, CultureInfo.InvariantCulture),
        _ => value.ToString() ?? "",
    };
}
