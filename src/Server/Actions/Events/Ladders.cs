using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>War games: the best of any number of fights counts, and each place has its prize.</summary>
internal static class Ladders
{
    /// <summary>Minutes after the end in which battles that began before it may still end.</summary>
    private const int GraceMinutes = 5;

    /// <summary>The fewest days that a ladder can be looked at, counted from its beginning.</summary>
    private const int MinDays = 14;

    internal sealed record Place(int Player, double Score, DateTime Date);

    /// <summary>The player's entry in the current round; a new one has no score.</summary>
    public static UserChallengeLadder EntryOf(Ask ask, ChallengeDesign design)
    {
        var entry = (Find(ask, design, design.Round) is { } ladder
                ? ask.World.Find<UserChallengeLadder>(ladder.Owner, ask.PlayerId)
                : null)
            ?? new UserChallengeLadder
            {
                UserChallengeLadderId = ask.PlayerId, UserId = ask.PlayerId,
                ChallengeDesignId = design.ChallengeDesignId, Score = UserChallengeLadder.NoScore,
            };
        entry.Username = Messages.NameOf(ask, ask.Player);
        return entry;
    }

    /// <summary>
    /// The opponent in a war game, a different one for each free attempt. Players with the same hull meet the same
    /// captains, whatever their trophies and fleet: otherwise losing trophies on purpose would make winning faster.
    /// </summary>
    public static int ChooseOpponent(Ask ask, ChallengeDesign design) => ask.World.Captains.OfLevel(
        Ships.HighestLevel(ask.Player), EntryOf(ask, design).NumberOfAttempts % Math.Max(1, design.Lives));

    /// <summary>
    /// Whether another opponent is due in the war game by now: an offer stays for days, and may be from before a larger
    /// hull.
    /// </summary>
    public static bool IsOutdated(Ask ask, QVBattle battle) =>
        battle.ChallengeDesign is { ChallengeType: ChallengeType.WarGame } design
        && battle.DefendingUserId != ChooseOpponent(ask, design);

    /// <summary>An attempt counts when its battle begins; those beyond the lives cost the fee.</summary>
    public static void Attempt(Ask ask, QVBattle battle, Reply reply)
    {
        if (battle.ChallengeDesign is not { ChallengeType: ChallengeType.WarGame } design) return;
        if (!design.IsActive || design.IsExpired) throw new Refusal("This challenge isn't open.", ErrorCode.Warning);
        if (IsOutdated(ask, battle)) throw new Refusal("This opponent is gone.", ErrorCode.Warning);
        var entry = EntryOf(ask, design);
        entry.NumberOfAttempts++;
        if (entry.NumberOfAttempts > design.Lives)
        {
            ask.Pay(CurrencyType.Vorazir, design.EntryFee);
            reply.Add(ask.Player);
        }
        Keep(ask, design, entry);
        reply.Add(entry);
    }

    /// <summary>The round's first entry opens its ladder, which pays all places after the end.</summary>
    public static void Keep(Ask ask, ChallengeDesign design, UserChallengeLadder entry) =>
        ask.World.Save((Find(ask, design, design.Round) ?? Open(ask, design)).Owner, entry);

    /// <summary>
    /// Everybody who takes part, in order. On each ladder the world's captains have a score, drawn from round and
    /// captain, so that a lone player has rivals.
    /// </summary>
    public static List<Place> Places(Ask ask, ChallengeDesign design, int round)
    {
        var players = Find(ask, design, round) is { } ladder ? ask.World.Scores(ladder.Owner) : [];
        var start = DateTime.UnixEpoch.AddDays(round);
        var captains =
            ask.World.Captains.Ranked.Select(captain => new Place(captain, ScoreOf(design, round, captain), start));
        return [.. design.Order(players.Concat(captains), static place => place.Score, static place => place.Date)
            .ThenBy(static place => place.Player)];
    }

    /// <summary>
    /// A place in the current round, with everything that the game shows of it. Only the player's own entry is
    /// complete: the attempts and the date would reveal when somebody plays.
    /// </summary>
    /// <param name="ownDate">
    /// The date of the player's own entry. If all entries have the same one, the game keeps the server's order among
    /// equals.
    /// </param>
    public static UserChallengeLadder EntryAt(Ask ask, ChallengeDesign design, Place place, DateTime ownDate) =>
        place.Player == ask.PlayerId
            ? EntryOf(ask, design)
            : new UserChallengeLadder
            {
                UserChallengeLadderId = place.Player, UserId = place.Player,
                Username = ask.World.User(place.Player) is { } player ? Messages.NameOf(ask, player) : "",
                ChallengeDesignId = design.ChallengeDesignId,
                Score = place.Score, CompleteDate = ownDate, NumberOfAttempts = 1,
            };

