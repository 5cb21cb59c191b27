namespace Quorvane.Engine;

/// <summary>
/// A lasting handle on a picture. The device loads it when it is first drawn, may free it at a scene change,
/// and loads it again when it is next drawn.
/// </summary>
public sealed class Texture(string name, Func<byte[]?> read)
{
    public string Name { get; } = name;

    /// <summary>Repeats outside 0 to 1 in place of clamping at the edge.</summary>
    public bool Repeats { get; init; }

    /// <summary>Smooth enlargement; pixel art stays sharp without it.</summary>
    public bool Smooth { get; init; }

    /// <summary>Kept at scene changes.</summary>
    public bool Persistent { get; set; }

    /// <summary>Rises when the picture changed, so that the device loads it again.</summary>
    public int Version { get; private set; }

    /// <summary>The file's bytes (PNG or JPEG); none while it is still on its way.</summary>
    public byte[]? Read() => read();

    public void Changed() => Version++;

    /// <summary>Belongs to the window layer: what it made of this picture.</summary>
    public object? Device;
}
