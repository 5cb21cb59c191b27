using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Every value of a missile or craft beside the best of its line, and the skins on the same page.</summary>
public sealed class AmmoInfoPanelOld : AmmoInfoPanel
{
    public override void ShowMenu()
    {
        AmmoInfoSkinPanel.selectAction = () => CloseMenu(closeAction);
        base.ShowMenu();
    }

    private protected override List<Stat> StatsOf(ItemDesign design) => AmmoStats.Of(design, withBest: true);
}
