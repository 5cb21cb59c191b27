using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The tournament's page in a panel of its own.</summary>
public sealed class TournamentBattleMenuPanel : MenuPanel
{
    public override Action WayBack => static () => MenuPanelController.Open<TournamentBattleMenuPanel>();

    public override void ShowMenu()
    {
        base.ShowMenu();
        titleText.Text = TournamentManager.NameIn(SharedManager.CurrentTime());
    }
}
