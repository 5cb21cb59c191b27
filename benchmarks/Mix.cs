using Quorvane.Sounds;

namespace Quorvane.Bench;

/// <summary>Sounds laid over each other.</summary>
internal sealed class Mix(double seconds)
{
    public const int Rate = 48000;

    private readonly float[][] sides = [new float[(int)(seconds * Rate)], new float[(int)(seconds * Rate)]];

    public float Peak => sides.Max(static side => side.Max(MathF.Abs));

    /// <summary>Samples that no loudspeaker can play: each is a small click.</summary>
    public int ClippedSamples => sides.Sum(static side => side.Count(static sample => MathF.Abs(sample) > 1));

    /// <summary>The loudness in LUFS.</summary>
    public double Loudness => LoudnessMeter.Measure(sides, Rate);

    /// <summary>Adds what a looping sound that began at one sample plays between two others.</summary>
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
}
