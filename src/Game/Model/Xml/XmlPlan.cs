using System.Collections;
using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;
using System.Xml;

namespace Quorvane.Game;

/// <summary>How records of one class are read from and written to XML; built once from their public members.</summary>
internal sealed class XmlPlan
{
    private static readonly ConcurrentDictionary<Type, XmlPlan> Plans = new();

    private readonly Dictionary<string, Field> byName = [];
    private readonly List<Field> fields = [];
    private readonly List<Child> children = [];

    private sealed record Field(string Name, Func<QVObject, string, bool> Read, Func<QVObject, string?> Write);

    /// <summary>A child record, or a list of them in an element of its own or directly under the record.</summary>
    private sealed record Child(string Name, Type Type, MemberInfo Member, bool IsList, bool IsDirect);

    private XmlPlan(Type type)
    {
        Type = type;
        RootName = type.GetCustomAttribute<XmlNameAttribute>()?.Name ?? type.Name;
        foreach (var member in Members(type)) Add(member);
    }

    public Type Type { get; }
    public string RootName { get; }

    public static XmlPlan Of(Type type) => Plans.GetOrAdd(type, static t => new XmlPlan(t));

    /// <summary>Fills a record from the element that the reader stands on, and leaves the reader behind it.</summary>
    public void Read(XmlReader reader, QVObject record)
    {
        if (reader.MoveToFirstAttribute())
        {
            do
            {
                if (!byName.TryGetValue(reader.LocalName, out var field)) record.Keep(reader.LocalName, reader.Value);
                else if (!field.Read(record, reader.Value)) XmlReading.TellBroken(this, field.Name, reader.Value);
            }
            while (reader.MoveToNextAttribute());
            reader.MoveToElement();
        }
        if (reader.IsEmptyElement)
        {
            reader.Read();
            return;
        }
        reader.Read();
        while (!reader.EOF && reader.NodeType != XmlNodeType.EndElement)
        {
            if (reader.NodeType != XmlNodeType.Element) reader.Read();
            else if (children.Find(c => c.Name == reader.LocalName) is { } child) ReadChild(reader, record, child);
            else reader.Skip();
        }
        reader.Read();
    }

    public void Write(XmlWriter writer, QVObject record, string name)
    {
        writer.WriteStartElement(name);
        foreach (var field in fields)
        {
            if (field.Write(record) is { } text) writer.WriteAttributeString(field.Name, XmlReading.Clean(text));
        }
        foreach (var (other, text) in record.Kept) writer.WriteAttributeString(other, XmlReading.Clean(text));
        foreach (var child in children) WriteChild(writer, record, child);
        writer.WriteEndElement();
    }

    private static void ReadChild(XmlReader reader, QVObject record, Child child)
    {
        var plan = Of(child.Type);
        if (!child.IsList)
        {
            Set(child.Member, record, Make(reader, plan));
            return;
        }
        var list = (IList?)Get(child.Member, record);
        if (list == null) Set(child.Member, record, list = (IList)Activator.CreateInstance(TypeOf(child.Member))!);
        if (child.IsDirect)
        {
            list.Add(Make(reader, plan));
            return;
        }
        var isEmpty = reader.IsEmptyElement;
        reader.Read();
        while (!isEmpty && !reader.EOF && reader.NodeType != XmlNodeType.EndElement)
        {
            if (reader.NodeType != XmlNodeType.Element) reader.Read();
            else if (reader.LocalName == plan.RootName) list.Add(Make(reader, plan));
            else reader.Skip();
        }
        if (!isEmpty) reader.Read();
    }

    private static void WriteChild(XmlWriter writer, QVObject record, Child child)
    {
        var value = Get(child.Member, record);
        if (value == null) return;
        if (!child.IsList)
        {
            Of(value.GetType()).Write(writer, (QVObject)value, child.Name);
            return;
        }
        if (!child.IsDirect) writer.WriteStartElement(child.Name);
        var itemName = child.IsDirect ? child.Name : Of(child.Type).RootName;
        foreach (QVObject item in (IList)value) Of(item.GetType()).Write(writer, item, itemName);
        if (!child.IsDirect) writer.WriteEndElement();
    }

    private static QVObject Make(XmlReader reader, XmlPlan plan)
    {
        var record = (QVObject)Activator.CreateInstance(plan.Type)!;
        plan.Read(reader, record);
        return record;
    }

