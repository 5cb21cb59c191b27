using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;
using System.Xml;

namespace Quorvane.Game;

/// <summary>Reads and writes records of one class as XML. It is built once from their public members.</summary>
internal sealed class XmlPlan
{
    private static readonly ConcurrentDictionary<Type, XmlPlan> Plans = new();

    private readonly Func<QVObject> make;
    private readonly Dictionary<string, XmlField> byName = [];
    private readonly List<XmlField> fields = [];
    private readonly List<XmlChild> children = [];

    /// <summary>The attributes of a new record; null for those that it sets to the present time.</summary>
    private readonly Lazy<string?[]> starts;

    private XmlPlan(Type type)
    {
        RootName = NameOf(type);
        make = type.IsAbstract
            ? () => throw new InvalidOperationException($"{type.Name} is abstract.")
            : Expression.Lambda<Func<QVObject>>(Expression.New(type)).Compile();
        var changing = new HashSet<XmlField>();
        foreach (var member in Members(type))
        {
            if (XmlChild.Of(member) is { } child)
            {
                children.Add(child);
                continue;
            }
            var field = XmlField.Of(member);
            fields.Add(field);
            byName.Add(field.Name, field);
            if (IsDate(member) && !member.IsDefined(typeof(OrNoDateAttribute), inherit: false)) changing.Add(field);
        }
        starts = new(() =>
        {
            var fresh = make();
            return [.. fields.Select(field => changing.Contains(field) ? null : field.Write(fresh))];
        });
    }

    public string RootName { get; }

    /// <summary>The names of all attributes and elements below the root.</summary>
    public IEnumerable<string> Names =>
        fields.Select(static attribute => attribute.Name).Concat(children.Select(static child => child.Name));

    public static XmlPlan Of(Type type) => Plans.GetOrAdd(type, static t => new XmlPlan(t));

    /// <summary>
    /// The XML name of a class or member. A derived record keeps the element of its base, while an override needs all
    /// its attributes again.
    /// </summary>
    public static string NameOf(MemberInfo member) =>
        member.GetCustomAttribute<XmlNameAttribute>(inherit: member is Type)?.Name ?? member.Name;

    /// <summary>The child element of this name; null if there is none.</summary>
    public XmlChild? Child(string name)
    {
        foreach (var child in children)
        {
            if (child.Name == name) return child;
        }
        return null;
    }

    /// <summary>Reads the element that the reader is on, and leaves the reader on its last tag.</summary>
    public QVObject Read(XmlReader reader)
    {
        var record = make();
        while (reader.MoveToNextAttribute())
        {
            if (byName.TryGetValue(reader.LocalName, out var field))
            {
                if (!field.Read(record, reader.Value)) XmlReading.LogInvalidValue(RootName, field.Name, reader.Value);
            }
            else if (reader.NamespaceURI.Length == 0) record.Keep(reader.LocalName, reader.Value);
        }
        reader.MoveToElement();
        var depth = reader.Depth;
        while (reader.ToNextChild(depth)) Child(reader.LocalName)?.Read(reader, record);
        return record;
    }

    /// <summary>Whether an attribute can have this text. If so, the record takes it over.</summary>
    public bool Accepts(QVObject record, string name, string text) =>
        !byName.TryGetValue(name, out var field) || field.Read(record, text);

    /// <summary>Fills the lists whose records have rows of their own.</summary>
    public void Fill(QVObject record, Func<string, IEnumerable<string>> textsOf)
    {
        foreach (var child in children.Where(static child => child.HasOwnRows)) child.Fill(record, textsOf);
    }

    /// <summary>
    /// Writes a record. The short form leaves out 0, false and empty texts if a new record has the same. Such an
    /// initial value must never change, or stored records would change with it. Lists whose records have rows of their
    /// own are left out, too.
    /// </summary>
    public void Write(XmlWriter writer, QVObject record, string name, bool omitDefaults = false)
    {
        writer.WriteStartElement(name);
        for (var i = 0; i < fields.Count; i++)
        {
            if (fields[i].Write(record) is not { } text) continue;
            var isLeftOut = omitDefaults && text is "" or "0" or "false" && text == starts.Value[i];
            if (!isLeftOut) writer.WriteAttributeString(fields[i].Name, XmlReading.Clean(text));
        }
        foreach (var (other, text) in record.Kept) writer.WriteAttributeString(other, XmlReading.Clean(text));
        foreach (var child in children)
        {
            if (!omitDefaults || !child.HasOwnRows) child.Write(writer, record);
        }
        writer.WriteEndElement();
    }

    /// <summary>
    /// The members in the order in which they are declared, the base classes' first. An override comes where
    /// the base declares it.
    /// </summary>
    private static IEnumerable<MemberInfo> Members(Type type)
    {
        var members = new OrderedDictionary<string, MemberInfo>();
        foreach (var declaring in Line(type))
        {
            const BindingFlags own = BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly;
            foreach (var member in declaring.GetMembers(own).Where(IsValue).OrderBy(static m => m.MetadataToken))
                members[member.Name] = member;
        }
        return members.Values.Where(static m => !m.IsDefined(typeof(NotXmlAttribute), inherit: false));
    }

    private static IEnumerable<Type> Line(Type type) =>
        type == typeof(QVObject) || type.BaseType == null ? [] : Line(type.BaseType).Append(type);

    private static bool IsDate(MemberInfo member) =>
        (member is PropertyInfo property ? property.PropertyType : ((FieldInfo)member).FieldType) == typeof(DateTime);

    private static bool IsValue(MemberInfo member) => member switch
    {
        FieldInfo field => !field.IsInitOnly,
        PropertyInfo { GetMethod.IsPublic: true, SetMethod.IsPublic: true } property =>
            property.GetIndexParameters().Length == 0,
        _ => false,
    };
}
