using System.Globalization;

namespace Quorvane.Pictures;

/// <summary>One sheet a ship, with the mask and the places of engine and flag beside the hull.</summary>
public static class ShipSheets
{
    /// <summary>What the game puts under the hull of any flame.</summary>
    private const int Overlap = 30;

    public static IEnumerable<Sheet> Draw() => Shipyard.Plans.Select(Draw);

    private static Sheet Draw(ShipPlan plan)
    {
        var painter = new ShipPainter(plan);
        var (engine, height) = plan.Engines.FirstOrDefault();
        string key = $"ship.{plan.Style.People}.{plan.Name}";
        static string Text(double number) => ((int)number).ToString(CultureInfo.InvariantCulture);
        var sheet = new Sheet($"world/sprites/ships/{plan.Style.People}{plan.Name}", Math.Max(512, plan.Width))
            .Add($"{key}.exterior", painter.Exterior(), extra:
            [
                ("columns", Text(plan.Columns)), ("rows", Text(plan.Rows)), ("mask", string.Concat(plan.Mask)),
                ("engineX", Text(plan.Engines.Length == 0 ? 0 : painter.FlamesRight - Overlap)), ("engineY", Text((engine + height / 2) * ShipPlan.Cell)),
                ("flagX", Text(plan.Width * 0.3)), ("flagY", Text(ShipPlan.Cell * 0.9)),
            ])
            .Add($"{key}.interior", painter.Interior())
            .Add($"{key}.lights", painter.Lights())
            .Add($"{key}.mini", painter.Mini(10))
            .Add($"{key}.logo", painter.Mini(5));
        return plan.Engines.Length == 0 ? sheet : sheet.Frames($"{key}.thrust", 4, 12, painter.Flames);
    }
}
