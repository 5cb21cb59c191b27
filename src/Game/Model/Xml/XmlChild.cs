/*
 * Moves child records and lists of them between a record's member and XML elements. XmlPlan asks
 * Of for each member; it picks the nested class that suits the member's type, or returns null so
 * that the member becomes an attribute. The plan keeps the result and calls Read for each matching
 * element, Write when the record is written, and Fill for lists whose records are stored as rows.
 * The nested classes leave the records themselves to the plan of the record's class, so reading
 * and writing recurse through the tree.
 */
using System.Collections.ObjectModel;
using System.Linq.Expressions;
using System.Reflection;
using System.Xml;

namespace Quorvane.Game;

/// <summary>
/// A member that becomes an element: a record, or a list, an array or an observable collection of records.
/// </summary>
internal abstract class XmlChild
{
    // Getter and setter are compiled when they are first needed.
    private readonly Lazy<Func<QVObject, object?>> getter;
    private readonly Lazy<Action<QVObject, object>> setter;

    /// <summary>
    /// The item is the class of the child record, or for lists that of their elements.
    /// </summary>
    private XmlChild(string name, MemberInfo member, Type item)
    {
        Name = name;
        Record = item;
        HasOwnRows = member.IsDefined(typeof(OwnRowsAttribute), inherit: false);
        var record = Expression.Parameter(typeof(QVObject));
        var value = Expression.Parameter(typeof(object));
        // The getter and the field setter share this access. It casts to the declaring class, so
        // records of derived classes work as well.
        var place = Expression.MakeMemberAccess(Expression.Convert(record, member.DeclaringType!), member);
        getter = new(() =>
            Expression.Lambda<Func<QVObject, object?>>(Expression.Convert(place, typeof(object)), record).Compile());
        // Properties take their setter from XmlSetter, without a text reader because children come
        // as finished objects. Fields get a compiled assignment.
        setter = new(() => member is PropertyInfo property
            ? XmlSetter.Of(property, reader: null).Set
            : Expression.Lambda<Action<QVObject, object>>(
                Expression.Assign(place, Expression.Convert(value, place.Type)), record, value).Compile());
    }

    private object? Get(QVObject record) => getter.Value(record);
    private void Set(QVObject record, object value) => setter.Value(record, value);

    public string Name { get; }
    public Type Record { get; }
    public bool HasOwnRows { get; }

    /// <summary>Whether the element only holds the records and isn't one itself.</summary>
    public virtual bool IsList => false;

    /// <summary>Reads the element that the reader is on, and leaves the reader on its last tag.</summary>
    public abstract void Read(XmlReader reader, QVObject record);
    public abstract void Write(XmlWriter writer, QVObject record);

    /// <summary>Fills the list with records. The function finds their texts by the name of their element.</summary>
    public virtual void Fill(QVObject record, Func<string, IEnumerable<string>> textsOf) =>
        throw new InvalidOperationException($"{Name} isn't a list.");

    /// <summary>Finds how a member is read and written; null if it is an attribute.</summary>
    public static XmlChild? Of(MemberInfo member)
    {
        var type = member is PropertyInfo property ? property.PropertyType : ((FieldInfo)member).FieldType;
        if (type.IsAssignableTo(typeof(QVObject))) return new One(XmlPlan.NameOf(member), member, type);
        var list = type.IsGenericType ? type.GetGenericTypeDefinition() : null;
        // GetElementType is null for anything but an array here, so strings and numbers fall
        // through to the test below.
        var item = list == typeof(List<>) || list == typeof(ObservableCollection<>)
            ? type.GetGenericArguments()[0]
            : type.GetElementType();
        // This covers both a missing item type and items that aren't records. A List<int>, for
        // example, is left to XmlField.
        if (item?.IsAssignableTo(typeof(QVObject)) != true) return null;
        var isDirect = member.IsDefined(typeof(XmlItemsAttribute), inherit: false);
        // Direct items are elements themselves, so without a name on the member they take that of
        // their class.
        var name = isDirect && !member.IsDefined(typeof(XmlNameAttribute), inherit: false)
            ? XmlPlan.NameOf(item)
            : XmlPlan.NameOf(member);
        Type kind;
        // Direct<> works on a List<T>, so [XmlItems] belongs on members of that type.
        if (isDirect) kind = typeof(Direct<>);
        else if (type.IsArray) kind = typeof(InArray<>);
        else kind = list == typeof(List<>) ? typeof(InList<>) : typeof(InCollection<>);
        // The constructor is found at run time by its arguments: each of these classes must take
        // exactly a name and a member. The test above ensures that the item meets their
        // constraint.
        return (XmlChild)Activator.CreateInstance(kind.MakeGenericType(item), name, member)!;
    }

