/*
 * Lists the leagues with the player's own in another colour, and words trophy ranges and bonuses
 * for other league displays as well. The rows are built anew at each opening, so they follow the
 * player's current league.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>All leagues that can be reached, and the player's own among them.</summary>
public sealed class LeagueMenuPanel : MenuPanel
{
    /// <summary>
    /// From this upper limit on, BandOf leaves the limit out: 4000 to 5000 reads "4000+", but 3000
    /// to 3999 reads "3000 - 3999".
    /// </summary>
    private const int Endless = 5000;
    private static readonly Color Own = Color.Of(255, 235, 4);

    public SceneObject leagueList = null!;
    public Template rowTemplate = null!;

    public override void ShowMenu()
    {
        // Without this, a second opening would list the leagues twice.
        leagueList.DestroyChildren();
        var own = UserManager.Instance.user.QvLeague;
        // Everybody begins in the first.
        foreach (var league in LeagueManager.GetLeagueList().Skip(1))
            rowTemplate.Make<LeagueRow>(leagueList).Show(league, league.LeagueId == own?.LeagueId ? Own : Color.White);
        base.ShowMenu();
    }

    public void ShowHelpPanel() => HelpMenuPanel.Open(HelpMenuPanel.HelpMenuType.LeagueMenu);

    /// <summary>The highest has no end.</summary>
    public static string BandOf(QVLeague league) =>
        league.MaxTrophy >= Endless ? string.Create(CultureInfo.InvariantCulture, $"{league.MinTrophy}+")
            : string.Create(CultureInfo.InvariantCulture, $"{league.MinTrophy} - {league.MaxTrophy}");

    public static string BonusOf(QVLeague league) => "Bonus".Translate().WithValue(league.MineralReward);
}
