using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Quorvane.Engine;

/// <summary>
/// A field, property or signal of a component that templates can set, found by the name that they use.
/// </summary>
internal sealed class Member
{
    private static readonly ConcurrentDictionary<Type, Dictionary<string, Member>> Tables = new();
    private const BindingFlags Public = BindingFlags.Instance | BindingFlags.Public;

    private Member(MemberInfo info, int order)
    {
        Info = info;
        Order = order;
        Type = info is PropertyInfo property ? property.PropertyType : ((FieldInfo)info).FieldType;
        ItemType = ItemTypeOf(Type);
        IsCopied = Writable(info) && info.DeclaringType != typeof(Component)
            && !info.IsDefined(typeof(NotCopiedAttribute));
        IsSignal = IsSignalType(Type);
        MustBeFilled = !IsSignal && (IsReference(ItemType ?? Type) || Type == typeof(Template)) && !IsNullable();
    }

    public MemberInfo Info { get; }
    public string Name => Info.Name;
    public Type Type { get; }

    /// <summary>Type of the items of an array or a list; null for all other members.</summary>
    public Type? ItemType { get; }

    /// <summary>Values are set in the order of the class, so that limits come before what they limit.</summary>
    public int Order { get; }

    public bool IsSignal { get; }
    public bool IsCopied { get; }

    /// <summary>The class counts on a widget or a template here.</summary>
    public bool MustBeFilled { get; }

    /// <summary>Type of the value that the signal passes to its listeners; null for one that only calls.</summary>
    public Type? SignalValue => Type.IsGenericType ? Type.GetGenericArguments()[0] : null;

    public object? Read(object thing) =>
        Info is PropertyInfo property ? property.GetValue(thing) : ((FieldInfo)Info).GetValue(thing);

    public void Write(object thing, object? value)
    {
        if (Info is PropertyInfo property) property.SetValue(thing, value);
        else ((FieldInfo)Info).SetValue(thing, value);
    }

    public void Append(object thing, object item) =>
        Write(thing,
            MakeList(Type, ItemType!, [.. ((IEnumerable?)Read(thing) ?? Array.Empty<object>()).Cast<object?>(), item]));

    public static Member? Find(Type type, string name) => Table(type).GetValueOrDefault(CamelCase(name));

    /// <summary>A member that holds a value: any but a signal.</summary>
    public static Member? FindField(Type type, string name) =>
        Find(type, name) is { } found && !found.IsSignal ? found : null;

    public static IEnumerable<Member> Of(Type type) => Table(type).Values.Distinct();

    public static IEnumerable<string> NamesOf(Type type) => Table(type).Keys;

    /// <summary>Why an existing member can't be set; empty if there is no such member.</summary>
    public static string WhyNot(Type type, string name)
    {
        for (var at = type; at != null; at = at.BaseType)
        {
            foreach (var member in at.GetMembers(Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                if (member is not (PropertyInfo or FieldInfo) || CamelCase(member.Name) != CamelCase(name)) continue;
                return member.IsDefined(typeof(NotCopiedAttribute))
                    ? " It is [NotCopied]."
                    : " It has to be public and settable.";
            }
        }
        return "";
    }

    public static bool IsReference(Type type) =>
        type == typeof(SceneObject) || type.IsAssignableTo(typeof(Component))
        || (type.IsInterface && ItemTypeOf(type) == null);

    public static object MakeList(Type type, Type item, IReadOnlyList<object?> items)
    {
        if (type.IsArray)
        {
            var array = Array.CreateInstance(item, items.Count);
            for (var i = 0; i < items.Count; i++) array.SetValue(items[i], i);
            return array;
        }
        var list = (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(item))!;
        foreach (var one in items) list.Add(one);
        return list;
    }

    public static Type? ItemTypeOf(Type type)
    {
        if (type.IsArray) return type.GetElementType();
        if (!type.IsGenericType || type.GetGenericArguments() is not [var item]) return null;
        if (item.IsByRefLike || item.ContainsGenericParameters) return null;
        return type.IsAssignableFrom(typeof(List<>).MakeGenericType(item)) ? item : null;
    }

    private bool IsNullable()
    {
        var context = new NullabilityInfoContext();
        var state = Info is PropertyInfo property ? context.Create(property) : context.Create((FieldInfo)Info);
        return state.WriteState != NullabilityState.NotNull;
    }

    private static Dictionary<string, Member> Table(Type type) => Tables.GetOrAdd(type, static type =>
    {
        var table = new Dictionary<string, Member>();
        // Base classes first: a derived class may build on what they set.
        var order = 0;
        foreach (var info in type.GetMembers(Public).OrderBy(m => Depth(m.DeclaringType))
            .ThenBy(static m => m.MetadataToken))
        {
            var name = info.GetCustomAttribute<TemplateNameAttribute>()?.Name;
            if (!Writable(info) && !IsSignalProperty(info)) continue;
            if (name == null && info.IsDefined(typeof(NotCopiedAttribute))) continue;
            var member = new Member(info, order);
            order++;
            table[CamelCase(info.Name)] = member;
            if (name != null) table[name] = member;
        }
        return table;
    });

    private static bool Writable(MemberInfo info) => info is FieldInfo { IsInitOnly: false } ||
        (info is PropertyInfo { SetMethod.IsPublic: true, GetMethod.IsPublic: true } property
            && property.GetIndexParameters().Length == 0);

    private static bool IsSignalProperty(MemberInfo info) =>
        (info as PropertyInfo)?.PropertyType is { } type && IsSignalType(type);

    private static bool IsSignalType(Type type) => type == typeof(Signal) || type.IsAssignableTo(typeof(IValueSignal));

    private static int Depth(Type? type) => type == null ? 0 : Depth(type.BaseType) + 1;

    private static string CamelCase(string name) =>
        name.Length == 0 ? name : char.ToLowerInvariant(name[0]) + name[1..];
}
