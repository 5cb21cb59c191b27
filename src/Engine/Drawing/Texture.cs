namespace Quorvane.Engine;

/// <summary>
/// A lasting handle to a picture. The device loads it when it is first drawn, may free it at a scene change, and loads
/// it again when it is next drawn.
/// </summary>
public sealed class Texture(string name, Func<byte[]?> read)
{
    public string Name { get; } = name;

    /// <summary>Repeats beyond its edges instead of clamping there.</summary>
    public bool Repeats { get; init; }

    /// <summary>Smooth enlargement; pixel art stays sharp without it.</summary>
    public bool Smooth { get; init; }

    /// <summary>Kept at scene changes.</summary>
    public bool Persistent { get; set; }

    /// <summary>
    /// The picture itself, four bytes a pixel from the upper left: for what the program draws, such as letters.
    /// </summary>
    public PixelBuffer? Pixels { get; private init; }

    /// <summary>Rises when the picture changes, so that the device loads it again.</summary>
    public int Version { get; private set; }

    public static Texture FromPixels(string name, PixelBuffer pixels) =>
        new(name, static () => null) { Pixels = pixels };

    /// <summary>The file's bytes (PNG or JPEG); null while it is still on its way.</summary>
    public byte[]? Read() => read();

    public void Changed() => Version++;

    /// <summary>Belongs to the window layer: what it made of this picture.</summary>
    public object? Device;
}

public sealed class PixelBuffer(int width, int height)
{
    public int Width { get; } = width;
    public int Height { get; } = height;
    public Color32[] Data { get; } = new Color32[width * height];
}
