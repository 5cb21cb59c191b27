using System.Buffers.Binary;
using System.Text.Json;

namespace Quorvane.Game;

/// <summary>
/// The header of a film. Everything is packed with Brotli: the header's length, the header as JSON, and then picture
/// after picture, three bytes a pixel from the upper left. It needs no sound track, since it names sounds that the game
/// has.
/// </summary>
public sealed record Film(int Width, int Height, int Rate, int Count, IReadOnlyList<Film.Sound> Sounds)
{
    private const int MaxHeaderSize = 65536, MaxPixels = 1920 * 1080, MaxRate = 60;

    /// <param name="Picture">The number of the picture with which the sound begins.</param>
    public sealed record Sound(int Picture, string Name, float Volume = 1, bool IsMusic = false);

    public int BytesPerPicture => Width * Height * 3;

    public double Length => (double)Count / Rate;

    public static async Task<Film> Read(Stream stream, CancellationToken stop)
    {
        var length = new byte[4];
        await stream.ReadExactlyAsync(length, stop);
        var size = BinaryPrimitives.ReadInt32LittleEndian(length);
        if (size is < 0 or > MaxHeaderSize) throw new InvalidDataException("This isn't a film.");
        var head = new byte[size];
        await stream.ReadExactlyAsync(head, stop);
        var film = JsonSerializer.Deserialize<Film>(head) ?? throw new InvalidDataException("This isn't a film.");
        return film is { Width: > 0, Height: > 0, Rate: > 0 and <= MaxRate, Count: > 0, Sounds: not null }
            && (long)film.Width * film.Height <= MaxPixels
            ? film : throw new InvalidDataException("The film's header makes no sense.");
    }

    public void Write(Stream stream)
    {
        var head = JsonSerializer.SerializeToUtf8Bytes(this);
        var length = new byte[4];
        BinaryPrimitives.WriteInt32LittleEndian(length, head.Length);
        stream.Write(length);
        stream.Write(head);
    }
}
