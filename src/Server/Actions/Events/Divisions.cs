using System.Text.Json;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// The month's tournament: fleets are sorted into divisions, fight
/// for stars, and each member gets the prize of the fleet's place.
/// </summary>
internal static class Divisions
{
    /// <summary>The rank of members who have won too few stars.</summary>
    private const int TooFewStars = 0;

    /// <summary>
    /// Sorts the fleets into divisions by the trophies of all their members; those beyond the last one don't take part.
    /// All stars start at 0. Anybody who left a fleet before this did so while the clock was ahead.
    /// </summary>
    public static void Draft(Ask ask)
    {
        TakeDepartures(ask);
        var members = ask.World.Members().GroupBy(static member => member.Fleet)
            .OrderByDescending(static fleet => fleet.Sum(static member => (long)Math.Max(0, member.Trophies)))
            .ThenBy(static fleet => fleet.Key).ToList();
        var drafted = new Dictionary<int, List<int>>();
        for (var i = 0; i < members.Count; i++)
        {
            if (Fleets.Find(ask.World, members[i].Key) is not { } fleet) continue;
            var rank = i + 1;
            var division = Designs.All<DivisionDesign>().FirstOrDefault(design =>
                design.DivisionType == DivisionType.Fleet && design.MinRank <= rank && rank <= design.MaxRank);
            fleet.DivisionDesignId = division?.DivisionDesignId ?? 0;
            fleet.Score = 0;
            Fleets.KeepAndTellLater(ask, fleet);
            if (division == null) continue;
            if (!drafted.TryGetValue(division.DivisionDesignId, out var players))
            {
                players = [];
                drafted[division.DivisionDesignId] = players;
            }
            players.AddRange(members[i].Select(static member => member.Player));
        }
        foreach (var (division, players) in drafted) Lots.Add(ask, LotKind.Qualified, division, players);
    }

    /// <summary>
    /// Records all places: fleets by their stars within the division, players by their trophies. A fleet without a star
    /// has no place, and a member who has won too few for the fleet gets none of the prize. A player who was sent away
    /// in the finals is paid like a member, by the fleet that they won the most stars for. Only players who played in a
    /// month are paid for it.
    /// </summary>
    public static void End(Ask ask, DateTime month)
    {
        // An end that failed is repeated days later. By then most players have been seen in the next month.
        var present = ask.World.PlayersLastSeen(month, month.AddMonths(ask.Now < month.AddMonths(2) ? 2 : 1));
        // A clock that was slow repeats the end of a month, which must not pay twice.
        if (present.Count > 0 && ask.World.RaiseCount(World.Shared, $"MonthsEnd {month:yyyy-MM}", span: 0) > 1)
            present.Clear();
        var departures = TakeDepartures(ask);
        var leavers = departures.Where(static departure => departure.IsOwnWish)
            .Select(static departure => departure.UserId).ToHashSet();
        // Otherwise an officer could take the others' prize by sending them away in the last minutes.
        var sentAway = departures.Where(departure => present.Contains(departure.UserId)
                && !leavers.Contains(departure.UserId) && IsPaidThere(departure))
            .OrderByDescending(static departure => departure.Stars).DistinctBy(static departure => departure.UserId)
            .ToDictionary(static departure => departure.UserId, static departure => departure.DepartureId);
        var members = ask.World.Members().Where(member => present.Contains(member.Player)
                && !leavers.Contains(member.Player) && !sentAway.ContainsKey(member.Player))
            .Select(static member => (member.Player, member.Fleet))
            .Concat(sentAway.Select(static player => (Player: player.Key, Fleet: player.Value)))
            .ToLookup(static member => member.Fleet, static member => member.Player);
        foreach (var division in Designs.All<DivisionDesign>())
        {
            if (division.DivisionType == DivisionType.Individual)
            {
                var best = ask.World.Best(division.MinRank - 1, division.MaxRank - division.MinRank + 1)
                    .Select(static (player, at) => (player, at + 1)).ToList();
                Lots.Add(ask, LotKind.Players, division.DivisionDesignId, best.Count,
                    best.FindAll(place => present.Contains(place.player)));
                if (present.Count > 0) ScoreCaptains(ask, division, best);
            }
            else
            {
                var fleets = ask.World.Where<QVAlliance>(nameof(QVAlliance.DivisionDesignId), division.DivisionDesignId)
                    .OrderByDescending(static fleet => fleet.Score).ThenBy(static fleet => fleet.AllianceId).ToList();
                var placed = fleets.FindAll(static fleet => fleet.Score > 0);
                Lots.Add(ask, LotKind.Fleets, division.DivisionDesignId, placed.Count,
                    [.. placed.SelectMany((fleet, at) => members[fleet.AllianceId]
                        .Select(player => (player,
                            sentAway.ContainsKey(player) || HasEarned(player, fleet) ? at + 1 : TooFewStars)))]);
                foreach (var fleet in fleets)
                {
                    fleet.ChampionshipScore += fleet.Score;
                    fleet.DivisionDesignId = 0;
                    Fleets.KeepAndTellLater(ask, fleet);
                }
            }
        }

        // A member who is in another fleet by now has won more there, and enough for its prize, or is paid by the
        // former one.
        bool IsPaidThere(Departure departure) =>
            Fleets.Find(ask.World, departure.DepartureId) is { DivisionDesignId: not 0, Score: > 0 } fleet
            && departure.Stars >= Math.Max(1, Math.Min(departure.StarsForPrize, fleet.MinScoreContribution))
            && ask.World.User(departure.UserId) is { } user
            && (user.AllianceMembership <= AllianceMembership.Candidate
                || user.AllianceId != fleet.AllianceId && (user.AllianceScore <= departure.Stars
                    || Fleets.Find(ask.World, user.AllianceId) is { } own && !HasEarned(user.Id, own)));

        // Stars are cleared when a player returns in a new month, so they can't be checked any more. An end that comes
        // late pays all members.
        bool HasEarned(int player, QVAlliance fleet)
        {
            var nextMonth = month.AddMonths(1);
            if (fleet.MinScoreContribution < 1 || ask.Now.Date > nextMonth) return true;
            return ask.World.User(player) is { } user
                && (user.AllianceScore >= fleet.MinScoreContribution || user.UpdateDate >= nextMonth);
        }
    }

