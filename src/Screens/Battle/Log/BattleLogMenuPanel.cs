using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The battle log by itself.</summary>
public sealed class BattleLogMenuPanel : MenuPanel
{
    public StarlogPanel log = null!;

    /// <summary>Leads back to the kind of battles whose replay was watched.</summary>
    public override Action WayBack
    {
        get
        {
            var kind = log.Kind;
            return () => MenuPanelController.Open<BattleLogMenuPanel>(panel => panel.log.Kind = kind);
        }
    }
}
