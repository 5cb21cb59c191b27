using System.Collections.Concurrent;
using System.Reflection;

namespace Quorvane.Game;

/// <summary>
/// Sets a property by a plain delegate. An expression does the same, but would have to be compiled at every start, and
/// records have thousands of members.
/// </summary>
internal abstract class XmlSetter
{
    protected delegate bool Parser<T>(string text, out T value);

    private static readonly ConcurrentDictionary<Type, Dictionary<string, int>> Numbers = new();

    public abstract bool Read(QVObject record, string text);
    public abstract void Set(QVObject record, object value);

    /// <param name="reader">The method that reads the text; null if the property is only set.</param>
    public static XmlSetter Of(PropertyInfo property, MethodInfo? reader) =>
        Make(property, property.PropertyType,
            reader?.CreateDelegate(typeof(Parser<>).MakeGenericType(property.PropertyType)));

    /// <summary>Sets an enumeration's member as a number, so that one class is enough for all enumerations.</summary>
    public static XmlSetter OfNames(PropertyInfo property, int unknown, bool withoutBlanks)
    {
        var numbers = Numbers.GetOrAdd(property.PropertyType, static type => NumbersOf(type));
        return Make(property, typeof(int), new Parser<int>((text, out value) =>
        {
            if (!numbers.TryGetValue(withoutBlanks ? text.Replace(" ", "", StringComparison.Ordinal) : text, out value))
                value = unknown;
            return true;
        }));
    }

    private static XmlSetter Make(PropertyInfo property, Type value, Delegate? parser) =>
        (XmlSetter)Activator.CreateInstance(typeof(Setter<,>).MakeGenericType(property.DeclaringType!, value), property,
            parser)!;

    private static Dictionary<string, int> NumbersOf(Type enumeration)
    {
        var numbers = new Dictionary<string, int>();
        foreach (var field in enumeration.GetFields(BindingFlags.Public | BindingFlags.Static))
        {
            var number = (int)field.GetRawConstantValue()!;
            numbers[field.Name] = number;
            if (field.GetCustomAttribute<DisplayNameAttribute>() is { } display) numbers.TryAdd(display.Name, number);
        }
        return numbers;
    }

    private sealed class Setter<TRecord, TValue>(PropertyInfo property, Delegate? parser) : XmlSetter
        where TRecord : QVObject
    {
        private readonly Parser<TValue>? parse = (Parser<TValue>?)parser;
        private readonly Action<TRecord, TValue> set = property.SetMethod!.CreateDelegate<Action<TRecord, TValue>>();

        public override bool Read(QVObject record, string text)
        {
            if (!parse!(text, out var value)) return false;
            set((TRecord)record, value);
            return true;
        }

        public override void Set(QVObject record, object value) => set((TRecord)record, (TValue)value);
    }
}
