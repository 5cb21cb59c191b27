namespace Quorvane.Sounds;

/// <summary>A loop in stereo. What rings on beyond its end sounds at its beginning.</summary>
public sealed class Stage(int length)
{
    public const int Rate = 44100;

    public float[][] Sides { get; } = [new float[length], new float[length]];

    /// <param name="place">From -1, the left side, to 1.</param>
    public static float Share(int side, double place) => (float)Math.Sqrt((1 + (side == 0 ? -place : place)) / 2);

    public void Add(int at, float left, float right)
    {
        at %= length;
        Sides[0][at] += left;
        Sides[1][at] += right;
    }

    public void Add(Stage other, float volume)
    {
        for (int side = 0; side < 2; side++)
            for (int i = 0; i < length; i++)
                Sides[side][i] += other.Sides[side][i] * volume;
    }

    /// <summary>Repeats everything on the left, on the right and so on, each time softer and duller.</summary>
    public void Echo(double seconds, float strength)
    {
        const int times = 5;
        const float dullness = 0.55f;
        int distance = (int)(seconds * Rate);
        var last = Middle();
        for (int time = 1; time <= times; time++)
        {
            float held = 0;
            for (int i = -64; i < length; i++)
            {
                held += (last[i < 0 ? i + length : i] * strength - held) * (1 - dullness);
                if (i >= 0) last[i] = held;
            }
            float near = Share(time % 2, 0.7), far = Share(time % 2, -0.7);
            for (int i = 0; i < length; i++)
                Add(i + distance * time, last[i] * near, last[i] * far);
        }
    }

    /// <summary>The reverb of a small hall: eight delay lines, four for each side.</summary>
    public Stage Reverb(double seconds)
    {
        const float dullness = 0.35f, deep = 0.035f; // walls swallow high tones, and low ones would only be mud
        int[] ways = [1103, 1319, 1511, 1747, 1999, 2281, 2503, 2801];
        var lines = ways.Select(way => new float[way]).ToArray();
        var keeps = ways.Select(way => (float)Math.Pow(10, -3.0 * way / Rate / seconds)).ToArray();
        var (ends, dull) = (new float[8], new float[8]);
        var (hall, dry) = (new Stage(length), Middle());
        float rumble = 0;
        // The hall is already full of the loop's end when the loop begins.
        for (int i = -Math.Min(length, (int)(seconds * Rate)); i < length; i++)
        {
            float sound = dry[i < 0 ? i + length : i], sum = 0;
            sound -= rumble += (sound - rumble) * deep;
            int turn = i + length;
            for (int way = 0; way < 8; way++)
            {
                float end = lines[way][turn % ways[way]];
                sum += ends[way] = dull[way] += (end * keeps[way] - dull[way]) * (1 - dullness);
            }
            for (int way = 0; way < 8; way++)
                lines[way][turn % ways[way]] = ends[way] - sum / 4 + sound;
            if (i >= 0) hall.Add(i, ends[0] - ends[2] + ends[4] - ends[6], ends[1] - ends[3] + ends[5] - ends[7]);
        }
        return hall;
    }

    private float[] Middle() => [.. Sides[0].Zip(Sides[1], (left, right) => (left + right) / 2)];
}