    /// <summary>Lists who has left a fleet in the finals, and forgets it.</summary>
    private static List<Departure> TakeDepartures(Ask ask)
    {
        var all = ask.World.Every<Departure>();
        foreach (var departure in all) ask.World.Delete<Departure>(departure.UserId, departure.DepartureId);
        return all;
    }

    /// <summary>
    /// The world's captains get the points of their places, as the
    /// players' rivals in the year's ranking. They have no use for prizes.
    /// </summary>
    private static void ScoreCaptains(Ask ask, DivisionDesign division, List<(int Player, int Rank)> places)
    {
        foreach (var (player, rank) in places)
        {
            if (ask.World.Captains.Find(player) == null || division.BandOf(rank) is not { } band
                    || ask.World.User(player) is not { } captain)
                continue;
            captain.ChampionshipScore += PointsOf(SharedManager.ParseRewardStrings(band.Reward));
            ask.World.Save(player, captain);
        }
    }

    private static int PointsOf(IEnumerable<QVResourceGroup> rewards) =>
        rewards.Where(static reward => reward.resourceType == CurrencyType.Points)
            .Sum(static reward => reward.quantity);

    /// <summary>Lets a member take part in the fleet's division, and says so.</summary>
    [Pays(LotKind.Qualified)]
    private static void Invite(Ask everybody, Lot lot, int player, int rank)
    {
        var ask = everybody.Of(player);
        // The lot may have its turn late, when the fleet has left this division.
        if (Designs.Find<DivisionDesign>(lot.Of) == null
                || Fleets.Find(ask.World, ask.Player.AllianceId)?.DivisionDesignId != lot.Of)
            return;
        ask.Player.AllianceQualifyDivisionDesignId = lot.Of;
        if (TournamentManager.HasBonusPool)
            ask.Player.TournamentBonusScore = ask.World.Designs.Settings.TournamentBonusScore;
        SaveAndTell(ask, new QVMessage
        {
            ActivityType = ActivityType.AllianceQualified,
            Argument = JsonSerializer.Serialize(new { divisionDesignId = lot.Of }),
            MessageString = ask.Translated("Your fleet is taking part in this month's tournament."),
        });
    }

    /// <summary>Credits a player's prize, if there is one, and reports it.</summary>
    [Pays(LotKind.Players)]
    [Pays(LotKind.Fleets)]
    private static void Pay(Ask everybody, Lot lot, int player, int rank)
    {
        var ask = everybody.Of(player);
        if (Designs.Find<DivisionDesign>(lot.Of) is not { } division) return;
        if (rank == TooFewStars)
        {
            ask.Player.AllianceScore = 0;
            ask.Save(ask.Player);
            Messages.Letter(ask, player,
                "The tournament is over. Your fleet's prize went to members who had won enough stars (at least {0}).",
                reward: "", [Fleets.Find(ask.World, ask.Player.AllianceId)?.MinScoreContribution ?? 0]);
            return;
        }
        if (division.BandOf(rank) is not { } band) return;
        var rewards = SharedManager.ParseRewardStrings(band.Reward).ToList();
        foreach (var reward in rewards) ask.Give(reward);
        ask.Player.ChampionshipScore += PointsOf(rewards);
        if (lot.Kind == LotKind.Fleets) ask.Player.AllianceScore = 0;
        var text = lot.Kind == LotKind.Fleets
            ? "The tournament is over: your fleet finished #{0}."
            : "The tournament is over: you finished #{0}.";
        SaveAndTell(ask, new QVMessage
        {
            ActivityType = ActivityType.Reward, ActivityArgument = band.Reward,
            Argument = JsonSerializer.Serialize(new { divisionDesignId = lot.Of, rank }),
            MessageString = ask.Translated(text, rank),
        });
    }

    /// <summary>Saves what the tournament has changed for a player. The message only reports it.</summary>
    private static void SaveAndTell(Ask ask, QVMessage message)
    {
        message.MessageType = MessageType.Tournament;
        ask.Save(ask.Player);
        ask.Tell(ask.PlayerId, message);
        ask.TellChange(ask.PlayerId, ask.Player);
    }
}
