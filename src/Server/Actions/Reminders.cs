using System.Collections.Concurrent;
using System.Reflection;

namespace Quorvane.Server;

/// <summary>
/// Events that happen by themselves and belong to no player, or to two: by the kind of their reminder.
/// </summary>
internal static class Reminders
{
    internal sealed record Entry(Action<Ask, int, DateTime> Do, bool CanWait, bool Repeats, int Days,
        bool IsAwaited = false, bool IsKept = false);

    private static readonly ConcurrentDictionary<string, Entry> All = [];

    static Reminders() => Add(typeof(Reminders).Assembly.GetTypes());

    /// <summary>The kinds that begin with the world.</summary>
    public static IEnumerable<string> Repeating =>
        All.Where(static pair => pair.Value.Repeats).Select(static pair => pair.Key);

    /// <summary>
    /// The kinds whose date is never further ahead than some days, and whether an event with a later date must still
    /// come.
    /// </summary>
    public static IEnumerable<(string Kind, int Days, bool IsKept)> Periods => All
        .Where(static pair => pair.Value.Days > 0)
        .Select(static pair => (pair.Key, pair.Value.Days, pair.Value.IsKept));

    /// <summary>The kinds for which players wait without making a call.</summary>
    public static IEnumerable<string> Awaited =>
        All.Where(static pair => pair.Value.IsAwaited).Select(static pair => pair.Key);

    public static Entry Of(string kind) =>
        All.GetValueOrDefault(kind) ?? throw new InvalidOperationException($"Nothing answers the reminder \"{kind}\".");

    /// <summary>Collects the marked methods; tests bring some of their own.</summary>
    public static void Add(params Type[] types)
    {
        foreach (var method in types.SelectMany(static type =>
            type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)))
        {
            if (method.GetCustomAttribute<ReminderAttribute>() is { } reminder
                && !All.TryAdd(reminder.Kind, Read(method, reminder)))
                throw new InvalidOperationException($"{method.DeclaringType!.Name}.{method.Name} answers the reminder \"{reminder.Kind}\", which is already answered.");
        }
    }

    private static Entry Read(MethodInfo method, ReminderAttribute reminder)
    {
        if (method.ReturnType == typeof(void))
        {
            var end = method.CreateDelegate<Action<Ask, int>>();
            return new Entry((ask, id, _) => end(ask, id), reminder.CanWait, Repeats: false, reminder.Days,
                reminder.IsAwaited, reminder.IsKept);
        }
        if (reminder.Days < 1)
            throw new InvalidOperationException($"The reminder \"{reminder.Kind}\" repeats, but its Days are missing.");
        var next = method.CreateDelegate<Func<Ask, DateTime, DateTime>>();
        return new Entry((ask, id, due) =>
        {
            var date = next(ask, due);
            if (date <= due)
                throw new InvalidOperationException(
                    $"The reminder \"{reminder.Kind}\" due at {due:s} repeats at {date:s}, which isn't later.");
            ask.World.Remind(date, reminder.Kind, id);
        }, reminder.CanWait, Repeats: true, reminder.Days);
    }
}
