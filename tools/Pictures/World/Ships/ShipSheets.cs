using System.Globalization;

namespace Quorvane.Pictures;

/// <summary>One sheet a ship, with the mask and the places of engine and flag beside the hull.</summary>
public static class ShipSheets
{
    /// <summary>Pixels of each flame that the game puts under the hull.</summary>
    private const int Overlap = 30;

    /// <summary>Pixels around an emblem in a room of two by two cells.</summary>
    private const int EmblemMargin = 7;

    public static string PathOf(ShipPlan plan) => $"world/sprites/ships/{plan.Style.People}{plan.Name}";

    public static Sheet Draw(ShipPlan plan)
    {
        var painter = new ShipPainter(plan);
        var (engine, height) = plan.Engines.FirstOrDefault();
        var flag = Flag(plan);
        string key = $"ship.{plan.Style.People}.{plan.Name}";
        static string Text(double number) => ((int)number).ToString(CultureInfo.InvariantCulture);
        var sheet = new Sheet(PathOf(plan), Math.Max(512, plan.Width))
            .Add($"{key}.exterior", painter.Exterior(), extra:
            [
                ("columns", Text(plan.Columns)), ("rows", Text(plan.Rows)), ("mask", string.Concat(plan.Mask)),
                ("engineX", Text(plan.Engines.Length == 0 ? 0 : painter.FlamesRight - Overlap)),
                ("engineY", Text((engine + height / 2) * ShipPlan.Cell)),
                ("flagX", Text(flag.X)), ("flagY", Text(flag.Y)),
            ])
            .Add($"{key}.interior", painter.Interior())
            .Add($"{key}.lights", painter.Lights())
            .Add($"{key}.mini", painter.Mini(10))
            .Add($"{key}.logo", painter.Mini(5));
        return plan.Engines.Length == 0 ? sheet : sheet.Frames($"{key}.thrust", 4, 12, painter.Flames);
    }

    /// <summary>Over rooms that show nothing outside: no launcher may cover the fleet's emblem.</summary>
    private static (double X, double Y) Flag(ShipPlan plan)
    {
        int row = Array.FindIndex(plan.Mask, static cells => cells.Contains('2'));
        return row < 0
            ? (plan.Width * 0.3, ShipPlan.Cell * 0.9)
            : (plan.Mask[row].IndexOf('2') * ShipPlan.Cell + EmblemMargin, row * ShipPlan.Cell + EmblemMargin);
    }
}
