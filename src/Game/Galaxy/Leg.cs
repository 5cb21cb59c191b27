namespace Quorvane.Game;

/// <summary>A link on a journey, with the seconds since its start and its travel time.</summary>
public readonly record struct Leg(int From, int To, double Elapsed, double Duration)
{
    /// <summary>The part of the link that is done, from 0 to 1. A link without travel time is passed at once.</summary>
    public float Part => Duration <= 0 ? 1 : (float)Math.Clamp(Elapsed / Duration, 0, 1);
}
