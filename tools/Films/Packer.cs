/*
 * Compresses what is written to it and passes the result on to another stream. Both forms of Write
 * lead to Pack, and Dispose calls it a last time to end the Brotli data, so the output is complete
 * only after that. The target stream stays open and belongs to the caller.
 */
using System.Buffers;
using System.IO.Compression;

namespace Quorvane.Films;

/// <summary>
/// Brotli that looks back as far as it can, 16 MB: what was in the last pictures costs next to nothing.
/// <see cref="BrotliStream"/> can't be told to do so when it packs.
/// </summary>
internal sealed class Packer(Stream to) : Stream
{
    /// <summary>
    /// The window is given as a power of two: 2^24 bytes are 16 MB.
    /// </summary>
    private const int Quality = 9, Window = 24;

    private readonly byte[] packed = new byte[1 << 20];
    /// <summary>
    /// The encoder is a struct that changes as it works; in a readonly field, calls would act on a
    /// copy.
    /// </summary>
    private BrotliEncoder encoder = new(Quality, Window);

    public override bool CanRead => false;
    public override bool CanSeek => false;
    public override bool CanWrite => true;
    public override long Length => throw new NotSupportedException();
    public override long Position
    {
        get => throw new NotSupportedException();
        set => throw new NotSupportedException();
    }

    public override void Write(byte[] buffer, int offset, int count) => Write(buffer.AsSpan(offset, count));
    public override void Write(ReadOnlySpan<byte> buffer) => Pack(buffer, isLast: false);

    /// <summary>
    /// Bytes that the encoder still holds back stay there until more data or Dispose pushes them
    /// out.
    /// </summary>
    public override void Flush() { }
    public override int Read(byte[] buffer, int offset, int count) => throw new NotSupportedException();
    public override long Seek(long offset, SeekOrigin origin) => throw new NotSupportedException();
    public override void SetLength(long value) => throw new NotSupportedException();

    protected override void Dispose(bool disposing)
    {
        Pack([], isLast: true);
        encoder.Dispose();
        base.Dispose(disposing);
    }

    private void Pack(ReadOnlySpan<byte> bytes, bool isLast)
    {
        // The body must run at least once, since the last call has no input but still has to write
        // the end. If 2.5 MB are waiting, the buffer of 1 MB is filled twice and the third round
        // writes the rest.
        OperationStatus status;
        do
        {
            status = encoder.Compress(bytes, packed, out int read, out int written, isLast);
            to.Write(packed, 0, written);
            bytes = bytes[read..];
        }
        while (status == OperationStatus.DestinationTooSmall || !bytes.IsEmpty);
    }
}
