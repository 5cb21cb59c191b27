namespace Quorvane.Server;

/// <summary>
/// Marks what is done when a reminder's date has come: <c>static void End(Ask ask,
/// int id)</c> for those that <see cref="World.Remind"/> sets, <c>static DateTime
/// EndMonth(Ask ask, DateTime due)</c> for what repeats and returns its next date.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class ReminderAttribute(string kind) : Attribute
{
    public string Kind { get; } = kind;

    /// <summary>
    /// For events that come again and again: the most days between two
    /// dates. A date that is further ahead was set by a wrong clock.
    /// </summary>
    public int Days { get; init; }

    /// <summary>
    /// Goods or crew are waiting for the event: if its date is further ahead than <see cref="Days"/>, it is brought
    /// forward, not forgotten.
    /// </summary>
    public bool IsKept { get; init; }

    /// <summary>A piece of long work: it gets a turn of its own, after all waiting calls.</summary>
    public bool CanWait { get; init; }

    /// <summary>
    /// A player is waiting for the event without making a call: the server triggers it on its date even if nobody
    /// calls. A recurring event can't be awaited: the server would look for it for ever.
    /// </summary>
    public bool IsAwaited { get; init; }
}
