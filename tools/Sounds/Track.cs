using System.Diagnostics;

namespace Quorvane.Sounds;

/// <summary>Mixes voices to one channel and stores them as Ogg with the system's encoder.</summary>
public static class Track
{
    public const int Rate = 22050;

    public static float[] Effect(params Voice[] voices)
    {
        var track = new float[(int)(voices.Max(voice => voice.Start + voice.Length) * Rate) + 200];
        foreach (var voice in voices)
            voice.Play(track);
        return track;
    }

    /// <summary>Repeats the sound more and more quietly. Run twice over a loop, the echo of its end reaches its beginning.</summary>
    public static void Echo(float[] loop, double seconds, float strength)
    {
        int distance = (int)(seconds * Rate);
        var dry = (float[])loop.Clone();
        float part = strength;
        for (int step = 1; step <= 4; step++, part *= strength)
            for (int i = 0; i < loop.Length; i++)
                loop[(i + distance * step) % loop.Length] += dry[i] * part;
    }

    /// <summary>How loud its loudest moment is to the ear, which hears deep tones less.</summary>
    private static float Loudness(float[] track)
    {
        const int moment = Rate / 12;
        const float deep = 0.93f; // lets pass what is above about 250 Hz
        double sum = 0, most = 0;
        var heard = new float[track.Length];
        for (int i = 1; i < track.Length; i++)
        {
            heard[i] = deep * (heard[i - 1] + track[i] - track[i - 1]);
            sum += heard[i] * heard[i] - (i >= moment ? heard[i - moment] * heard[i - moment] : 0);
            most = Math.Max(most, sum);
        }
        return (float)Math.Sqrt(most / moment);
    }

    /// <param name="loudness">All of a kind are equally loud, whatever their peaks, as far as none is cut off.</param>
    public static void Save(string file, float[] track, float loudness, int quality)
    {
        const float highest = 0.9f;
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        float loudest = track.Max(Math.Abs), gain = loudest > 0 ? Math.Min(highest / loudest, loudness / Loudness(track)) : 0;
        var start = new ProcessStartInfo("oggenc",
            ["--quiet", "--raw", "--raw-chan", "1", "--raw-bits", "16", "--raw-rate", $"{Rate}", "--serial", "1", "--quality", $"{quality}", "--output", file, "-"])
        { RedirectStandardInput = true };
        using var encoder = Process.Start(start) ?? throw new InvalidOperationException("oggenc didn't start.");
        using (var samples = new BinaryWriter(encoder.StandardInput.BaseStream))
            foreach (float sample in track)
                samples.Write((short)(Math.Clamp(sample * gain, -1, 1) * short.MaxValue));
        encoder.WaitForExit();
        if (encoder.ExitCode != 0) throw new InvalidOperationException($"oggenc failed on {file}.");
    }
}
