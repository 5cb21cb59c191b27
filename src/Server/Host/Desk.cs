namespace Quorvane.Server;

/// <summary>Places for slow work: strangers can't keep the whole machine busy, nor hold up the others' desks.</summary>
internal enum Desk
{
    Passwords, Reports, Frames, Tables,

    /// <summary>The judge has threads of its own, but each call that waits for it holds a thread, too.</summary>
    Battles,
}
