using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Stats below one another, each filled by its <see cref="Stat"/>.</summary>
public sealed class StatList : Component
{
    private static readonly Color Stripe = new(195 / 255f, 214 / 255f, 234 / 255f, 0.08f);

    public SceneObject rows = null!;

    /// <summary>Keeps the bars in line where values are long.</summary>
    public float valueWidth;

    public void Show(IEnumerable<Stat> stats)
    {
        rows.DestroyChildren();
        var row = Templates.Current.Get("Widgets/AttributeMenuItem");
        var count = 0;
        foreach (var stat in stats)
        {
            var item = row.Make<AttributeMenuItem>(rows);
            item.Show(stat);
            if (valueWidth > 0) item.barText.Object.GetOrAdd<LayoutElement>().MinWidth = valueWidth;
            if (count++ % 2 == 0) item.Get<Image>()!.Color = Stripe;
        }
    }
}
