using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

/// <summary>Where the map's traders stand, and the signs beside their names.</summary>
public static class TraderSheet
{
    private const int Width = 182, Height = 270;

    private static readonly Tone[] Goods = [Wood, Fire, Life, Blood, Magic, Tan];

    public static Sheet Draw() => new Sheet("world/sprites/traders", 256).Add("trader.spice", SpiceShop())
        .Add("trader.spice.title", new Canvas(16, 16).Stamp(Jar(Fire, 12, 13), 2, 2));

    /// <summary>The spice shop. It is dark, so that its trader stands out.</summary>
    private static Canvas SpiceShop()
    {
        var (shop, dots) = (new Canvas(Width, Height).Fill(Box(0, 0, Width, Height), Bark), new Noise(5));
        for (int x = 0; x < Width; x += 26)
            shop.Fill(Box(x, 0, 1, Height), Pitch.Toward(Bark, 40)).Fill(Box(x + 1, 0, 1, Height),
                Umber.Toward(Bark, 70));
        shop.Fill(Box(0, 52, Width, 3), Umber).Fill(Box(0, 52, Width, 1), Clay);
        for (int x = 8, at = 0; x < Width; x += 22, at++) Bunch(shop, x, 55, Goods[(at * 2 + 3) % Goods.Length]);
        for (int shelf = 130, row = 0; shelf < Height; shelf += 47, row++)
        {
            shop.Fill(Box(0, shelf, Width, 4), Umber).Fill(Box(0, shelf, Width, 1), Clay)
                .Fill(Box(0, shelf + 4, Width, 2), Pitch.Fade(120));
            for (int x = 4, at = 0; x < Width - 12; x += 18, at++)
            {
                int height = 11 + (int)(dots.Dot(at, row) * 5);
                shop.Stamp(Jar(Goods[(int)(dots.Dot(at, row + 9) * Goods.Length)], 13, height), x, shelf - height);
            }
        }
        return shop.Recolor(static ink => ink.Toward(Pitch, 50));
    }

    private static Canvas Jar(Tone goods, int width, int height) => new Canvas(width, height)
        .Solid(Box(0, 3, width, height - 3, 1), goods).Solid(Box(1, 0, width - 2, 4, 1), Wood)
        .Fill(Box(2, 6, 1, height - 9), goods.Light);

    /// <summary>Dried, on a string.</summary>
    private static void Bunch(Canvas shop, int x, int y, Tone herb)
    {
        shop.Fill(Box(x + 3, y, 1, 6), Clay);
        for (int leaf = 0; leaf < 6; leaf++) shop.Solid(Box(x + leaf % 2 * 3, y + 5 + leaf * 3, 5, 4, 1), herb);
    }
}
