/*
 * Holds the colour type and the named colours that the drawing code shares. Rgba.Over is the
 * blending that PixelCanvas applies when a pixel is set, and the conversion from uint lets the
 * palette be written as hex numbers. A Tone groups three colours for PixelCanvas.Shade, which
 * looks for exactly the middle one.
 */
namespace Quorvane.Pictures;

/// <summary>A colour as red, green, blue and alpha.</summary>
public readonly record struct Rgba(byte R, byte G, byte B, byte A = 255)
{
    /// <summary>
    /// Reads 0xRRGGBB and is always opaque, as the top byte is dropped: 0x29c7e8 gives 41, 199,
    /// 232.
    /// </summary>
    public static implicit operator Rgba(uint rgb) => new((byte)(rgb >> 16), (byte)(rgb >> 8), (byte)rgb);

    public Rgba Over(Rgba back)
    {
        if (A == 255) return this;
        if (A == 0) return back;
        // At least 1 here, as A = 0 has returned, so Mix never divides by zero. Red 200 at alpha
        // 128 over an opaque 100 gives (25600 + 12700) / 255 = 150.
        var alpha = A + back.A * (255 - A) / 255;
        // A copy, because a local function in a struct cannot reach the struct's own members.
        var own = A;
        byte Mix(byte f, byte b) => (byte)((f * own + b * back.A * (255 - own) / 255) / alpha);
        return new(Mix(R, back.R), Mix(G, back.G), Mix(B, back.B), (byte)alpha);
    }

    /// <summary>
    /// Keep a within 0 to 255: the cast does not clamp.
    /// </summary>
    public Rgba Alpha(int a) => this with { A = (byte)a };
}

/// <summary>The game's colours. Everything is drawn with these, so that it looks like one hand.</summary>
public static class Palette
{
    /// <summary>
    /// Setting a pixel to this changes nothing, since it blends; PixelCanvas.Erase clears one.
    /// </summary>
    public static readonly Rgba None = new(0, 0, 0, 0);
    public static readonly Rgba Ink = 0x05080f, Space = 0x0b1020, Night = 0x141c33, Dusk = 0x1f2b4d;
    public static readonly Rgba Steel1 = 0x2f4468, Steel2 = 0x4a6a94, Steel3 = 0x7d9cc0, Steel4 = 0xc3d6ea, White = 0xf4f9ff;
    public static readonly Rgba Cyan = 0x29c7e8, CyanDark = 0x14708f, CyanLight = 0x9df0ff;
    public static readonly Rgba Amber = 0xffb830, AmberDark = 0xa8661a, AmberLight = 0xffe49a;
    public static readonly Rgba Green = 0x46d07a, GreenDark = 0x1f7a4a, GreenLight = 0xb0f5c4;
    public static readonly Rgba Red = 0xe5484d, RedDark = 0x8c2433, RedLight = 0xffa49a;
    public static readonly Rgba Violet = 0x9b6bff, VioletDark = 0x4f3796, VioletLight = 0xd4bfff;
    public static readonly Rgba Grey = 0x5b6478, GreyDark = 0x343b4c, GreyLight = 0x9aa3b5;
    public static readonly Rgba Skin = 0xf0b48c, SkinDark = 0xa8623f, Cloth = 0x8a5a3c, Brown = 0x5a3826, Blue = 0x3b7de0, BlueDark = 0x234a94, BlueLight = 0x9cc6ff;

    /// <summary>A colour with its shade and its light.</summary>
    public readonly record struct Tone(Rgba Dark, Rgba Mid, Rgba Light);

    /// <summary>
    /// Must stay below the colours: static fields are filled in the order of the text, and a tone
    /// placed above them would copy zeros.
    /// </summary>
    public static readonly Tone Greens = new(GreenDark, Green, GreenLight), Blues = new(BlueDark, Blue, BlueLight),
        Reds = new(RedDark, Red, RedLight), Greys = new(GreyDark, Grey, GreyLight), Ambers = new(AmberDark, Amber, AmberLight),
        Cyans = new(CyanDark, Cyan, CyanLight), Violets = new(VioletDark, Violet, VioletLight), Steels = new(Steel1, Steel2, Steel4),
        Nights = new(Space, Night, Dusk), Skins = new(SkinDark, Skin, 0xffd9bc), Browns = new(Brown, Cloth, 0xc08a5e);
}
