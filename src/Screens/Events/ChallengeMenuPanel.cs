using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// One challenge in a panel of its own: the one that its opener chose, otherwise the one that the player is in.
/// </summary>
public sealed class ChallengeMenuPanel : MenuPanel
{
    public ChallengeEventTab challenge = null!;

    public override Action? WayBack => challenge.currentChallenge is { } shown
        ? () => MenuPanelController.Open<ChallengeMenuPanel>(panel => panel.Fill(shown))
        : null;

    public void Fill(ChallengeDesign chosen)
    {
        challenge.currentChallenge = chosen;
        Refresh();
    }

    public override void ShowMenu()
    {
        Refresh();
        base.ShowMenu();
    }

    private void Refresh()
    {
        challenge.RefreshChallengeUI();
        titleText.Text = challenge.currentChallenge?.ChallengeType switch
        {
            ChallengeType.AI => "Live AI Challenge".Translate(),
            ChallengeType.ShipChallenge => "Ship Challenge".Translate(),
            ChallengeType.WarGame => "War Games".Translate(),
            // A challenge of the map has no title of its own: the existing one stays.
            ChallengeType.GalaxyMap => titleText.Text,
            null => "",
            _ => "Special Event".Translate(),
        };
    }
}
