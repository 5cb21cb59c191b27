namespace Quorvane.Game;

/// <summary>A link on a journey: the seconds since its start, and how many it takes.</summary>
public readonly record struct Leg(int From, int To, double Elapsed, double Duration)
{
    /// <summary>0 to 1. A link without time is passed at once.</summary>
    public float Part => Duration <= 0 ? 1 : (float)Math.Clamp(Elapsed / Duration, 0, 1);
}
