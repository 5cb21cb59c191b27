/*
 * Shows the rank if it is known, or a placeholder while it is requested. UpdatePlayerRankings
 * repeats itself after each answer until the rankings are there.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Writes the player's rank into its label. A missing rank is requested again after a while.</summary>
public sealed class PlayerRank : Component
{
    private const double AskAgainAfter = 10;

    /// <summary>
    /// Covers the request and the pause after it, so enabling the label again meanwhile starts no
    /// second request.
    /// </summary>
    private bool isAsking;

    protected override void OnEnabled() => UpdatePlayerRankings();

    private void UpdatePlayerRankings()
    {
        var isKnown = UserManager.PlayerRankingsUpdated;
        Get<Label>()!.Text = isKnown ? UserManager.Instance.GetPlayerRankingText() : "Rank: Updating...".Translate();
        if (isKnown || isAsking) return;
        isAsking = true;
        // The answer's own values are ignored. PlayerRankingsUpdated decides whether the next pass
        // follows after 0 seconds or after 10.
        UserManager.Instance.GetPlayerRankings(new(Object,
            (_, _, _, _) => Motion.After(this, UserManager.PlayerRankingsUpdated ? 0 : AskAgainAfter, () =>
            {
                isAsking = false;
                UpdatePlayerRankings();
            })));
    }
}
