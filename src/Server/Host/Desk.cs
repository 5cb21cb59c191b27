namespace Quorvane.Server;

/// <summary>Who does slow work: strangers can't keep the whole machine busy, nor hold up the others' desks.</summary>
internal enum Desk
{
    Passwords, Reports, Frames,

    /// <summary>The judge has a thread of its own, and an order.</summary>
    Battles,
}
