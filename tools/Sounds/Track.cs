using System.Diagnostics;

namespace Quorvane.Sounds;

/// <summary>Mixes voices to one channel, and stores sounds and songs as Ogg with the system's encoder.</summary>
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

    /// <summary>How loud its loudest moment is to the ear, which hears low tones less well.</summary>
    private static float Loudness(float[] track)
    {
        const int moment = Rate / 12;
        const float deep = 0.93f; // lets through what is above about 250 Hz
        double sum = 0, max = 0;
        var heard = new float[track.Length];
        for (int i = 1; i < track.Length; i++)
        {
            heard[i] = deep * (heard[i - 1] + track[i] - track[i - 1]);
            sum += heard[i] * heard[i] - (i >= moment ? heard[i - moment] * heard[i - moment] : 0);
            max = Math.Max(max, sum);
        }
        return (float)Math.Sqrt(max / moment);
    }

    /// <param name="loudness">All of a kind are equally loud, whatever their peaks, unless that would clip one.</param>
    public static void Save(string file, float[] track, float loudness)
    {
        const float highest = 0.9f;
        float loudest = track.Max(Math.Abs);
        Encode(file, [track], Rate, loudest > 0 ? Math.Min(highest / loudest, loudness / Loudness(track)) : 0);
    }

    /// <summary>Songs are equally loud as a whole.</summary>
    public static void Save(string file, Stage song)
    {
        const double loudness = -22;
        double louder = loudness - LoudnessMeter.Measure(song.Sides, Stage.Rate);
        Encode(file, song.Sides, Stage.Rate, (float)Math.Pow(10, louder / 20));
    }

    private static void Encode(string file, float[][] channels, int rate, float gain)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        var start = new ProcessStartInfo("oggenc",
            ["--quiet", "--raw", "--raw-chan", $"{channels.Length}", "--raw-bits", "16", "--raw-rate", $"{rate}",
            "--serial", "1", "--quality", "1", "--output", file, "-"])
        { RedirectStandardInput = true };
        using var encoder = Process.Start(start) ?? throw new InvalidOperationException("oggenc didn't start.");
        using (var samples = new BinaryWriter(new BufferedStream(encoder.StandardInput.BaseStream, 1 << 16)))
            for (int i = 0; i < channels[0].Length; i++)
                foreach (float[] channel in channels)
                    samples.Write((short)(Math.Clamp(channel[i] * gain, -1, 1) * short.MaxValue));
        encoder.WaitForExit();
        if (encoder.ExitCode != 0) throw new InvalidOperationException($"oggenc failed on {file}.");
    }
}
