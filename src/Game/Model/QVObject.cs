using System.Xml;

namespace Quorvane.Game;

/// <summary>
/// The base of every record of the model. Its public members are
/// its XML form: values are attributes, child records elements.
/// </summary>
public abstract class QVObject
{
    private List<KeyValuePair<string, string>>? kept;

    /// <summary>Called when some work is done.</summary>
    public delegate void GenericDelegate();

    /// <summary>
    /// Attributes that this version doesn't know. They are written back, so that a newer version finds them.
    /// </summary>
    internal IEnumerable<KeyValuePair<string, string>> Kept => kept ?? [];

    internal void Keep(string name, string value)
    {
        kept ??= [];
        kept.Add(new(name, value));
    }

    /// <summary>The record as XML text, without a declaration.</summary>
    public string Serialize() => XmlReading.Write(Write);

    /// <summary>Writes the record into a longer text.</summary>
    public void Write(XmlWriter writer) =>
        XmlPlan.Of(GetType()).Write(writer, this, XmlPlan.Of(GetType()).RootName);

    /// <summary>
    /// The record as XML text, as a world keeps it: without the values 0, false and "" where a new record has the same,
    /// and without lists whose records are kept in rows of their own.
    /// </summary>
    public string SerializeWithoutDefaults() => XmlReading.Write(writer =>
        XmlPlan.Of(GetType()).Write(writer, this, XmlPlan.Of(GetType()).RootName, omitDefaults: true));

    /// <summary>
    /// Fills the lists whose records are kept in rows of their own. The
    /// function gives the texts of all records with an element's name.
    /// </summary>
    public void FillLists(Func<string, IEnumerable<string>> textsOf) => XmlPlan.Of(GetType()).Fill(this, textsOf);

    /// <summary>
    /// A copy that shares all lists and records with the original. Replace them, or a change to one changes both.
    /// </summary>
    public static T Copy<T>(T record) where T : QVObject => (T)record.MemberwiseClone();

    /// <summary>Reads one record. An invalid text, or one with another element, is an error.</summary>
    public static T Deserialize<T>(string inputString) where T : QVObject
    {
        using var reader = XmlReading.Open(inputString);
        reader.MoveToContent();
        var name = XmlPlan.Of(typeof(T)).RootName;
        if (reader.LocalName != name) throw new XmlException($"<{reader.LocalName}> isn't <{name}>.");
        var record = Read<T>(reader);
        // A fault after the record only shows when the rest is read, too.
        while (reader.Read()) { }
        return record;
    }

    /// <summary>
    /// Reads texts of one record each, all with one reader: making it takes longer than reading a record. A damaged
    /// text is an error, and isn't skipped.
    /// </summary>
    public static List<T> DeserializeAll<T>(IReadOnlyCollection<string> texts) where T : QVObject
    {
        if (texts.Count == 0) return [];
        var records = DeserializeList<T>(string.Concat(["<All>", .. texts, "</All>"]));
        return records.Count == texts.Count
            ? records
            : throw new XmlException($"{texts.Count} texts hold {records.Count} records of {typeof(T).Name}.");
    }

    /// <summary>Reads all records directly under the text's first element.</summary>
    public static List<T> DeserializeList<T>(string inputString) where T : QVObject
    {
        using var reader = XmlReading.Open(inputString);
        reader.MoveToContent();
        return XmlReading.Items<T>(reader);
    }

    /// <summary>
    /// Reads the element that the reader is on, whatever its name, and leaves the reader on its last tag.
    /// </summary>
    public static T Read<T>(XmlReader reader) where T : QVObject => (T)XmlPlan.Of(typeof(T)).Read(reader);
}
