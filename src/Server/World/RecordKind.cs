/*
 * Finds by reflection which name and id property a class's records are kept under, caches that per
 * class, and reads a record's number through it.
 */
using System.Collections.Concurrent;
using System.Reflection;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>The name and number under which records of a class are kept.</summary>
internal sealed record RecordKind(string Name, PropertyInfo Id)
{
    private static readonly ConcurrentDictionary<Type, RecordKind> All = new();

    public static RecordKind Of(Type type) => All.GetOrAdd(type, static type =>
    {
        var name = XmlPlan.Of(type).RootName;
        // The first match wins: for the root name Question, QuestionId comes before Id.
        var id = type.GetProperty(name + "Id") ?? type.GetProperty(type.Name + "Id") ?? type.GetProperty("Id");
        return new RecordKind(name,
            id ?? throw new InvalidOperationException($"{type.Name} has neither {name}Id nor Id to be kept by."));
    });

    /// <summary>
    /// Unboxing needs an id property of exactly int; a long would throw.
    /// </summary>
    public int IdOf(QVObject record) => (int)Id.GetValue(record)!;
}
