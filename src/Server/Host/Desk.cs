namespace Quorvane.Server;

/// <summary>Who does slow work: strangers can't keep the whole machine busy, nor hold up the others' desks.</summary>
internal enum Desk
{
    Passwords, Reports, Frames, Tables,

    /// <summary>The judge does one after another on a thread of its own, but whoever waits for that holds one, too.</summary>
    Battles,
}
