using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>Stats below one another, each filled by its <see cref="Stat"/>.</summary>
public sealed class StatList : Component
{
    private static readonly Color Stripe = new(195 / 255f, 214 / 255f, 234 / 255f, 0.08f);

    public SceneObject rows = null!;

    /// <param name="others">
    /// Stats that can take their place: there is room for them, too, so that the tab for switching stays where it is.
    /// </param>
    public void Show(IEnumerable<Stat> stats, IEnumerable<Stat>? others = null)
    {
        rows.DestroyChildren();
        var row = Templates.Current.Get("Widgets/AttributeMenuItem");
        var lines = new List<AttributeMenuItem>();
        foreach (var stat in stats)
        {
            var line = row.Make<AttributeMenuItem>(rows);
            line.Show(stat);
            if (lines.Count % 2 == 0) line.Get<Image>()!.Color = Stripe;
            lines.Add(line);
        }
        AttributeMenuItem.Align(lines);
        if (lines.Count > 0) rows.GetOrAdd<LayoutElement>().MinHeight = lines[0].Object.Height * (others?.Count() ?? 0);
    }
}
