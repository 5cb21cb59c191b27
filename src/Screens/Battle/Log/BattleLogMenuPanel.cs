using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The battle log by itself.</summary>
public sealed class BattleLogMenuPanel : MenuPanel
{
    public StarlogPanel log = null!;

    public override Action WayBack => static () => GameController.CurrentUIManager?.OpenMenuPanel(nameof(BattleLogMenuPanel));
}
