using System.Buffers.Binary;
using System.Diagnostics;
using Quorvane.Engine;
using Quorvane.Window;

namespace Quorvane.Tests;

public sealed class SoundDeviceTests
{
    private const int PipeSize = 65536;

    /// <summary>Opens the loudspeakers with a configuration of the system's own that names this kind of card.</summary>
    private static ISoundDevice Open(string card, string more = "")
    {
        var file = Path.GetTempFileName();
        File.WriteAllText(file, $"pcm.!default {{ type {card} {more} }}\nctl.!default {{ type {card} }}");
        WindowFixture.SetNative("ALSA_CONFIG_PATH", file);
        WaitUntilClosed();
        return RaylibSound.Open();
    }

    /// <summary>Opens a card that writes down what it is given, into a pipe.</summary>
    private static (ISoundDevice Device, FileStream Pipe) OpenPipe(int filled)
    {
        var path = Path.GetTempFileName() + ".pipe";
        Process.Start("mkfifo", path).WaitForExit();
        var pipe = new FileStream(path, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite, bufferSize: 0);
        pipe.Write(new byte[filled]);
        return (Open("file", $"slave.pcm {{ type null }} file \"{path}\""), pipe);
    }

    private static async Task ClosePipe(FileStream pipe)
    {
        await pipe.DisposeAsync();
        WaitUntilClosed();
    }

    /// <summary>Disposing a device waits only a moment for it to close.</summary>
    private static void WaitUntilClosed() => SpinWait.SpinUntil(static () => !Raylib_cs.Raylib.IsAudioDeviceReady());

    [Fact]
    public async Task Looping_music_plays_again_and_again()
    {
        if (!OperatingSystem.IsLinux()) return;
        using var session = new Session();
        using var scope = session.Use();
        var (device, pipe) = OpenPipe(filled: 0);
        (await device.Load(File.ReadAllBytes(WindowFixture.File("tone.ogg")), "music"))!.Play(loops: true);
        // A round lasts a third of a second: 150,000 bytes at most, and silence has none that count.
        var (heard, part) = (0, new byte[PipeSize]);
        for (var i = 0; i < 5000 && heard < 1_000_000; i++)
        {
            device.Update();
            var count = pipe.Read(part);
            heard += count - part.AsSpan(0, count).Count((byte)0);
            Thread.Sleep(1);
        }
        device.Dispose();
        await ClosePipe(pipe);
        Assert.InRange(heard, 1_000_000, int.MaxValue);
    }

    /// <summary>A device that was lost in a restart of the sound server never takes what is played.</summary>
    [Fact]
    public async Task A_sound_device_that_has_gone_away_doesnt_hold_up_the_game()
    {
        if (!OperatingSystem.IsLinux()) return;
        using var session = new Session();
        using var scope = session.Use();
        var (device, pipe) = OpenPipe(filled: PipeSize);
        Assert.IsType<RaylibSound>(device);
        (await device.Load(File.ReadAllBytes(WindowFixture.File("tone.ogg")), "music"))!.Play(loops: true);
        await Task.Run(device.Dispose).WaitAsync(TimeSpan.FromSeconds(30));
        Assert.True(Raylib_cs.Raylib.IsAudioDeviceReady());
        await ClosePipe(pipe);
    }

    /// <summary>Small files that unpack to large ones: a server may have thousands.</summary>
    [Fact]
    public async Task However_many_sounds_are_played_they_dont_fill_the_memory()
    {
        const int rate = 8000, seconds = 10;
        using var session = new Session();
        using var scope = session.Use();
        using var device = Open("null");
        var silence = new byte[44 + rate * seconds];
        "RIFF    WAVEfmt "u8.CopyTo(silence);
        foreach (var (at, value) in ((int, int)[])[(16, 16), (20, 1 + (1 << 16)), (24, rate), (28, rate),
            (32, 1 + (8 << 16)), (40, rate * seconds)])
            BinaryPrimitives.WriteInt32LittleEndian(silence.AsSpan(at), value);
        "data"u8.CopyTo(silence.AsSpan(36));

        async Task Play(int count)
        {
            for (var i = 0; i < count; i++) (await device.Load(silence, "silence"))!.Play(loops: i % 2 == 0);
        }

        await Play(100);
        var before = Environment.WorkingSet;
        await Play(200);
        // Each held whole would take four million bytes.
        Assert.InRange(Environment.WorkingSet - before, long.MinValue, 400_000_000);
    }

    [Fact]
    public async Task All_kinds_of_sound_play_loop_and_end_and_without_a_sound_card_the_game_is_silent()
    {
        using var session = new Session();
        using var scope = session.Use();
        var lines = new List<string>();
        Log.Current.Add(line => lines.Add(line.Text));
        Assert.IsType<SilentSound>(Open("hw"));
        Assert.Equal(["There is no sound device, so the game is silent."], lines);

        using var device = Open("null");
        Assert.IsType<RaylibSound>(device);
        device.IsMuted = true;
        Assert.Equal(0, Raylib_cs.Raylib.GetMasterVolume());
        device.IsMuted = false;
        foreach (var name in new[] { "tone.ogg", "tone.mp3", "tone.wav" })
        {
            var file = File.ReadAllBytes(WindowFixture.File(name));
            // Names from a server may lie about the format.
            var sound = (await device.Load(file, "music"))!;
            Assert.InRange(sound.Length, 0.29, 0.4);
            var (once, endless) = (sound.Play(loops: false), sound.Play(loops: true));
            LetEnd(once);
            Assert.Equal((false, true), (once.IsPlaying, endless.IsPlaying));
            sound.Dispose();
            Assert.False(endless.IsPlaying);
            endless.Set(1, 0);

            Assert.Null(await device.Load(file[..20], name));
        }

        // A long one is read as it plays.
        var streamed = (await device.Load(SoundFileTests.ToneOfLength(1_000_000), "music"))!.Play(loops: false);
        LetEnd(streamed);
        Assert.False(streamed.IsPlaying);

        void LetEnd(IDeviceVoice voice)
        {
            for (var i = 0; i < 30_000 && voice.IsPlaying; i++)
            {
                device.Update();
                Thread.Sleep(2);
            }
        }
    }
}
