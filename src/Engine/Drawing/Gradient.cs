/*
 * Blends between neighbouring keys, for colour and alpha separately, and holds the first and last
 * values beyond the ends. Keys must be added in rising order, as nothing sorts them.
 */
namespace Quorvane.Engine;

/// <summary>Colours along a line from 0 to 1; colour and alpha have keys of their own.</summary>
public sealed class Gradient
{
    public List<(float At, Color Color)> Colors { get; } = [];
    public List<(float At, float Alpha)> Alphas { get; } = [];

    public static Gradient Of(Color start, Color end) => new()
    {
        Colors = { (0, start), (1, end) }, Alphas = { (0, start.A), (1, end.A) },
    };

    public Color At(float share)
    {
        var color = Between(Colors, share, none: Color.White, Color.Lerp);
        // The alpha of the colour keys is discarded here; without alpha keys the result is opaque.
        return color with { A = Between(Alphas, share, none: 1, static (a, b, t) => a + (b - a) * t) };
    }

    private static T Between<T>(List<(float At, T Value)> keys, float share, T none, Func<T, T, float, T> mix)
    {
        if (keys.Count == 0) return none;
        if (share <= keys[0].At) return keys[0].Value;
        for (var i = 1; i < keys.Count; i++)
        {
            // Two keys at 0.5 make a hard step: a share of 0.5 gets the first one's value,
            // anything above blends on from the second.
            if (share > keys[i].At) continue;
            var span = keys[i].At - keys[i - 1].At;
            return span <= 0 ? keys[i].Value : mix(keys[i - 1].Value, keys[i].Value, (share - keys[i - 1].At) / span);
        }
        return keys[^1].Value;
    }
}
