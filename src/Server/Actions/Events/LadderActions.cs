/*
 * Answers a request for a challenge's ranking without saving anything: Ladders puts the current
 * round's places in order, and the listed ones become entries that hide other players' attempts
 * and dates.
 */
using Quorvane.Game;

namespace Quorvane.Server;

internal static class LadderActions
{
    private const int MaxListed = 100;

    /// <summary>Lists the best entries and the player's own.</summary>
    [Action("/ChallengeService/ListChallengeLadder")]
    public static Reply List(Ask ask)
    {
        if (Designs.Find<ChallengeDesign>(ask.Int("challengeDesignId")) is not { HasLadder: true } design)
            throw new Refusal("This challenge isn't open.", ErrorCode.Warning);
        var places = Ladders.Places(ask, design, design.Round);
        var own = places.FindIndex(place => place.Player == ask.PlayerId);
        var shown = places.Take(MaxListed).ToList();
        // With index 149, the player follows the 100 best as the 101st entry.
        if (own >= MaxListed) shown.Add(places[own]);
        var ownDate = Ladders.EntryOf(ask, design).CompleteDate;
        // An entry without a positive score has a place but no rank. The total includes such
        // entries and the captains.
        return new Reply
        {
            { "UserChallengeLadders", shown.Select(place => Ladders.EntryAt(ask, design, place, ownDate)) }
        }
            .With("Rank", own < 0 || places[own].Score <= 0 ? ChallengeManager.NoRank : own + 1)
            .With("TotalUsers", places.Count);
    }
}
