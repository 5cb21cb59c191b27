using System.Numerics;
using Quorvane.Engine;
using Raylib_cs;

namespace Quorvane.Window;

/// <summary>A picture on the graphics card.</summary>
internal sealed class DeviceTexture
{
    public uint Id;
    public Vector2 Texel;
    public int Version;
    public long DrawnIn;

    /// <summary>Of a picture from a file, which may be anybody's; 0 for others.</summary>
    public long Pixels;
    public Texture Source = null!;
}

/// <summary>Loads pictures when they are first drawn and frees them when a scene no longer needs them.</summary>
internal sealed unsafe class TextureStore : IDisposable
{
    /// <summary>A gigabyte, of which the whole game takes a sixth.</summary>
    private const long MaxPixels = 256 * 1024 * 1024;

    private readonly HashSet<DeviceTexture> loaded = [];
    private readonly DeviceTexture white;
    private readonly DeviceTexture placeholder;
    private readonly DeviceTexture nothing;
    private readonly long maxPixels;
    private long frame, pixelsHeld;

    /// <param name="maxPixels">Of all pictures from files together: a server could have hundreds of large ones shown,
    /// and fill the memory of the whole machine.</param>
    public TextureStore(long maxPixels = MaxPixels)
    {
        this.maxPixels = maxPixels;
        white = Make([Color32.White], width: 1);
        // A broken picture shows as a pink check, so that it gets noticed.
        placeholder = Make([new(255, 0, 255), new(20, 20, 20), new(20, 20, 20), new(255, 0, 255)], width: 2);
        nothing = Make([new(0, 0, 0, 0)], width: 1);
    }

    /// <summary>The picture of a PNG or JPEG file; one without data for any other and for a broken one.</summary>
    public static Raylib_cs.Image Unpack(byte[] file) =>
        PictureHeader.KindOf(file) is { } kind ? Raylib.LoadImageFromMemory(kind, file) : default;

    public void BeginFrame() => frame++;

    public DeviceTexture Get(Texture? texture)
    {
        if (texture == null) return white;
        if (texture.Device is DeviceTexture known && known.Version == texture.Version)
        {
            known.DrawnIn = frame;
            return known;
        }
        if (texture.Device is DeviceTexture old)
        {
            if (Refill(old, texture)) return old;
            Free(old);
        }
        var made = Load(texture);
        texture.Device = made;
        return made;
    }

    public void FreeUnused()
    {
        foreach (var texture in loaded.ToArray())
        {
            if (!texture.Source.Persistent && texture.DrawnIn < frame) Free(texture);
        }
    }

    public void Dispose()
    {
        foreach (var texture in loaded.ToArray()) Free(texture);
        foreach (var texture in new[] { white, placeholder, nothing }) Rlgl.UnloadTexture(texture.Id);
    }

    /// <summary>Letters are added to their page all the time: it keeps its place on the card.</summary>
    private bool Refill(DeviceTexture known, Texture texture)
    {
        if (texture.Pixels is not { } pixels || known.Texel != new Vector2(1f / pixels.Width, 1f / pixels.Height))
            return false;
        fixed (Color32* data = pixels.Data)
            Rlgl.UpdateTexture(known.Id, offsetX: 0, offsetY: 0, pixels.Width, pixels.Height,
                PixelFormat.UncompressedR8G8B8A8, data);
        known.Version = texture.Version;
        known.DrawnIn = frame;
        return true;
    }

    private DeviceTexture Load(Texture texture)
    {
        DeviceTexture made;
        if (texture.Pixels is { } pixels) made = Make(pixels.Data, pixels.Width);
        else
        {
            byte[]? file = null;
            try
            {
                file = texture.Read();
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Log.Error($"The picture {texture.Name} can't be read: {e.Message}");
            }
            // Still on its way, or unreadable: nothing is drawn until it arrives and its version rises.
            if (file == null)
                return new DeviceTexture
                {
                    Id = nothing.Id, Texel = nothing.Texel, Version = texture.Version, Source = texture, DrawnIn = frame
                };
            made = Decode(texture, file);
        }
        made.Source = texture;
        made.Version = texture.Version;
        made.DrawnIn = frame;
        // The placeholder belongs to all broken pictures, and is freed with the store.
        if (made.Id == placeholder.Id) return made;
        SetSampling(made.Id, texture);
        loaded.Add(made);
        pixelsHeld += made.Pixels;
        return made;
    }

    private DeviceTexture Decode(Texture texture, byte[] file)
    {
        var image = Unpack(file);
        if (image.Data == null)
        {
            Log.Error($"The picture {texture.Name} is broken.");
            return Broken();
        }
        var pixels = (long)image.Width * image.Height;
        if (pixelsHeld + pixels > maxPixels)
        {
            Raylib.UnloadImage(image);
            Log.Error($"There is no room left for the picture {texture.Name}.");
            return Broken();
        }
        Raylib.ImageFormat(ref image, PixelFormat.UncompressedR8G8B8A8);
        var id = Rlgl.LoadTexture(image.Data, image.Width, image.Height, PixelFormat.UncompressedR8G8B8A8,
            mipmapCount: 1);
        var made = new DeviceTexture
        {
            Id = id, Texel = new Vector2(1f / image.Width, 1f / image.Height), Pixels = pixels
        };
        Raylib.UnloadImage(image);
        if (id != 0) return made;
        Log.Error($"The picture {texture.Name} is too large for the graphics card.");
        return Broken();
    }

    /// <summary>The placeholder: two squares fill 16 pixels of the missing picture.</summary>
    private DeviceTexture Broken() => new() { Id = placeholder.Id, Texel = new Vector2(1 / 16f) };

    private static DeviceTexture Make(Color32[] pixels, int width)
    {
        var height = pixels.Length / width;
        uint id;
        fixed (Color32* data = pixels)
            id = Rlgl.LoadTexture(data, width, height, PixelFormat.UncompressedR8G8B8A8, mipmapCount: 1);
        SetSampling(id, texture: null);
        return new DeviceTexture { Id = id, Texel = new Vector2(1f / width, 1f / height) };
    }

    private static void SetSampling(uint id, Texture? texture)
    {
        var filter = texture is { Smooth: true } ? Rlgl.TEXTURE_FILTER_LINEAR : Rlgl.TEXTURE_FILTER_NEAREST;
        var wrap = texture is { Repeats: false } ? Rlgl.TEXTURE_WRAP_CLAMP : Rlgl.TEXTURE_WRAP_REPEAT;
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MIN_FILTER, filter);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MAG_FILTER, filter);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_S, wrap);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_T, wrap);
    }

    private void Free(DeviceTexture texture)
    {
        if (!loaded.Remove(texture)) return;
        pixelsHeld -= texture.Pixels;
        Rlgl.UnloadTexture(texture.Id);
        if (texture.Source.Device == texture) texture.Source.Device = null;
    }
}
