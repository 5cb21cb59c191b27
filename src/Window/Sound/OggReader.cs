/*
 * Decodes Vorbis to 16-bit samples with NVorbis, which gets its packets from OggPackets. Read
 * hands its limit to the packets, where it is checked as bytes are fetched, and counts left down
 * from the last page's position so that no surplus is returned.
 */
using NVorbis;

namespace Quorvane.Window;

/// <summary>Vorbis in Ogg.</summary>
internal sealed class OggReader : SoundReader
{
    private readonly OggPackets packets;
    private readonly StreamDecoder decoder;
    private readonly float[] part = new float[4096];
    private long left;

    public OggReader(byte[] file)
    {
        packets = new OggPackets(file);
        // Round clamps the samples anyway.
        decoder = new StreamDecoder(packets) { ClipSamples = false };
        Count = packets.GetGranuleCount();
        left = Count;
    }

    public override int Channels => decoder.Channels;
    public override int Rate => decoder.SampleRate;
    public override long Count { get; }

    public override int Read(Span<short> samples, CancellationToken limit)
    {
        packets.Limit = limit;
        var count = 0;
        while (true)
        {
            // The last packet holds more than the sound.
            var wanted = Math.Min(Math.Min(samples.Length - count, part.Length) / Channels, left);
            // In stereo a pass asks for at most 4096 / 2 = 2048 samples of each channel.
            var read = decoder.Read(part, 0, (int)wanted * Channels);
            for (var i = 0; i < read; i++) samples[count++] = Round(part[i]);
            left -= read / Channels;
            if (read == 0) return count;
        }
    }
}
