using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Challenges that are joined: live fights and series of ships.</summary>
internal static class Challenges
{
    /// <summary>
    /// Chooses the captain who waits for the player, and shows the ship in a series. The last one is nearest to the
    /// player's trophies; those before are easier, step by step. In a series the player has seen the next ship, so its
    /// captain stays until beaten, even if the trophies change in the meantime.
    /// </summary>
    public static int ChooseNext(Ask ask, ChallengeDesign design)
    {
        var (player, captains) = (ask.Player, ask.World.Captains);
        var place = Math.Min(player.ChallengeWins, design.ChallengeScoringArgument - 1);
        if (design.ChallengeType != ChallengeType.ShipChallenge)
        {
            player.ChallengeShipDesignIds = [];
            return captains.InRow(player, place, design.ChallengeScoringArgument);
        }
        var entry = EntryOf(ask, design);
        while (entry.Captains.Count <= place) entry.Captains.Add(0);
        if (!captains.CanMeet(player, entry.Captains[place]))
            entry.Captains[place] = captains.InRow(player, place, design.ChallengeScoringArgument);
        ask.Save(entry);
        player.ChallengeShipDesignIds = [.. entry.Captains.Select(captain => ask.World.User(captain)?.ShipDesignId
            ?? 0)];
        ask.Save(player);
        return entry.Captains[place];
    }

    /// <summary>The player's entry in the current round.</summary>
    public static ChallengeEntry EntryOf(Ask ask, ChallengeDesign design) =>
        ask.World.Find<ChallengeEntry>(ask.PlayerId, design.ChallengeDesignId) is { } entry
        && entry.Round == design.Round
        ? entry : new ChallengeEntry { ChallengeEntryId = design.ChallengeDesignId, Round = design.Round };

    /// <summary>
    /// Begins the next round: rewards left over from the last one come by letter, and the first entry may be free
    /// again.
    /// </summary>
    [FallsDue]
    public static IEnumerable<Due> Rounds(Ask ask)
    {
        var joined = Old(ask, ask.Player.ChallengeDesignId);
        var last = Old(ask, ask.Player.LastChallengeDesignId);
        if (joined == null && last == null) yield break;
        yield return new Due((joined ?? last)!.StartDate, () =>
        {
            if (joined != null) Leave(ask, joined);
            if (last != null) ask.Player.LastChallengeDesignId = 0;
            ask.Save(ask.Player);
            // A running game sees the new round open.
            ask.TellChange(ask.PlayerId, ask.Player);
        });
    }

    /// <summary>Ends the player's challenge; what was won there and not collected comes by letter.</summary>
    public static void Leave(Ask ask, ChallengeDesign design)
    {
        var rewards = TakeRewards(ask, design);
        if (rewards.Count > 0)
            Messages.Letter(ask, ask.PlayerId, "What you won in {0}.",
                string.Join('|', rewards.Select(static reward => reward.rewardString)),
                [Messages.TranslatedFor(ask, ask.PlayerId, design.Name)]);
        ask.Player.ChallengeDesignId = 0;
        ask.Player.ChallengeWins = 0;
        ask.Player.ChallengeLosses = 0;
        ask.Save(ask.Player);
    }

    /// <summary>
    /// One reward for each win that hasn't been paid in this round. The entry records how far the player has come.
    /// Winning everything counts even if the rewards come by letter.
    /// </summary>
    public static List<QVResourceGroup> TakeRewards(Ask ask, ChallengeDesign design)
    {
        var entry = ask.World.Find<ChallengeEntry>(ask.PlayerId, design.ChallengeDesignId) ?? EntryOf(ask, design);
        var rewards = (design.Rewards ?? []).Take(ask.Player.ChallengeWins).Skip(entry.WinsPaid).ToList();
        entry.WinsPaid = Math.Max(entry.WinsPaid, ask.Player.ChallengeWins);
        entry.Wins = ask.Player.ChallengeWins;
        entry.Losses = ask.Player.ChallengeLosses;
        ask.Player.ChallengeWinsPaid = entry.WinsPaid;
        ask.Save(entry);
        if (ask.Player.ChallengeWins >= design.ChallengeScoringArgument) ask.Count(ObjectiveType.WinChallengeEvent);
        return rewards;
    }

    /// <summary>
    /// Counts a battle for its attacker, a draw as a loss. Live battles are counted by <see cref="LiveMatches"/>.
    /// </summary>
    [AfterBattle]
    private static void Count(Ask ask, QVBattle battle, Verdict verdict)
    {
        if (!battle.IsLive) Count(ask, battle, battle.OutcomeType == OutcomeType.AttackerWon);
    }

    public static void Count(Ask ask, QVBattle battle, bool hasWon)
    {
        if (battle.ChallengeDesign is not { } design || design.HasLadder
                || ask.Player.ChallengeDesignId != design.ChallengeDesignId || battle.BattleDate < design.StartDate)
            return;
        if (hasWon) ask.Player.ChallengeWins++;
        else ask.Player.ChallengeLosses++;
        ChooseNext(ask, design);
        ask.Save(ask.Player);
    }

    /// <summary>The challenge of this id when the player's entry is of an earlier round.</summary>
    private static ChallengeDesign? Old(Ask ask, int id) => id != 0 && Designs.Find<ChallengeDesign>(id) is { } design
        && ask.World.Find<ChallengeEntry>(ask.PlayerId, id) is { } entry && entry.Round != design.Round ? design : null;
}
