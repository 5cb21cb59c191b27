/*
 * Plays a short announcement in which the neighbouring league's badge turns into the new one, then
 * destroys its own object. Whoever makes the effect must call UpdateUI, which stores the league
 * and the direction and then calls UpdateLeagueUI. LeagueLevelDown overrides that step to show
 * both badges at once, without the turn, but shares Show and the lifetime set in OnStart.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Announces that the player has moved from one league to another.</summary>
public class LeagueLevelUp : Component
{
    private const int FallbackBadgeId = 12079;
    public const double Lifetime = 6;
    private const double Turn = 1.5, ShineTime = 0.4;

    public Image leagueImage = null!;
    public Label leagueName = null!;
    public Label leagueBonus = null!;
    public Label mineralBonus = null!;
    public Label gasBonus = null!;
    public Label leagueTrophy = null!;
    public Image? shinyEffect;

    /// <summary>The league that the player has reached, up or down.</summary>
    [NotCopied] public QVLeague upgradeToLeague { get; private set; } = new();

    /// <summary>
    /// The league next to the new one, on the side from which the player came. The player may have skipped others.
    /// </summary>
    [NotCopied] public QVLeague? fromLeague { get; private set; }

    public bool isUp { get; private set; }

    public void UpdateUI(QVLeague league, bool up)
    {
        upgradeToLeague = league;
        isUp = up;
        // A rise starts from the league behind the new one, a fall from the next one above. This
        // must be set before UpdateLeagueUI reads it.
        fromLeague =
            up ? LeagueManager.GetBehindLeagueFromLeague(league) : LeagueManager.GetNextLeagueFromLeague(league);
        UpdateLeagueUI();
    }

    protected virtual void UpdateLeagueUI()
    {
        // Without a neighbour, the new league stands in from the start.
        Show(fromLeague ?? upgradeToLeague);
        leagueBonus.Text = $"{"Bonus".Translate()}: ";
        gasBonus.Text = upgradeToLeague.GasReward.ToFormattedString(roundUp: true);
        mineralBonus.Text = upgradeToLeague.MineralReward.ToFormattedString(roundUp: true);
        SoundManager.Instance.PlaySound("ionCannon4.ogg");
        // The bonuses above are the new league's from the beginning; badge, name and trophies
        // follow only after 1.5 seconds.
        Motion.After(this, Turn, () =>
        {
            SoundManager.Instance.PlaySound("League.ogg");
            shinyEffect.OrNull()?.FadeTo(1, ShineTime);
            // The badge jumps to 1.6 times its size and settles back to 1 within 0.4 seconds.
            leagueImage.Object.LocalScale = new(1.6f, 1.6f, 1);
            leagueImage.Object.ScaleTo(System.Numerics.Vector3.One, 0.4).With(Ease.BackOut);
            Show(upgradeToLeague);
            MainSceneUIManager.Instance.OrNull()?.UpdateTopRightLeaguePlayerInfoRankChanged(upgradeToLeague, isUp);
        });
    }

    protected void Show(QVLeague league)
    {
        leagueImage.SetImageSprite(league.LargeLogoSprite ?? Designs.Find<SpriteDesign>(FallbackBadgeId));
        leagueName.Text = league.LeagueName;
        leagueTrophy.Text = LeagueMenuPanel.BandOf(league);
    }

    protected override void OnStart() => Motion.After(this, Lifetime, () => Object.Destroy());
}
