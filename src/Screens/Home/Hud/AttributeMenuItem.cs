using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>
/// One line of a list of values: a name, a bar for now, one for after an upgrade, and something extra. Panels fill it.
/// </summary>
public sealed class AttributeMenuItem : Component
{
    public Label titleText = null!;
    public SceneObject barFrame = null!;
    public Image currentBar = null!;
    public Image? upgradeBar;
    public SceneObject? upgradePanel;
    public SceneObject? upgradeIcon;
    public SceneObject? extraBar;
    public SceneObject? extraIcon;
    public Label barText = null!;
    public Label? upgradeText;
    public Label? extraText;

    private static readonly Color Better = Color.Of(70, 208, 122);
    private const float WideBar = 72, NarrowBar = 38, MaxNameWidth = 80;
    private bool hasChange;

    /// <summary>Blue is what stays, green or red what changes.</summary>
    public void Show(Stat stat)
    {
        titleText.Text = stat.Title;
        barText.Text = stat.Value;
        barFrame.Active = stat.Bar != null;
        currentBar.Fill = stat.Bar ?? 0;
        var change = stat.Change;
        hasChange = change != null;
        if (upgradeBar.IsAlive())
        {
            upgradeBar.Fill = change?.Bar ?? 0;
            upgradeBar.Color = change?.IsBetter == false ? Markup.Red : Better;
        }
        if (upgradePanel.IsAlive()) upgradePanel.Active = hasChange;
        if (upgradeText.IsAlive())
        {
            upgradeText.Text = change?.Text ?? "";
            upgradeText.Color = change?.IsBetter == false ? Markup.Red : Better;
        }
        // The red arrow points down. It is turned round for values that get worse by growing, such as prices.
        if (upgradeIcon.OrNull()?.Get<Image>() is { } arrow)
            (arrow.Sprite, arrow.FlipY) = change is { IsBetter: false }
                ? (Sprites.Current.Find("icon.down"), change.Grows)
                : (Sprites.Current.Find("icon.up"), false);
    }

    /// <summary>
    /// The numbers get a column as wide as the longest of them, and so do the changes, which lines up all bars of a
    /// list. Without any changes, the numbers are at the end. With changes, the bars are shorter, to leave room for the
    /// names.
    /// </summary>
    public static void Align(IReadOnlyCollection<AttributeMenuItem> lines)
    {
        if (lines.Count == 0) return;
        var changes =
            lines.Max(static line => line.hasChange && line.upgradeText.IsAlive() ? WidthOf(line.upgradeText) : 0);
        var numbers = lines.Max(static line => line.barFrame.Active ? WidthOf(line.barText) : 0);
        var names = changes > 0 ? Math.Min(MaxNameWidth, lines.Max(static line => WidthOf(line.titleText))) : 0;
        foreach (var line in lines)
        {
            if (names > 0)
            {
                var place = line.titleText.Object.GetOrAdd<LayoutElement>();
                place.PreferredWidth = names;
                place.MinWidth = names;
            }
            line.barText.Object.GetOrAdd<LayoutElement>().MinWidth = numbers;
            if (line.barFrame.Get<LayoutElement>() is { PreferredWidth: > 0 } bar)
                bar.PreferredWidth = changes > 0 ? NarrowBar : WideBar;
            if (line.upgradePanel.IsAlive()) line.upgradePanel.Active = changes > 0;
            if (line.upgradeIcon.IsAlive()) line.upgradeIcon.Get<Image>()!.Enabled = line.hasChange;
            if (!line.upgradeText.IsAlive()) continue;
            line.upgradeText.Object.Active = changes > 0;
            line.upgradeText.Object.GetOrAdd<LayoutElement>().MinWidth = changes;
        }
    }

    private static float WidthOf(Label label) => label.NaturalSize(float.PositiveInfinity).X;
}
