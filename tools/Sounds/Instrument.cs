namespace Quorvane.Sounds;

/// <summary>A few players of one part, each slightly out of tune and at its own place. Times are in seconds.</summary>
/// <param name="Players">An odd number: then neighbours differ in tuning.</param>
public sealed record Instrument(Wave Wave, int Players, double Volume)
{
    private const int Period = 4096;

    /// <summary>Pitch of the filter: where it begins, where it moves to, and how long that takes.</summary>
    public (double From, double To, double Time) Brightness { get; init; } = (2500, 1000, 0.3);

    /// <summary>How far the outermost players stand from the middle; 1 is the side.</summary>
    public double Width { get; init; } = 0.5;

    public double Attack { get; init; } = 0.01;
    public double Release { get; init; } = 0.12;

    /// <summary>How soon a held note has faded to a third; 0 keeps it.</summary>
    public double Fade { get; init; }

    public static readonly Instrument
        Strings = new(Wave.Saw, 5, 0.032) { Brightness = (500, 1800, 1.2), Width = 1, Attack = 0.35, Release = 0.7 },
        Bass = new(Wave.Saw, 1, 0.25) { Brightness = (1000, 280, 0.12), Width = 0, Fade = 1.1, Release = 0.06 },
        Violin = new(Wave.Saw, 3, 0.13) { Brightness = (900, 1700, 0.2), Width = 0.7, Attack = 0.05, Fade = 2.5 },
        Horn = new(Wave.Saw, 3, 0.14) { Brightness = (1200, 3200, 0.08), Width = 0.7, Attack = 0.015, Fade = 1.6 },
        Bell = new(Wave.Chime, 3, 0.062)
        {
            Brightness = (6000, 2200, 0.25), Width = 1, Attack = 0.003, Fade = 0.3, Release = 0.4,
        },
        Harp = new(Wave.Saw, 3, 0.12)
        {
            Brightness = (3600, 600, 0.09), Width = 1, Attack = 0.003, Fade = 0.25, Release = 0.25,
        };

    public void Play(Stage stage, double pitch, double start, double length)
    {
        const double outOfTune = 0.0035;
        const int step = 32; // samples between two moves of the filter
        var table = Waves[Wave];
        int first = (int)(start * Stage.Rate), count = (int)((length + Release) * Stage.Rate);
        var (phases, paces) = (new double[Players], new double[Players]);
        var places = new (float Left, float Right)[Players];
        for (int player = 0; player < Players; player++)
        {
            double place = Part(player) * Width;
            phases[player] = (first * 0.618034 + player * 0.754878) % 1;
            paces[player] = pitch * (1 + outOfTune * Part(player * 2 % Players)) / Stage.Rate;
            places[player] = (Stage.Share(0, place), Stage.Share(1, place));
        }
        Filter leftFilter = default, rightFilter = default;
        double level = 0, next = 0, bend = 1;
        for (int i = 0; i < count; i++)
        {
            double time = i / (double)Stage.Rate;
            if (i % step == 0)
            {
                var (from, to, move) = Brightness;
                leftFilter.Pitch = rightFilter.Pitch = to + (from - to) * Math.Exp(-time / move);
                // Held notes begin to tremble after a moment.
                bend = 1 + 0.003 * Math.Clamp(time * 2 - 0.6, 0, 1) * Math.Sin(time * 5 * Math.Tau);
                level = Level(time, length);
                next = Level(time + (double)step / Stage.Rate, length);
            }
            float left = 0, right = 0;
            for (int player = 0; player < Players; player++)
            {
                double at = phases[player] * Period, phase = phases[player] + paces[player] * bend;
                int index = (int)at;
                float sound = table[index] + (table[index + 1] - table[index]) * (float)(at - index);
                phases[player] = phase >= 1 ? phase - 1 : phase;
                left += sound * places[player].Left;
                right += sound * places[player].Right;
            }
            float volume = (float)((level + (next - level) * (i % step) / step) * Volume);
            stage.Add(first + i, leftFilter.Low(left) * volume, rightFilter.Low(right) * volume);
        }
    }

    /// <summary>From -1 for the first player to 1 for the last.</summary>
    private double Part(int player) => Players == 1 ? 0 : 2.0 * player / (Players - 1) - 1;

    private double Level(double time, double length)
    {
        double rise = Math.Min(1, time / Attack), fall = Math.Clamp((length + Release - time) / Release, 0, 1);
        return rise * fall * fall * (Fade > 0 ? Math.Exp(-time / Fade) : 1);
    }

    /// <summary>One period of each, and the first sample once more.</summary>
    private static readonly Dictionary<Wave, float[]> Waves = new[] { Wave.Chime, Wave.Saw }
        .ToDictionary(wave => wave, wave => Enumerable.Range(0, Period + 1)
            .Select(i => (float)Voice.Shape(wave, i / (double)Period, 0)).ToArray());
}
