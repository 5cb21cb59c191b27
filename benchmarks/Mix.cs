namespace Quorvane.Bench;

/// <summary>Sounds laid over each other. Loudness is reckoned as ITU-R BS.1770 does: as the ear takes it, without the silent parts.</summary>
internal sealed class Mix(double seconds)
{
    public const int Rate = 48000;

    /// <summary>Loudness is measured in blocks of 0.4 s that begin every 0.1 s.</summary>
    private const int Hop = Rate / 10, Hops = 4;

    private const double Silence = -70, BelowMean = 10;

    /// <summary>The standard's two filters at this rate: the head, which lifts high sounds, and the ear, which loses deep ones.</summary>
    private static readonly double[][] Filters =
        [[1.53512485958697, -2.69169618940638, 1.19839281085285, -1.69065929318241, 0.73248077421585], [1, -2, 1, -1.99004745483398, 0.99007225036621]];

    private readonly float[][] sides = [new float[(int)(seconds * Rate)], new float[(int)(seconds * Rate)]];

    public float Peak => sides.Max(static side => side.Max(MathF.Abs));

    /// <summary>Samples that no loudspeaker can play: each is a small crack.</summary>
    public int TooLoud => sides.Sum(static side => side.Count(static sample => MathF.Abs(sample) > 1));

    /// <summary>The loudness in LUFS.</summary>
    public double Loudness
    {
        get
        {
            var power = new double[sides[0].Length / Hop];
            foreach (var side in sides)
            {
                var heard = Filters.Aggregate(Array.ConvertAll(side, static sample => (double)sample), Filter);
                for (var i = 0; i < power.Length * Hop; i++) power[i / Hop] += heard[i] * heard[i] / Hop;
            }
            var blocks = Enumerable.Range(0, power.Length - Hops + 1).Select(at => power.AsSpan(at, Hops).ToArray().Average()).Where(static block => Level(block) > Silence).ToList();
            var mean = Level(blocks.Average());
            return Level(blocks.Where(block => Level(block) > mean - BelowMean).Average());
        }
    }

    /// <summary>Adds what a sound that began with one sample, and begins again at its end, plays from another one on.</summary>
    public void Add(float[] sound, int start, int from, int to, float left, float right)
    {
        to = Math.Min(to, sides[0].Length);
        for (var i = from; i < to; i++)
        {
            var at = (i - start) * 2 % sound.Length;
            sides[0][i] += sound[at] * left;
            sides[1][i] += sound[at + 1] * right;
        }
    }

    private static double Level(double power) => -0.691 + 10 * Math.Log10(power);

    private static double[] Filter(double[] sound, double[] by)
    {
        var filtered = new double[sound.Length];
        var (in1, in2, out1, out2) = (0.0, 0.0, 0.0, 0.0);
        for (var i = 0; i < sound.Length; i++)
        {
            var now = by[0] * sound[i] + by[1] * in1 + by[2] * in2 - by[3] * out1 - by[4] * out2;
            (in1, in2, out1, out2) = (sound[i], in1, now, out1);
            filtered[i] = now;
        }
        return filtered;
    }
}
