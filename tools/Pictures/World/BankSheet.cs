using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

/// <summary>The five packs of Vorazir, from three stones in a clip to an open vault.</summary>
public static class BankSheet
{
    private const int Width = 96, Height = 60;

    public static Sheet Draw()
    {
        var sheet = new Sheet("world/sprites/bank", 512);
        foreach (var (pack, number) in new[] { Clip(), Roll(), Boot(), Case(), Vault() }.Select((pack, at) =>
            (pack, at + 1)))
            sheet.Add($"inAppPurchaseVoraZir_{number}",
                new Canvas(Width, Height).Fill(Oval(8, 50, 80, 9), Pitch.Fade(110)).Stamp(pack.Outline(Pitch), 0, 0));
        return sheet.Add("weekend.band", Weekend.Band()).Add("weekend.close", Weekend.Close())
            .Add("weekend.button", Weekend.Button())
            .Add("weekend.frame", Frame.Corners(Orange, Straw)).Add("weekend.sun", Weekend.Sun());
    }

    private static Canvas Empty() => new(Width, Height);

    private static Canvas Gems(this Canvas canvas, int size, params int[] places)
    {
        var gem = Glyph.Draw("gem", size);
        for (int i = 0; i + 1 < places.Length; i += 2) canvas.Stamp(gem, places[i], places[i + 1]);
        return canvas;
    }

    private static Canvas Clip() => Empty().Gems(26, 17, 16, 53, 16, 35, 10)
        .Solid(Ring(40, 30, 16, 3), Bright)
        .Solid(Box(20, 38, 56, 16, 2), Metal, 2).Fill(Box(24, 42, 48, 2), Plate).Fill(Box(24, 49, 48, 1), Hull);

    /// <summary>A roll of gems, like sweets with the paper torn open.</summary>
    private static Canvas Roll() => Empty()
        .Solid(Poly(2, 26, 12, 34, 12, 46, 2, 54), Snow)
        .Gems(26, 50, 10).Gems(24, 56, 24, 66, 32)
        .Solid(Box(10, 28, 50, 27, 3) - Poly(62, 26, 54, 32, 60, 37, 54, 43, 60, 48, 54, 56, 62, 56), Blue, 2)
        .Fill(Box(16, 28, 5, 27) + Box(45, 28, 5, 27), White).Fill(Box(16, 46, 5, 9) + Box(45, 46, 5, 9), Frost)
        .Gems(18, 24, 32).Gems(16, 78, 42);

    /// <summary>Gems in an old boot: nobody looks there.</summary>
    private static Canvas Boot() => Empty().Gems(20, 24, 2, 38, 0, 31, 6)
        .Solid(Box(26, 16, 28, 30) + Poly(26, 34, 54, 34, 66, 38, 76, 44, 76, 52, 26, 52), Tan, 2)
        .Solid(Box(24, 14, 32, 7, 1), Wood).Fill(Box(26, 51, 50, 4), Bark).Fill(Box(26, 51, 9, 6), Bark)
        .Fill(Box(46, 26, 8, 2) + Box(46, 31, 8, 2) + Box(48, 36, 9, 2), Straw)
        .Fill(Poly(62, 42, 70, 44, 72, 48, 62, 48), Clay).Gems(16, 76, 40, 10, 41);

    private static Canvas Case() => Empty()
        .Solid(Box(14, 3, 68, 30, 2), Wood, 2).Fill(Box(19, 8, 58, 24), Wine).Fill(Box(19, 8, 58, 3), Bark)
        .Gems(20, 16, 16, 32, 14, 48, 16, 62, 15, 24, 21, 40, 21, 56, 21)
        .Solid(Box(10, 34, 76, 21, 2), Tan, 2).Fill(Box(12, 37, 72, 1), Clay)
        .Fill(Box(10, 34, 6, 5) + Box(80, 34, 6, 5) + Box(10, 50, 6, 5) + Box(80, 50, 6, 5), Amber)
        .Solid(Box(42, 31, 12, 11, 1), Gold).Fill(Box(47, 35, 2, 4), Rust);

    private static Canvas Vault() => Empty()
        .Solid(Box(4, 1, 62, 55, 3), Metal, 2).Fill(Oval(10, 4, 50, 49), Hull).Fill(Oval(13, 7, 44, 43), Pitch)
        .Gems(18, 18, 22, 34, 22, 26, 16).Gems(20, 14, 32, 28, 31, 42, 32)
        .Solid(Oval(58, 5, 34, 48), Bright, 2).Fill(Oval(62, 10, 26, 38), Steel)
        .Solid(Ring(66, 20, 18, 3) + Box(74, 17, 2, 24) + Box(63, 28, 24, 2), Gold)
        .Gems(16, 44, 43, 58, 44, 4, 43);

    /// <summary>It never holds real money, and looks it.</summary>
    public static Canvas Purse() => new Canvas(40, 32)
        .Solid(Box(9, 24, 5, 6) + Box(25, 24, 5, 6), Blood)
        .Solid(Oval(3, 6, 32, 22), new(Red, Rose, Peach), 2).Solid(Poly(22, 3, 29, 7, 24, 11), Blood)
        .Solid(Box(32, 14, 6, 7, 1), Blood).Fill(Box(34, 16, 1, 3) + Box(36, 16, 1, 3), Wine)
        .Fill(Box(27, 12, 2, 3), Pitch).Fill(Box(12, 7, 9, 2), Wine)
        .Solid(Oval(11, 0, 10, 8) - Box(10, 7, 12, 3), Gold).Fill(Poly(1, 12, 4, 10, 4, 15), Rose).Outline(Pitch);
}
