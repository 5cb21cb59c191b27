/*
 * Shows the star panel beside an opponent while the last tournament phase runs and the player is
 * in a division. ShowStars decides whether the panel appears and fills it with AttemptsLeft or
 * GetStarChanceText, depending on CountsAttempts. The same switch limits the explanation in
 * ShowStarChanceInfo to the odds.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// In the last days of a tournament: how likely a search is to find stars, or how many battles for them are left.
/// </summary>
public sealed partial class InspectUI
{
    public SceneObject matchmakingStarPanel = null!;
    public Label matchmakingStarText = null!;

    private static bool IsStarTime =>
        TournamentManager.IsLastTournamentPhase && AllianceManager.Instance.PlayerIsInDivision;
    private static bool IsStarMatch => IsStarTime && MatchmakingController.isTournamentMatching;

    /// <summary>The current rules count battles, the older ones give odds.</summary>
    private static bool CountsAttempts => !TournamentManager.HasBonusPool;

    public static string GetStarChanceText(int chance)
    {
        // Upper bounds are inclusive: 40 is orange, 41 is white.
        var color = chance switch
        {
            < 1 => "grey",
            <= 20 => "red",
            <= 40 => "orange",
            <= 60 => "white",
            <= 80 => "yellow",
            _ => "lime"
        };
        return string.Create(CultureInfo.InvariantCulture, $"<color={color}>{Math.Max(0, chance)}</color>%");
    }

    private void ShowStars()
    {
        // Odds show throughout star time, counted attempts only when the search is for a
        // tournament match.
        matchmakingStarPanel.Active = IsStarTime && (!CountsAttempts || IsStarMatch);
        if (!matchmakingStarPanel.Active) return;
        // Overwrites the price that ShowNextPrice puts on this button, so it has to run after that
        // method.
        matchmakingKeepLookingCostIcon.Object.Active = false;
        matchmakingKeepLookingButtonText.Text =
            string.Create(CultureInfo.InvariantCulture, $"{"Next".Translate()} ({BattleManager.starBattleSearches})");
        matchmakingStarText.Text = CountsAttempts ? AttemptsLeft() : GetStarChanceText(BattleManager.starChance);
    }

    private static string AttemptsLeft()
    {
        var max = SettingsManager.Instance.settings.TournamentBonusScore;
        // Falls below 0 if more battles were fought than max; anything under 1 is red.
        var left = max - Self.StarBattlesToday;
        return "{0} attempts left".Filled($"<color={(left > 0 ? "lime" : "red")}>{left}</color>/{max}");
    }

    private void ShowStarChanceInfo()
    {
        if (!CountsAttempts) AlertController.ShowAlert("Star Chance".Translate(),
            "This indicates the likelihood that you're able to find a battle that has Stars as a victory reward.".Translate());
    }
}
