using System.Linq.Expressions;
using System.Reflection;

namespace Quorvane.Game;

/// <summary>A member that is an attribute. Reading answers false for a broken text, which leaves the member as it was.</summary>
internal sealed class XmlField(string name, Func<Func<QVObject, string, bool>> makeReader, Func<Func<QVObject, string?>> makeWriter)
{
    // Made when first needed: most records are only read, and many never met.
    private Func<QVObject, string, bool>? reader;
    private Func<QVObject, string?>? writer;

    public string Name { get; } = name;
    public bool Read(QVObject record, string text) => (reader ??= makeReader())(record, text);
    public string? Write(QVObject record) => (writer ??= makeWriter())(record);

    public static XmlField Of(MemberInfo member)
    {
        var record = Expression.Parameter(typeof(QVObject));
        var text = Expression.Parameter(typeof(string));
        var place = Expression.MakeMemberAccess(Expression.Convert(record, member.DeclaringType!), member);
        var (read, write) = place.Type.IsEnum ? Enumeration(member, place, text) : Value(member, place, text);
        if (member.IsDefined(typeof(XmlReadOutAttribute), false)) read = Expression.Constant(true);
        return new XmlField(XmlPlan.NameOf(member), () => Expression.Lambda<Func<QVObject, string, bool>>(read, record, text).Compile(),
            () => Expression.Lambda<Func<QVObject, string?>>(write, record).Compile());
    }

    /// <summary>A name that the enumeration doesn't know is no mistake: it reads as the default member.</summary>
    private static (Expression Read, Expression Write) Enumeration(MemberInfo member, Expression place, Expression text)
    {
        var unknown = Expression.Constant(member.GetCustomAttribute<UnknownAsAttribute>(false)?.Member ?? Activator.CreateInstance(place.Type), place.Type);
        var names = typeof(EnumNames<>).MakeGenericType(place.Type);
        if (member.IsDefined(typeof(WithoutBlanksAttribute), false))
            text = Expression.Call(text, nameof(string.Replace), null, Expression.Constant(" "), Expression.Constant(""));
        return (Expression.Block(Expression.Assign(place, Expression.Call(names, "Read", null, text, unknown)), Expression.Constant(true)),
            Expression.Call(names, "Write", null, place));
    }

    private static (Expression Read, Expression Write) Value(MemberInfo member, Expression place, Expression text)
    {
        var orNone = member.IsDefined(typeof(OrNoDateAttribute), false) ? "OrNone" : "";
        var reader = typeof(XmlValues).GetMethod("Read" + orNone, [typeof(string), place.Type.MakeByRefType()]);
        var writer = typeof(XmlValues).GetMethod("Write" + orNone, [place.Type]);
        if (reader == null || writer == null) throw new InvalidOperationException($"{member.DeclaringType!.Name}.{member.Name} has no XML form: mark it [NotXml].");
        var value = Expression.Variable(place.Type);
        return (Expression.Block([value], Expression.AndAlso(Expression.Call(reader, text, value),
            Expression.Block(Expression.Assign(place, value), Expression.Constant(true)))), Expression.Call(writer, place));
    }
}
