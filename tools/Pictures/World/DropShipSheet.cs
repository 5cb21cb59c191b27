using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

/// <summary>The dropship of this world, and its hold.</summary>
public static class DropShipSheet
{
    private const int Wide = 568, High = 262, Floor = 22;

    public static Sheet Draw() => new Sheet("world/sprites/dropship", 640).Add("dropship.hold", Hold())
        .Add("dropship.market", RecruitSheets.DropShip(Life, [Wood, Gold, Tan]));

    /// <summary>
    /// Its boxes are the panel's cards, which stand on the floor. The
    /// wall behind them is dark, and bare where the panel writes on it.
    /// </summary>
    private static Canvas Hold()
    {
        var hold = new Canvas(Wide, High).Fill(Box(0, 0, Wide, High), Dusk);
        for (int x = 174; x < Wide; x += 74) hold.Solid(Box(x, 0, 8, High), Iron);
        hold.Solid(Box(0, 116, Wide, 5), Iron).Solid(Box(0, High - Floor, Wide, Floor), Night)
            .Fill(Box(0, High - Floor + 1, Wide, 3), Amber);
        for (int x = -4; x < Wide; x += 12)
            hold.Fill(
                Poly(x, High - Floor + 4, x + 3, High - Floor + 1, x + 9, High - Floor + 1, x + 6, High - Floor + 4),
                Coal);
        for (int x = 10; x < Wide; x += 37) hold.Fill(Box(x, High - 12, 22, 2) + Box(x - 16, High - 6, 22, 2), Hull);
        return hold.Recolour(static ink => ink.Toward(Stage, 50));
    }
}
