using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

/// <summary>The dropship of this world, and its hold.</summary>
public static class DropShipSheet
{
    private const int Width = 568, Height = 262, Floor = 22;

    public static Sheet Draw() => new Sheet("world/sprites/dropship", 640).Add("dropship.hold", Hold())
        .Add("dropship.market", RecruitSheets.DropShip(Life, [Wood, Gold, Tan]));

    /// <summary>
    /// Its boxes are the panel's cards, which stand on the floor. The
    /// wall behind them is dark, and bare where the panel writes on it.
    /// </summary>
    private static Canvas Hold()
    {
        var hold = new Canvas(Width, Height).Fill(Box(0, 0, Width, Height), Dusk);
        for (int x = 174; x < Width; x += 74) hold.Solid(Box(x, 0, 8, Height), Iron);
        hold.Solid(Box(0, 116, Width, 5), Iron).Solid(Box(0, Height - Floor, Width, Floor), Night)
            .Fill(Box(0, Height - Floor + 1, Width, 3), Amber);
        for (int x = -4; x < Width; x += 12)
            hold.Fill(
                Poly(x, Height - Floor + 4, x + 3, Height - Floor + 1, x + 9, Height - Floor + 1, x + 6,
                    Height - Floor + 4),
                Coal);
        for (int x = 10; x < Width; x += 37)
            hold.Fill(Box(x, Height - 12, 22, 2) + Box(x - 16, Height - 6, 22, 2), Hull);
        return hold.Recolor(static ink => ink.Toward(Stage, 50));
    }
}
