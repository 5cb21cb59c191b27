/*
 * Measures a whole song so that Track.Save can work out its gain. Each side passes through two
 * filters in turn, its power is gathered per tenth of a second and added to the other side's, and
 * the averages of overlapping blocks are gated twice.
 */
namespace Quorvane.Sounds;

/// <summary>Loudness as ITU-R BS.1770 defines it: as the ear hears it, without the silent parts.</summary>
public static class LoudnessMeter
{
    private const int HopsPerSecond = 10, HopsPerBlock = 4;
    private const double Silence = -70, BelowMean = 10;

    /// <summary>In LUFS.</summary>
    public static double Measure(IEnumerable<float[]> sides, int rate)
    {
        int hop = rate / HopsPerSecond;
        double[] power = [];
        foreach (float[] side in sides)
        {
            var heard = Filter(Filter(Array.ConvertAll(side, sample => (double)sample), Head(rate)), Ear(rate));
            // The first side sets the number of hops, so later ones must be at least as long.
            // Samples after the last whole hop don't count.
            if (power.Length == 0) power = new double[side.Length / hop];
            for (int i = 0; i < power.Length * hop; i++) power[i / hop] += heard[i] * heard[i] / hop;
        }
        // Blocks of four hops start at every hop, so 10 hops give 7 blocks. With fewer than four
        // hops, or no block above Silence, Measure throws.
        var blocks = Enumerable.Range(0, power.Length - HopsPerBlock + 1)
            .Select(at => power.AsSpan(at, HopsPerBlock).ToArray().Average())
            .Where(block => Level(block) > Silence).ToList();
        double mean = Level(blocks.Average());
        // The second gate depends on the mean of the first: at a mean of -20, only blocks above
        // -30 count.
        return Level(blocks.Where(block => Level(block) > mean - BelowMean).Average());
    }

    /// <summary>
    /// Zero power gives minus infinity, which the first gate drops.
    /// </summary>
    private static double Level(double power) => -0.691 + 10 * Math.Log10(power);

    /// <summary>The head lifts high sounds by 4 dB.</summary>
    private static double[] Head(int rate)
    {
        const double pitch = 1681.974450955533, sharpness = 0.7071752369554196;
        double high = Math.Pow(10, 3.999843853973347 / 20), middle = Math.Pow(high, 0.4996667741545416);
        double k = Math.Tan(Math.PI * pitch / rate), whole = 1 + k / sharpness + k * k;
        return [(high + middle * k / sharpness + k * k) / whole, 2 * (k * k - high) / whole,
            (high - middle * k / sharpness + k * k) / whole,
            2 * (k * k - 1) / whole, (1 - k / sharpness + k * k) / whole];
    }

    /// <summary>The ear misses low sounds.</summary>
    private static double[] Ear(int rate)
    {
        const double pitch = 38.13547087602444, sharpness = 0.5003270373238773;
        double k = Math.Tan(Math.PI * pitch / rate), whole = 1 + k / sharpness + k * k;
        return [1, -2, 1, 2 * (k * k - 1) / whole, (1 - k / sharpness + k * k) / whole];
    }

    /// <summary>
    /// Expects three factors for the input, then two for earlier output, already divided by the
    /// leading one.
    /// </summary>
    private static double[] Filter(double[] sound, double[] by)
    {
        var filtered = new double[sound.Length];
        var (in1, in2, out1, out2) = (0.0, 0.0, 0.0, 0.0);
        for (int i = 0; i < sound.Length; i++)
        {
            double now = by[0] * sound[i] + by[1] * in1 + by[2] * in2 - by[3] * out1 - by[4] * out2;
            (in1, in2, out1, out2) = (sound[i], in1, now, out1);
            filtered[i] = now;
        }
        return filtered;
    }
}
