using System.Buffers.Binary;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Pictures that come as a text in a reply, and not as files.</summary>
public partial class AssetFileManager
{
    private const int SizeOffset = 16, Header = 24;

    /// <summary>A picture that a server sends as text; null if it can't be read.</summary>
    public static Sprite? ConvertBase64StringToSprite(string text)
    {
        var bytes = new byte[text.Length];
        if (!Convert.TryFromBase64String(text, bytes, out var count) || count < Header
                || !bytes.AsSpan(1, 3).SequenceEqual("PNG"u8))
            return null;
        bytes = bytes[..count];
        var width = BinaryPrimitives.ReadInt32BigEndian(bytes.AsSpan(SizeOffset));
        var height = BinaryPrimitives.ReadInt32BigEndian(bytes.AsSpan(SizeOffset + sizeof(int)));
        return new Sprite
        {
            Texture = new Texture("question", () => bytes), Width = width, Height = height,
            Border = new Edges(width / 3, height / 3, width / 3, height / 3)
        };
    }
}
