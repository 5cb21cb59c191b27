using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// How a ship is doing: hull, shield, power and evasion, and whose it is. Its face leads to the ship and back.
/// </summary>
public sealed class BattleStatusPanel : Component
{
    private const double LossStayTime = 0.5, LossShrinkTime = 0.4, MinHull = 0.1;

    public Image portrait = null!;
    public Image portraitFrame = null!;
    public Label nameText = null!;
    public Label shipText = null!;
    public StatusBarPanel hull = null!;
    public StatusBarPanel shield = null!;
    public StatusBarPanel power = null!;
    public StatusBarPanel evasion = null!;

    /// <summary>The part of the hull that was just lost, pale for a moment.</summary>
    public Image lost = null!;

    [LivesWithOwner] private ShipBattleEntity? ship;
    private bool isStale;
    private float shownHull;

    [NotCopied]
    public bool IsInView
    {
        get;
        set
        {
            field = value;
            portraitFrame.Color = value ? Color.Of(41, 199, 232) : Color.Of(74, 106, 148);
        }
    }

    public void Show(ShipBattleEntity shown, QVUser? user)
    {
        ship = shown;
        var record = shown.QVShip;
        portrait.SetImageSprite(user?.Face, nativeSize: false);
        nameText.Text = Markup.Plain(user?.ShownName ?? record.ShipName);
        shipText.Text = "{0} Lv.{1}".Filled(record.ShipDesign?.ShipDesignName, record.ShipDesign?.ShipLevel);
        hull.InitBar(StatusBarPanel.BarType.Hull, (int)Math.Ceiling(shown.MaxHp / 100));
        shield.InitBar(StatusBarPanel.BarType.Shield, (int)Math.Ceiling(shown.MaxShield / 100));
        power.InitBar(StatusBarPanel.BarType.Energy, record.MaxPower);
        evasion.InitBar(StatusBarPanel.BarType.Evasion, 100);
        IsInView = false;
        shownHull = 1;
        lost.Fill = 1;
        Refresh();
    }

    public void MarkStale() => isStale = true;

    public void Refresh()
    {
        isStale = false;
        if (ship == null) return;
        // A ship that still flies must not show a hull of 0.
        ShowPoints(hull, ship.Hp > 0 ? Math.Max(ship.Hp / 100, MinHull) : 0);
        // The bar of an intact hull must be full, although its last segment may be less than a point.
        hull.divisionBar.bar.Fill = (float)(Math.Max(0, ship.Hp) / ship.MaxHp);
        ShowPoints(shield, ship.AvailableShield / 100);
        ShowPoints(power, ship.TotalPowerGenerated);
        ShowPoints(evasion, Math.Round(ship.AvailableEvasion), unit: "%");
        var now = hull.divisionBar.bar.Fill;
        if (now < shownHull)
        {
            Tweens.Current.StopFor(lost);
            Motion.Count(lost, lost.Fill, now, LossShrinkTime, left => lost.Fill = left, LossStayTime);
        }
        else if (now > lost.Fill) lost.Fill = now;
        shownHull = now;
    }

    protected override void OnLateFrame()
    {
        if (isStale) Refresh();
    }

    private void FaceClicked()
    {
        if (ship != null) BattleSceneController.Instance!.view.Visit(ship);
    }

    private static void ShowPoints(StatusBarPanel bar, double points, string unit = "")
    {
        bar.UpdateBar((int)Math.Ceiling(points),
            Math.Round(points, 1).ToString(LocalizationStringExtension.NumberCulture) + unit, dividerValue: 0);
        bar.divisionBar.Show(points);
    }
}
