namespace Quorvane.Sounds;

public enum Wave { Sine, Soft, Bell, Chime, Pulse, Saw, Noise, Rumble }

/// <summary>
/// One tone that glides from one pitch to another and dies away. Times are in seconds, pitches in hertz.
/// </summary>
public sealed record Voice(Wave Wave, double From, double To, double Length, double Volume = 0.5, double Start = 0)
{
    public double Attack { get; init; } = 0.004;

    /// <summary>How fast the tone fades: 0 keeps it up to its end, 1 is a straight line, more is a pluck.</summary>
    public double Decay { get; init; } = 2;

    /// <summary>Its rate in hertz, and its depth as a fraction of the pitch.</summary>
    public (double Rate, double Depth) Vibrato { get; init; }

    /// <summary>Adds the tone to a track, up to the track's end.</summary>
    public void Play(float[] track)
    {
        int first = (int)(Start * Track.Rate), count = (int)(Length * Track.Rate);
        double phase = 0, smooth = 0, held = 0;
        uint noise = 0x9e3779b9 + (uint)first;
        for (int i = 0; i < count; i++)
        {
            int at = first + i;
            if (at >= track.Length) return;
            double time = i / (double)Track.Rate, part = i / (double)count;
            double pitch =
                From * Math.Pow(To / From, part) * (1 + Vibrato.Depth * Math.Sin(time * Vibrato.Rate * Math.Tau));
            double before = phase;
            phase += pitch / Track.Rate;
            if (Wave is Wave.Noise or Wave.Rumble && Math.Floor(phase * 2) != Math.Floor(before * 2))
            {
                noise ^= noise << 13; noise ^= noise >> 17; noise ^= noise << 5;
                held = noise / (double)uint.MaxValue * 2 - 1;
            }
            smooth += (held - smooth) * (Wave == Wave.Rumble ? 0.12 : 0.6);
            double level = Math.Min(1, time / Attack) * Math.Pow(1 - part, Decay) * Math.Min(1, (count - i) / 60.0);
            track[at] += (float)(Shape(Wave, phase, smooth) * level * Volume);
        }
    }

    public static double Shape(Wave wave, double phase, double noise) => wave switch
    {
        Wave.Sine => Math.Sin(phase * Math.Tau),
        Wave.Soft => Harmonics(phase, 4, n => n % 2 == 1 ? 1.0 / (n * n) : 0),
        Wave.Bell => Math.Sin(phase * Math.Tau + 1.4 * Math.Sin(phase * Math.Tau * 3.5)),
        // A bell's overtones don't fit the scale; these are mostly octaves, and don't clash with a chord.
        Wave.Chime => Math.Sin(phase * Math.Tau + 1.2 * Math.Sin(phase * Math.Tau * 3)),
        Wave.Pulse => Harmonics(phase, 9, n => n % 2 == 1 ? 0.8 / n : 0),
        Wave.Saw => Harmonics(phase, 9, n => 0.6 / n),
        Wave.Rumble => noise * 2.2,
        _ => noise,
    };

    /// <summary>A few partials in place of sharp corners, so that high tones don't hiss.</summary>
    private static double Harmonics(double phase, int count, Func<int, double> strength)
    {
        double sum = 0;
        for (int n = 1; n <= count; n++)
            if (strength(n) is not 0 and var volume)
                sum += Math.Sin(phase * n * Math.Tau) * volume;
        return sum;
    }
}
