using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// A page of the events menu: one kind of event, and the header that leads to it. It fills itself whenever it is shown.
/// </summary>
public abstract class EventPage : Component
{
    /// <summary>The menu puts it beside the others.</summary>
    public EventsMenuHeader header = null!;

    /// <summary>The kind of challenge that it shows; null for the tournament.</summary>
    public virtual ChallengeType? Kind => null;

    /// <summary>An event of this kind is running, or ended so recently that it can still be looked at.</summary>
    public abstract bool HasEvent { get; }

    /// <summary>The text below the header's title.</summary>
    public virtual string Subtitle => "";
}
