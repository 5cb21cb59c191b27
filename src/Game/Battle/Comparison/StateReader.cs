using System.Collections;
using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Passes the fields of one class to a <see cref="StepSink"/>. Numbers count as they are, other objects of the battle
/// by their ids, lists by their entries, dictionaries by their size. What is drawn, heard or translated is left out by
/// its type, the rest by <see cref="NotStateAttribute"/>.
/// </summary>
internal sealed class StateReader
{
    private const BindingFlags Own =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>
    /// Used in place of the id of an object that is missing or destroyed. Real ids are never below 0.
    /// </summary>
    private const long Nothing = -1, Destroyed = -2;

    private static readonly ConcurrentDictionary<Type, StateReader> Known = [];

    private readonly Action<object, StepSink> read;

    private StateReader(Type type)
    {
        var thing = Expression.Parameter(typeof(object));
        var sink = Expression.Parameter(typeof(StepSink));
        List<Expression> lines = [];
        for (var at = type; at != null && at != typeof(object) && at != typeof(Component); at = at.BaseType)
        {
            if (at.IsDefined(typeof(NotStateAttribute), inherit: false)) continue;
            foreach (var field in at.GetFields(Own).Where(IsState))
            {
                if (Line(field, Expression.Field(Expression.Convert(thing, at), field), sink) is { } line)
                    lines.Add(line);
            }
        }
        read = Expression.Lambda<Action<object, StepSink>>(Expression.Block(lines.Append(Expression.Empty())), thing,
            sink).Compile();
    }

    public static StateReader Of(Type type) => Known.GetOrAdd(type, static t => new StateReader(t));

    public void Read(object thing, StepSink sink) => read(thing, sink);

    private static bool IsState(FieldInfo field) =>
        !field.IsDefined(typeof(NotStateAttribute)) && PropertyOf(field)?.IsDefined(typeof(NotStateAttribute)) != true;

    /// <summary>
    /// The property for which the compiler has made the field: such a field is called &lt;Name&gt;k__BackingField.
    /// </summary>
    private static PropertyInfo? PropertyOf(FieldInfo field)
    {
        if (!field.Name.StartsWith('<')) return null;
        var end = field.Name.IndexOf('>', StringComparison.Ordinal);
        return end > 1 ? field.DeclaringType!.GetProperty(field.Name[1..end], Own) : null;
    }

    private static string NameOf(FieldInfo field) => PropertyOf(field)?.Name ?? field.Name;

    private static Expression? Line(FieldInfo field, Expression value, Expression sink)
    {
        var type = field.FieldType;
        var name = Expression.Constant(NameOf(field));
        if (type == typeof(bool))
            return Add(Expression.Condition(value, Expression.Constant(1L), Expression.Constant(0L)));
        if (type == typeof(double) || type == typeof(decimal)) return Add(value);
        if (type == typeof(float)) return Add(Expression.Convert(value, typeof(double)));
        if (type.IsEnum || type == typeof(int) || type == typeof(long) || type == typeof(short) || type == typeof(byte)
                || type == typeof(uint))
            return Add(Expression.Convert(value, typeof(long)));
        if (!Counts(type)) return null;
        return Expression.Call(typeof(StateReader), nameof(ReadObject), typeArguments: null, name,
            Expression.Convert(value, typeof(object)), sink);

        Expression Add(Expression number) =>
            Expression.Call(sink, nameof(StepSink.Add), typeArguments: null, name, number);
    }

    /// <summary>Whether a field of this type can hold something of the battle.</summary>
    private static bool Counts(Type type)
    {
        if (type.IsArray) return Counts(type.GetElementType()!) || type.GetElementType()!.IsPrimitive;
        if (type.IsGenericType && type.IsAssignableTo(typeof(IEnumerable)))
            return type.GetGenericArguments().Any(static item => Counts(item) || item.IsPrimitive);
        if (Nullable.GetUnderlyingType(type) is { } inner)
            return inner.IsPrimitive || inner == typeof(decimal) || inner.IsEnum;
        return type == typeof(Vector2Double) || type == typeof(Grid) || type.IsAssignableTo(typeof(GameEntity))
            || type.IsAssignableTo(typeof(BattleEntityInterface))
            || type == typeof(CraftInterface) || type.IsDefined(typeof(StepStateAttribute));
    }

    private static void ReadObject(string name, object? value, StepSink sink)
    {
        switch (value)
        {
            case null: sink.Add(name, Nothing); break;
            case Vector2Double place:
                sink.Add(name, place.x);
                sink.Add(name, place.y);
                break;
            case Grid cell: sink.Add(name, cell.ID); break;
            case GameEntity entity: sink.Add(name, entity.IsDestroyed ? Destroyed : entity.Id); break;
            case string: break;
            case IDictionary pairs:
                // Dictionaries have no order that steps rely on, so only their size counts.
                sink.Add(name, pairs.Count);
                break;
            case IEnumerable entries:
                var count = 0;
                foreach (var entry in entries)
                {
                    ReadObject(name, entry, sink);
                    count++;
                }
                sink.Add(name, count);
                break;
            case double number: sink.Add(name, number); break;
            case float number: sink.Add(name, (double)number); break;
            case decimal number: sink.Add(name, number); break;
            case bool yes: sink.Add(name, yes ? 1L : 0L); break;
            case int or long or short or byte or uint or Enum:
                sink.Add(name, Convert.ToInt64(value, System.Globalization.CultureInfo.InvariantCulture));
                break;
            default:
                if (value.GetType().IsDefined(typeof(StepStateAttribute))) Of(value.GetType()).Read(value, sink);
                break;
        }
    }
}
