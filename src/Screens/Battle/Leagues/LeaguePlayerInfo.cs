/*
 * Animates the change of league in two halves: the name fades out and the padding widens while the
 * glow rises, then badge and name are swapped and everything runs back. UpdateUI starts it all,
 * and the second half hangs on the end of the glow.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Turns the badge on the home display from one league into the next.</summary>
public sealed class LeaguePlayerInfo : Component
{
    private const double Turn = 1, Rest = 0.5;
    private const float Space = 25;
    private static readonly Color Clear = Color.White.WithAlpha(0);

    public Image glow = null!;
    public Image leagueIcon = null!;
    public Label leagueName = null!;

    /// <summary>Makes room beside the badge while it glows.</summary>
    public LayoutElement padding = null!;

    /// <summary>The league that the player has reached, up or down.</summary>
    [NotCopied] public QVLeague? upgradeToLeague { get; private set; }

    public void UpdateUI(QVLeague league, bool isUp)
    {
        upgradeToLeague = league;
        var former =
            isUp ? LeagueManager.GetBehindLeagueFromLeague(league) : LeagueManager.GetNextLeagueFromLeague(league);
        // Without a neighbouring league, the badge keeps what it showed before.
        if (former != null) Show(former);
        // Read before the fade begins, because the second half needs the full colour to return to;
        // by then the label itself is transparent.
        var color = leagueName.Color;
        leagueName.ColorTo(color.WithAlpha(0), Turn);
        Motion.Count(padding, start: 0, end: Space, Turn, SetPadding);
        glow.ColorTo(Color.White, Turn).Then(() =>
        {
            Show(league);
            Motion.Count(padding, start: Space, end: 0, Turn, SetPadding, Rest);
            glow.ColorTo(Clear, Turn, Rest);
            leagueName.ColorTo(color, Turn, Rest);
        });
    }

    /// <summary>
    /// Keeps the glow invisible until the first UpdateUI.
    /// </summary>
    protected override void OnCreated() => glow.Color = Clear;

    private void SetPadding(float width) => padding.PreferredWidth = width;

    private void Show(QVLeague league)
    {
        leagueIcon.SetImageSprite(league.LogoSprite);
        leagueName.Text = league.LeagueName;
    }
}