    /// <summary>
    /// Without a name, each item is written under the root name of its own class. The plan is that
    /// of the actual class, so a derived record also writes the members it adds.
    /// </summary>
    private static void WriteItems(XmlWriter writer, IEnumerable<QVObject> items, string? name)
    {
        foreach (var item in items)
        {
            var plan = XmlPlan.Of(item.GetType());
            plan.Write(writer, item, name ?? plan.RootName);
        }
    }

    private sealed class One(string name, MemberInfo member, Type type) : XmlChild(name, member, type)
    {
        /// <summary>
        /// Values left out in this way come back on reading because the child starts as a new
        /// record that already has them.
        /// </summary>
        private readonly bool omitsDefaults = member.IsDefined(typeof(OmitDefaultsAttribute), inherit: false);

        /// <summary>
        /// The child is read as the declared class, though it is written by its actual one. If the
        /// element occurs twice, the last one stays.
        /// </summary>
        public override void Read(XmlReader reader, QVObject record) => Set(record, XmlPlan.Of(Record).Read(reader));

        public override void Write(XmlWriter writer, QVObject record)
        {
            if (Get(record) is QVObject child) XmlPlan.Of(child.GetType()).Write(writer, child, Name, omitsDefaults);
        }
    }

    /// <summary>A list whose items are directly under the record.</summary>
    private sealed class Direct<T>(string name, MemberInfo member) : XmlChild(name, member, typeof(T))
        where T : QVObject
    {
        public override void Read(XmlReader reader, QVObject record)
        {
            // Called once per item, so the list is made for the first and grows with the others. A
            // list that a new record already has is kept and added to.
            if (Get(record) is not List<T> list)
            {
                list = [];
                Set(record, list);
            }
            list.Add((T)XmlPlan.Of(typeof(T)).Read(reader));
        }

        public override void Write(XmlWriter writer, QVObject record) =>
            WriteItems(writer, Get(record) as List<T> ?? [], Name);
    }

    /// <summary>
    /// Holds what lists in an element of their own have in common. Only Take differs, as it turns
    /// the finished items into the member's type.
    /// </summary>
    private class InList<T>(string name, MemberInfo member) : XmlChild(name, member, typeof(T)) where T : QVObject
    {
        public override bool IsList => true;

        public override void Read(XmlReader reader, QVObject record) => Take(record, XmlReading.Items<T>(reader));
        /// <summary>
        /// The texts are looked up by the root name of the item's class, not by the name of the
        /// list.
        /// </summary>
        public override void Fill(QVObject record, Func<string, IEnumerable<string>> textsOf) =>
            Take(record, QVObject.DeserializeAll<T>([.. textsOf(XmlPlan.Of(typeof(T)).RootName)]));

        protected virtual void Take(QVObject record, List<T> items) => Set(record, items);

        public override void Write(XmlWriter writer, QVObject record)
        {
            // A null list writes no element while an empty one writes an empty element.
            if (Get(record) is not IEnumerable<T> items) return;
            writer.WriteStartElement(Name);
            WriteItems(writer, items, name: null);
            writer.WriteEndElement();
        }
    }

    private sealed class InCollection<T>(string name, MemberInfo member) : InList<T>(name, member) where T : QVObject
    {
        /// <summary>
        /// The member gets a new collection, so handlers attached to the previous one don't hear of
        /// the change.
        /// </summary>
        protected override void Take(QVObject record, List<T> items) => Set(record, new ObservableCollection<T>(items));
    }

    private sealed class InArray<T>(string name, MemberInfo member) : InList<T>(name, member) where T : QVObject
    {
        protected override void Take(QVObject record, List<T> items) => Set(record, items.ToArray());
    }
}