    /// <summary>Declared ones in their order, those of the base classes first.</summary>
    private static IEnumerable<MemberInfo> Members(Type type)
    {
        if (type == typeof(QVObject) || type == typeof(object) || type.BaseType == null) return [];
        const BindingFlags own = BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly;
        return Members(type.BaseType).Concat(type.GetMembers(own).Where(IsWritten).OrderBy(static m => m.MetadataToken));
    }

    private static bool IsWritten(MemberInfo member) => !member.IsDefined(typeof(NotXmlAttribute)) && member switch
    {
        FieldInfo field => !field.IsInitOnly,
        PropertyInfo { GetMethod.IsPublic: true, SetMethod.IsPublic: true } property => property.GetIndexParameters().Length == 0,
        _ => false,
    };

    private void Add(MemberInfo member)
    {
        var type = TypeOf(member);
        var name = member.GetCustomAttribute<XmlNameAttribute>()?.Name;
        if (type.IsAssignableTo(typeof(QVObject)))
        {
            children.Add(new Child(name ?? type.GetCustomAttribute<XmlNameAttribute>()?.Name ?? type.Name, type, member, false, false));
            return;
        }
        if (type is { IsGenericType: true } && type.GetGenericTypeDefinition() == typeof(List<>) && type.GetGenericArguments()[0] is var item && item.IsAssignableTo(typeof(QVObject)))
        {
            var direct = member.IsDefined(typeof(XmlItemsAttribute));
            children.Add(new Child(name ?? (direct ? item.GetCustomAttribute<XmlNameAttribute>()?.Name ?? item.Name : member.Name), item, member, true, direct));
            return;
        }
        var made = MakeField(member, type, name ?? member.Name);
        fields.Add(made);
        byName[made.Name] = made;
    }

    private static Field MakeField(MemberInfo member, Type type, string name)
    {
        var record = Expression.Parameter(typeof(QVObject));
        var text = Expression.Parameter(typeof(string));
        var place = Expression.MakeMemberAccess(Expression.Convert(record, member.DeclaringType!), member);
        Expression read, write;
        if (type.IsEnum)
        {
            // An unknown name reads as the default member and is no mistake.
            var unknown = Expression.Constant(member.GetCustomAttribute<UnknownAsAttribute>()?.Member ?? Activator.CreateInstance(type), type);
            var names = typeof(EnumNames<>).MakeGenericType(type);
            read = Expression.Block(Expression.Assign(place, Expression.Call(names, "Read", null, text, unknown)), Expression.Constant(true));
            write = Expression.Call(place, typeof(Enum).GetMethod(nameof(Enum.ToString), Type.EmptyTypes)!);
        }
        else
        {
            var orNone = member.IsDefined(typeof(OrNoDateAttribute)) ? "OrNone" : "";
            var value = Expression.Variable(type);
            var reader = typeof(XmlValues).GetMethod("Read" + orNone, [typeof(string), type.MakeByRefType()]);
            var writer = typeof(XmlValues).GetMethod("Write" + orNone, [type]);
            if (reader == null || writer == null) throw new InvalidOperationException($"{member.DeclaringType!.Name}.{member.Name} has no XML form: mark it [NotXml].");
            read = Expression.Block([value], Expression.AndAlso(Expression.Call(reader, text, value),
                Expression.Block(Expression.Assign(place, value), Expression.Constant(true))));
            write = Expression.Call(writer, place);
        }
        if (member.IsDefined(typeof(XmlReadOutAttribute))) read = Expression.Constant(true);
        return new Field(name, Expression.Lambda<Func<QVObject, string, bool>>(read, record, text).Compile(),
            Expression.Lambda<Func<QVObject, string?>>(write, record).Compile());
    }

    private static Type TypeOf(MemberInfo member) => member is PropertyInfo property ? property.PropertyType : ((FieldInfo)member).FieldType;
    private static object? Get(MemberInfo member, object record) => member is PropertyInfo property ? property.GetValue(record) : ((FieldInfo)member).GetValue(record);

    private static void Set(MemberInfo member, object record, object? value)
    {
        if (member is PropertyInfo property) property.SetValue(record, value);
        else ((FieldInfo)member).SetValue(record, value);
    }
}
