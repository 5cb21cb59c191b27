namespace Quorvane.Sounds;

/// <summary>Each drum is struck once, and the same stroke sounds wherever the song has its letter.</summary>
public static class DrumSet
{
    private static readonly Dictionary<char, (float[] Stroke, double Place)> Drums = new()
    {
        ['k'] = (Stroke(0.35, 0, (time, _) => 0.42 * Skin(time, 46, 3.4, 32) * Math.Exp(-time * 11)), 0),
        ['t'] = (Stroke(0.5, 0, (time, _) => 0.32 * Skin(time, 82, 1.6, 20) * Math.Exp(-time * 9)), -0.4),
        ['s'] = (Stroke(0.3, 900, (time, noise) =>
            0.27 * noise * Math.Exp(-time * 19) + 0.15 * Skin(time, 190, 0, 0) * Math.Exp(-time * 26)), 0.1),
        ['h'] = (Stroke(0.09, 6000, (time, noise) => 0.12 * noise * Math.Exp(-time * 55)), 0.45),
        ['o'] = (Stroke(0.4, 6000, (time, noise) => 0.09 * noise * Math.Exp(-time * 11)), 0.45),
    };

    public static void Play(Stage stage, char drum, double start, double volume)
    {
        if (!Drums.TryGetValue(drum, out var struck)) return;
        float left = Stage.Share(0, struck.Place) * (float)volume, right = Stage.Share(1, struck.Place) * (float)volume;
        for (int i = 0; i < struck.Stroke.Length; i++)
            stage.Add((int)(start * Stage.Rate) + i, struck.Stroke[i] * left, struck.Stroke[i] * right);
    }

    /// <summary>A tone that falls to its pitch: by this many periods in all, and this fast.</summary>
    private static double Skin(double time, double pitch, double fall, double pace) =>
        Math.Sin(Math.Tau * (pitch * time + fall * (1 - Math.Exp(-time * pace))));

    /// <param name="above">Noise has only tones above this pitch, and few that hiss.</param>
    /// <param name="sound">Gets the time since the stroke, and noise.</param>
    private static float[] Stroke(double seconds, double above, Func<double, float, double> sound)
    {
        Filter deep = new() { Pitch = above }, high = new() { Pitch = 9000 };
        uint noise = 0x9e3779b9;
        var stroke = new float[(int)(seconds * Stage.Rate)];
        for (int i = 0; i < stroke.Length; i++)
        {
            noise ^= noise << 13; noise ^= noise >> 17; noise ^= noise << 5;
            float hiss = high.Low(noise / (float)uint.MaxValue * 2 - 1);
            double end = Math.Min(1, (stroke.Length - i) / 400.0);
            stroke[i] = (float)(sound(i / (double)Stage.Rate, hiss - deep.Low(hiss)) * end);
        }
        return stroke;
    }
}
