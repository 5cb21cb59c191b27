using Quorvane.Engine;
using Raylib_cs;

namespace Quorvane.Window;

/// <summary>
/// Plays a sound from its file. While two pieces of it wait in the device, the next one is read in the background.
/// </summary>
internal sealed class StreamVoice : IDeviceVoice
{
    /// <summary>Samples of each channel, of 44,100 in a second: a slow frame must not make the music stutter.</summary>
    public const int PieceLength = 32768;

    private readonly short[] piece;
    private readonly byte[] file;
    private readonly bool loops;
    private readonly AudioStream stream;
    private SoundReader? reader;
    private Task<int> reading;
    private bool isEnding;

    public StreamVoice(byte[] file, uint rate, uint channels, bool loops)
    {
        this.file = file;
        this.loops = loops;
        piece = new short[PieceLength * channels];
        stream = Raylib.LoadAudioStream(rate, sampleSize: 16, channels);
        Raylib.PlayAudioStream(stream);
        reading = Task.Run(Read);
    }

    public bool IsPlaying { get; private set; } = true;

    public unsafe void Feed()
    {
        while (IsPlaying && reading.IsCompleted && Raylib.IsAudioStreamProcessed(stream))
        {
            // A broken file ends where it breaks.
            var count = reading.IsCompletedSuccessfully ? reading.Result : 0;
            if (count == 0 && isEnding)
            {
                Stop();
                return;
            }
            fixed (short* samples = piece) Raylib.UpdateAudioStream(stream, samples, count / (int)stream.Channels);
            // There is room for a second empty piece only when the last sound has been played.
            isEnding = count == 0;
            if (!isEnding) reading = Task.Run(Read);
        }
    }

    public void Set(float volume, float pan)
    {
        if (!IsPlaying) return;
        Raylib.SetAudioStreamVolume(stream, volume);
        Raylib.SetAudioStreamPan(stream, DeviceSound.PanOf(pan));
    }

    public void Pause(bool paused)
    {
        if (!IsPlaying) return;
        if (paused) Raylib.PauseAudioStream(stream);
        else Raylib.ResumeAudioStream(stream);
    }

    public void Stop()
    {
        if (!IsPlaying) return;
        IsPlaying = false;
        Raylib.UnloadAudioStream(stream);
    }

    private int Read()
    {
        using var limit = SoundReader.Limit();
        reader ??= SoundReader.Open(file);
        var count = reader.Read(piece, limit.Token);
        while (loops && count < piece.Length)
        {
            limit.Token.ThrowIfCancellationRequested();
            reader = SoundReader.Open(file);
            count += reader.Read(piece.AsSpan(count), limit.Token);
        }
        return count;
    }
}
