/*
 * Looks every five seconds, once the login has finished, whether the player's league is above the
 * last one celebrated, and plays the effect if so. CelebrateNewLeague decides and remembers the
 * league in the preferences, while CreateLeagueEffect only makes and fills the effect, for either
 * direction.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Celebrates a league that the player hasn't been in before, once nothing else is in the way.</summary>
public sealed class LeagueLevelUpController : Component
{
    public const string STORE_KEY = "user_current_league";
    private const double CheckInterval = 5;
    private const int FirstLeague = 1;

    public SceneObject container = null!;
    public Template leagueEffectPref = null!;
    public Template leagueEffectRankDownPref = null!;

    [NotCopied] public LeagueLevelUp? curLeagueEffect { get; private set; }

    public LeagueLevelUp CreateLeagueEffect(QVLeague league, bool isUp)
    {
        curLeagueEffect = (isUp ? leagueEffectPref : leagueEffectRankDownPref).Make<LeagueLevelUp>(container);
        curLeagueEffect.UpdateUI(league, isUp);
        return curLeagueEffect;
    }

    protected override void OnStart() => Run(Watch(), "League");

    private IEnumerator<Wait> Watch()
    {
        yield return Wait.Until(static () => MainSceneUIManager.Instance.OrNull()?.login.HasFinished == true);
        while (true)
        {
            CelebrateNewLeague();
            yield return Wait.Seconds(CheckInterval);
        }
    }

    /// <summary>Celebrates only a league that is higher than the last one celebrated. A fall isn't shown.</summary>
    private void CelebrateNewLeague()
    {
        if (!TutorialManager.TutorialCompleted || UserManager.Instance.user.QvLeague is not { } current) return;
        // With nothing stored, the league with id 1 counts as the last one celebrated.
        var stored = LeagueManager.GetLeagueList()
            .Find(static league => league.LeagueId == Preferences.Current.GetInt(STORE_KEY, FirstLeague));
        // Leagues are compared by MinTrophy, not by id. A fall leaves the stored league alone, so
        // climbing back to it isn't celebrated twice. While something covers the screen or an
        // effect is still in the container, nothing is stored either, and the next check tries
        // again.
        if (stored == null || stored.MinTrophy >= current.MinTrophy || MenuPanelController.IsMenuPanelOpen
                || AlertController.IsAnyAlertOpen || QVSInputManager.Cover != null || container.Children.Count > 0)
            return;
        CreateLeagueEffect(current, isUp: true);
        // Holds the tips back for the six seconds that the effect lives.
        TutorialTips.DelayTips(LeagueLevelUp.Lifetime);
        Preferences.Current.SetInt(STORE_KEY, current.LeagueId);
    }
}
