namespace Quorvane.Engine;

/// <summary>Curves from 0 to 1. From QuadIn on, the order matters: in, out, and in and out for each kind.</summary>
public enum Ease
{
    Immediate, Linear, Spring,
    QuadIn, QuadOut, QuadInOut, CubicIn, CubicOut, CubicInOut, QuartIn, QuartOut, QuartInOut, QuintIn, QuintOut,
    QuintInOut, SineIn, SineOut, SineInOut, ExpoIn, ExpoOut, ExpoInOut, CircIn, CircOut, CircInOut, BounceIn, BounceOut,
    BounceInOut, BackIn, BackOut, BackInOut, ElasticIn, ElasticOut, ElasticInOut,
}

public static class Eases
{
    /// <summary>
    /// The share of the way that is done after a share of the time. 0 and 1 are kept exactly, but Immediate is always
    /// at 1.
    /// </summary>
    public static float At(this Ease ease, float t)
    {
        if (t >= 1 || ease == Ease.Immediate) return 1;
        if (t <= 0) return 0;
        if (ease == Ease.Linear) return t;
        if (ease == Ease.Spring)
        {
            var swing = MathF.Sin(t * MathF.PI * (0.2f + 2.5f * t * t * t)) * MathF.Pow(1 - t, 2.2f);
            return (swing + t) * (1 + 1.2f * (1 - t));
        }

        // The rest come in families of three: in, out, in and out.
        var kind = (ease - Ease.QuadIn) % 3;
        var curve = ease - kind;
        return kind switch
        {
            0 => In(curve, t),
            1 => 1 - In(curve, 1 - t),
            _ => t < 0.5f ? In(curve, t * 2) / 2 : 1 - In(curve, 2 - t * 2) / 2,
        };
    }

    private static float In(Ease curve, float t) => curve switch
    {
        Ease.QuadIn => t * t,
        Ease.CubicIn => t * t * t,
        Ease.QuartIn => t * t * t * t,
        Ease.QuintIn => t * t * t * t * t,
        Ease.SineIn => 1 - MathF.Cos(t * MathF.PI / 2),
        Ease.ExpoIn => MathF.Pow(2, 10 * (t - 1)) - 0.0009765625f * (1 - t),
        Ease.CircIn => 1 - MathF.Sqrt(1 - t * t),
        Ease.BounceIn => 1 - Bounce(1 - t),
        Ease.BackIn => t * t * (2.70158f * t - 1.70158f),
        // Elastic
        _ => -MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1.075f) * (2 * MathF.PI) / 0.3f),
    };

    private static float Bounce(float t)
    {
        const float steep = 7.5625f, width = 2.75f;
        if (t < 1 / width) return steep * t * t;
        if (t < 2 / width) return Hop(1.5f, 0.75f);
        if (t < 2.5f / width) return Hop(2.25f, 0.9375f);
        return Hop(2.625f, 0.984375f);

        // A hop is lowest in its middle.
        float Hop(float middle, float lowest)
        {
            var away = t - middle / width;
            return steep * away * away + lowest;
        }
    }
}
