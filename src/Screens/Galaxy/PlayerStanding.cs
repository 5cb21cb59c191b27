using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Where the player stands among all: league, trophies and rank.</summary>
public sealed class PlayerStanding : Component
{
    public Label leagueText = null!;
    public Label trophyText = null!;
    public Label playerRankingText = null!;

    protected override void OnCreated() => UserManager.Instance.Refreshed.Add(this, Show);

    protected override void OnEnabled()
    {
        Show();
        if (UserManager.PlayerRankingsUpdated) UpdatePlayerRankings();
        else
        {
            playerRankingText.Text = "Rank: Updating...".Translate();
            UserManager.Instance.GetPlayerRankings(new(Object, (_, _, _, _) => UpdatePlayerRankings()));
        }
    }

    private void Show()
    {
        var self = UserManager.Instance.user;
        leagueText.Text = self.QvLeague?.LeagueName ?? "";
        trophyText.Text = self.Trophy.ToString(CultureInfo.InvariantCulture);
    }

    private void UpdatePlayerRankings() => playerRankingText.Text = UserManager.Instance.GetPlayerRankingText();

    private void OpenLeagueMenu() => MainSceneUIManager.Instance!.OpenLeagueMenu();
}
