/*
 * Fills one row of the league list, taking the bonus and trophy texts from LeagueMenuPanel, and
 * gives its three labels the caller's colour, which is how the player's own league stands out.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One league with what it asks for and brings.</summary>
public sealed class LeagueRow : Component
{
    public Image leagueIcon = null!;
    public Label leagueNameText = null!;
    public Label leagueBonusText = null!;
    public Label leagueTrophyRangeText = null!;

    public void Show(QVLeague league, Color color)
    {
        leagueIcon.SetImageSprite(league.LogoSprite, nativeSize: false);
        leagueNameText.Text = league.LeagueName;
        leagueBonusText.Text = LeagueMenuPanel.BonusOf(league);
        leagueTrophyRangeText.Text = LeagueMenuPanel.BandOf(league);
        leagueTrophyRangeText.Color = color;
        leagueBonusText.Color = color;
        leagueNameText.Color = color;
    }
}
