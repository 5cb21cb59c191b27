using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>One line of a list of values: a name, a bar for now, one for after an upgrade, and something extra. Panels fill it.</summary>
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

    private static readonly Color Better = new(70 / 255f, 208 / 255f, 122 / 255f), Worse = new(1, 107 / 255f, 102 / 255f);
    private const float WideBar = 72, BarBesideChange = 38;

    /// <summary>Blue is what stays, green or red what changes.</summary>
    public void Show(Stat stat)
    {
        (titleText.Text, barText.Text) = (stat.Title, stat.Value);
        barFrame.Active = stat.Bar != null;
        currentBar.Fill = stat.Bar ?? 0;
        var change = stat.Change;
        if (barFrame.Get<LayoutElement>() is { PreferredWidth: > 0 } size) size.PreferredWidth = change == null ? WideBar : BarBesideChange;
        if (upgradeBar.IsAlive()) (upgradeBar.Fill, upgradeBar.Color) = (change?.Bar ?? 0, change?.IsBetter == false ? Worse : Better);
        if (upgradePanel.IsAlive()) upgradePanel.Active = change != null;
        if (upgradeText.IsAlive()) (upgradeText.Text, upgradeText.Color) = (change?.Text ?? "", change?.IsBetter == false ? Worse : Better);
        if (upgradeIcon.OrNone()?.Get<Image>() is { } arrow) arrow.Sprite = Sprites.Current.Find(change?.IsBetter == false ? "icon.down" : "icon.up");
    }
}