    [AfterBattle]
    private static void Count(Ask ask, QVBattle battle, Verdict verdict)
    {
        if (battle.ChallengeDesign is not { ChallengeType: ChallengeType.WarGame } design) return;
        ask.Count(ObjectiveType.WarGameEventCount);
        // The score counts for the round in which the battle began. That round may be closed by now.
        if (battle.BattleDate < design.StartDate || Find(ask, design, design.Round) is not { } ladder
                || ladder.IsClosed)
            return;
        var score = verdict.Report is { } report ? design.ScoreOf(report) : 0;
        if (ask.World.Find<UserChallengeLadder>(ladder.Owner, ask.PlayerId) is not { } entry
                || !design.IsBetter(score, entry.Score))
            return;
        entry.Score = score;
        entry.BattleId = battle.BattleId;
        entry.OutcomeType = battle.OutcomeType;
        entry.TimeTaken = verdict.EndFrame;
        entry.RemainingShipHp = verdict.Attacker.Hull;
        entry.CompleteDate = ask.Now;
        ask.World.Save(ladder.Owner, entry);
    }

    /// <summary>
    /// Ends a round and notes all places. Called again on the ladder's last day, it deletes the ladder once all are
    /// paid.
    /// </summary>
    [Reminder("Ladder")]
    private static void End(Ask ask, int id)
    {
        if (ask.World.Find<Ladder>(World.Shared, id) is not { } ladder) return;
        if (ladder.IsClosed || Designs.Find<ChallengeDesign>(ladder.ChallengeDesignId) is not { } design)
        {
            if (Lots.AreLeft(ask, LotKind.WarGame, id)) ask.World.Remind(ask.Now.AddDays(1), "Ladder", id);
            else
            {
                ask.World.Delete<Ladder>(World.Shared, id);
                ask.World.DeleteAll(ladder.Owner);
            }
            return;
        }
        ladder.IsClosed = true;
        ask.World.Save(World.Shared, ladder);
        Lots.Add(ask, LotKind.WarGame, id, [.. Places(ask, design, ladder.Round).Select(static place => place.Player)]);
        var last = DateTime.UnixEpoch.AddDays(ladder.Round + Math.Max(design.RepeatDays, MinDays));
        ask.World.Remind(last, "Ladder", id);
    }

    /// <summary>
    /// Pays a player's place. One who has tried and has no score gets the lowest prize, as the page says.
    /// </summary>
    [Pays(LotKind.WarGame)]
    private static void Pay(Ask ask, Lot lot, int player, int rank)
    {
        var owner = World.OfFleet(lot.Of);
        if (ask.World.Find<UserChallengeLadder>(owner, player) is not { ChallengeDesign: { } design } entry) return;
        var hasRank = entry.Score > 0;
        // Place 0 stands for no place.
        if (design.BandOf(hasRank ? rank : 0, lot.Total) is not { } band) return;
        var name = Messages.TranslatedFor(ask, player, design.Name);
        if (hasRank)
            Messages.Letter(ask, player, "Rank {0} in {1}. Here is your prize.", band.RewardStrings, [rank, name]);
        else Messages.Letter(ask, player, "What you won in {0}.", band.RewardStrings, [name]);
        entry.RewardString = band.RewardStrings;
        entry.RewardDate = ask.Now;
        ask.World.Save(owner, entry);
    }

    private static Ladder? Find(Ask ask, ChallengeDesign design, int round) =>
        ask.World.All<Ladder>(World.Shared)
            .Find(ladder => ladder.ChallengeDesignId == design.ChallengeDesignId && ladder.Round == round);

    private static Ladder Open(Ask ask, ChallengeDesign design)
    {
        var ladder = new Ladder
        {
            LadderId = World.NumberOf(ask.World.OfChannel($"ladder {design.ChallengeDesignId} {design.Round}")),
            ChallengeDesignId = design.ChallengeDesignId, Round = design.Round
        };
        ask.World.Save(World.Shared, ladder);
        ask.World.Remind(design.EndDate.AddMinutes(GraceMinutes), "Ladder", ladder.LadderId);
        return ladder;
    }

    /// <summary>
    /// A captain's score: from 25 seconds, the time in which a small ship wins by itself, to nearly three minutes, or a
    /// third of the hull to nearly all.
    /// </summary>
    private static double ScoreOf(ChallengeDesign design, int round, int captain)
    {
        // Neighbouring seeds draw similar numbers, so the seed is spread by a large factor.
        var share = new Random((int)((uint)(round * 7919 + captain) * 2654435761u >> 1)).NextDouble();
        return Math.Round(design.ObjectiveArgument switch
        {
            "BattleFrames" => (25 + 145 * share) * BattleFrameController.FRAME_SIZE,
            "BattleTime" => 25 + 145 * share,
            _ => 30 + 65 * share,
        });
    }
}
