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

    public static void Save(string file, float[] track, float peak, int quality)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        float loudest = track.Max(Math.Abs), gain = loudest > 0 ? peak / loudest : 0;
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
