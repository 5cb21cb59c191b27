/*
 * Converts one simple member of a record to and from the text of an attribute. Of builds
 * expressions for reading and writing the member, and XmlPlan calls Read for each attribute of
 * that name and Write for each record it writes. Reading prefers a setter from XmlSetter and
 * compiles the expression only where SetterOf gives null; writing always uses the compiled
 * expression.
 */
using System.Linq.Expressions;
using System.Reflection;

namespace Quorvane.Game;

/// <summary>
/// A member that becomes an attribute. Reading a broken text returns false, and leaves the member as it was.
/// </summary>
internal sealed class XmlField(string name, Func<Func<QVObject, string, bool>> makeReader,
    Func<Func<QVObject, string?>> makeWriter)
{
    // Readers and writers are compiled when they are first needed: most records are only read, and many are never met.
    private Func<QVObject, string, bool>? reader;
    /// <summary>
    /// Two threads may both find this null and build a writer. Both do the same, so it doesn't
    /// matter which one stays.
    /// </summary>
    private Func<QVObject, string?>? writer;

    public string Name { get; } = name;

    public bool Read(QVObject record, string text)
    {
        reader ??= makeReader();
        return reader(record, text);
    }

    /// <summary>
    /// Null means that XmlPlan writes no attribute at all.
    /// </summary>
    public string? Write(QVObject record)
    {
        writer ??= makeWriter();
        return writer(record);
    }

    public static XmlField Of(MemberInfo member)
    {
        var record = Expression.Parameter(typeof(QVObject));
        var text = Expression.Parameter(typeof(string));
        var place = Expression.MakeMemberAccess(Expression.Convert(record, member.DeclaringType!), member);
        // The expressions are built at once and only compiled later, so a member without an XML
        // form already fails when its plan is built.
        var (read, write) = place.Type.IsEnum ? Enumeration(member, place, text) : Value(member, place, text);
        // The text is accepted and dropped: true keeps the plan from logging it as invalid.
        // SetterOf must give null for these members, or its setter would be used instead.
        if (member.IsDefined(typeof(XmlReadOutAttribute), inherit: false)) read = Expression.Constant(true);
        return new XmlField(XmlPlan.NameOf(member), () => SetterOf(member) is { } setter
            ? setter.Read
            : Expression.Lambda<Func<QVObject, string, bool>>(read, record, text).Compile(),
            () => Expression.Lambda<Func<QVObject, string?>>(write, record).Compile());
    }

    /// <summary>
    /// The setter for a member; null for fields, flags, numbers of unusual length, and members that are only written.
    /// </summary>
    private static XmlSetter? SetterOf(MemberInfo member)
    {
        if (member is not PropertyInfo { PropertyType: var type } property
                || member.IsDefined(typeof(XmlReadOutAttribute), inherit: false))
            return null;
        if (!type.IsEnum) return XmlSetter.Of(property, ReaderOf(member, type));
        // Flags may be several names joined by commas, which the expression path reads through
        // EnumNames.
        if (type.IsDefined(typeof(FlagsAttribute), inherit: false)) return null;
        if (type.GetEnumUnderlyingType() != typeof(int)) return null;
        var unknown = member.GetCustomAttribute<UnknownAsAttribute>(inherit: false)?.Member ?? 0;
        // The attribute holds a boxed member of the enumeration. The cast to int works because
        // other underlying types were turned away above.
        return XmlSetter.OfNames(property, (int)unknown,
            member.IsDefined(typeof(WithoutBlanksAttribute), inherit: false));
    }

    /// <summary>
    /// Finds the overload whose out parameter has exactly the member's type; null if there is none.
    /// </summary>
    private static MethodInfo? ReaderOf(MemberInfo member, Type type)
    {
        var name = member.IsDefined(typeof(OrNoDateAttribute), inherit: false)
            ? nameof(XmlValues.ReadOrNoDate)
            : nameof(XmlValues.Read);
        return typeof(XmlValues).GetMethod(name, [typeof(string), type.MakeByRefType()]);
    }

    /// <summary>
    /// Reads and writes an enumeration. A name that it doesn't know isn't an error, and gives the default member.
    /// </summary>
    private static (Expression Read, Expression Write) Enumeration(MemberInfo member, Expression place, Expression text)
    {
        var chosen = member.GetCustomAttribute<UnknownAsAttribute>(inherit: false)?.Member;
        // The chosen member must be of the enumeration's own type, or building the constant
        // throws.
        var unknown = Expression.Constant(chosen ?? Activator.CreateInstance(place.Type), place.Type);
        var names = typeof(EnumNames<>).MakeGenericType(place.Type);
        if (member.IsDefined(typeof(WithoutBlanksAttribute), inherit: false))
            text = Expression.Call(text, nameof(string.Replace), typeArguments: null, Expression.Constant(" "),
                Expression.Constant(""));
        // Read and Write are found by their names as text, so renaming them in EnumNames would
        // only fail at run time.
        var read = Expression.Call(names, "Read", typeArguments: null, text, unknown);
        return (Expression.Block(Expression.Assign(place, read), Expression.Constant(true)),
            Expression.Call(names, "Write", typeArguments: null, place));
    }

    private static (Expression Read, Expression Write) Value(MemberInfo member, Expression place, Expression text)
    {
        var read = ReaderOf(member, place.Type);
        var write = typeof(XmlValues).GetMethod(member.IsDefined(typeof(OrNoDateAttribute), inherit: false)
            ? nameof(XmlValues.WriteOrNoDate)
            : nameof(XmlValues.Write), [place.Type]);
        // Both directions must exist, even for a member that is only written, because this runs
        // before Of replaces its reader.
        if (read == null || write == null)
            throw new InvalidOperationException(
                $"{member.DeclaringType!.Name}.{member.Name} has no XML form: mark it [NotXml].");
        // The text is read into a variable first, and AndAlso skips the assignment if that fails.
        // This is what leaves the member as it was after a broken text.
        var value = Expression.Variable(place.Type);
        return (Expression.Block([value], Expression.AndAlso(Expression.Call(read, text, value),
            Expression.Block(Expression.Assign(place, value), Expression.Constant(true)))),
                Expression.Call(write, place));
    }
}
