using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>In the last days of a month the fleets of a division fight each other for stars.</summary>
internal static class StarBattles
{
    public const int MinStars = 5;
    private const int MaxStars = 30;

    /// <summary>How many of its own stars make an opponent worth one more.</summary>
    private const int StarsForOneMore = 10;

    /// <summary>The number of players with similar trophies from whom one is drawn.</summary>
    private const int Choice = 5;

    [Action("/BattleService/CreateStarBattle5")]
    public static Reply Create(Ask ask)
    {
        MatchActions.Prepare(ask);
        var fleet = FindFleet(ask);
        MatchActions.PayForSearch(ask);
        var opponent = FindOpponent(ask, fleet);
        return MatchActions.Offer(ask, opponent, BattleType.PVP, "CreateBattle",
            stars: Math.Min(MaxStars, MinStars + (ask.World.User(opponent)?.AllianceScore ?? 0) / StarsForOneMore));
    }

    /// <summary>An attempt counts when its battle begins.</summary>
    public static void Attempt(Ask ask, QVBattle battle)
    {
        if (!battle.IsStarBattle) return;
        // The finals may have ended since the search: then the attempt is refused.
        _ = FindFleet(ask);
        // If there is no pool of bonus stars, its field counts the day's attempts.
        if (TournamentManager.HasBonusPool) return;
        ask.Player.TournamentBonusScore++;
        ask.Save(ask.Player);
    }

    /// <summary>Gives the fleet the stars of a won battle. It keeps them when the player leaves.</summary>
    [AfterBattle]
    private static void Count(Ask ask, QVBattle battle, Verdict verdict)
    {
        // The division is 0 once the tournament's month is over. Stars of a battle that is still running come too late.
        if (!battle.IsStarBattle || battle.OutcomeType != OutcomeType.AttackerWon || !ask.WasInFleet(battle.BattleDate)
                || Fleets.Find(ask.World, ask.Player.AllianceId) is not { } fleet || fleet.DivisionDesignId == 0)
            return;
        Award(ask, fleet, battle.AttackerWinScoreResult);
    }

    /// <summary>Gives the fleet its stars. A pool of bonus stars brings as many again, while it lasts.</summary>
    internal static void Award(Ask ask, QVAlliance fleet, int stars)
    {
        var bonus = TournamentManager.HasBonusPool ? Math.Min(stars, ask.Player.TournamentBonusScore) : 0;
        ask.Player.TournamentBonusScore -= bonus;
        ask.Player.AllianceScore += stars + bonus;
        ask.Save(ask.Player);
        fleet.Score += stars + bonus;
        Fleets.Keep(ask, fleet);
    }

    /// <summary>The stars that each member can still win in the finals.</summary>
    public static int StillToWin => MinStars * Math.Min(TournamentManager.FinalDays,
        TournamentManager.TimeRemainingTillTournamentEnd / (int)TimeSpan.SecondsPerDay);

    /// <summary>
    /// The stars that members need for their fleet's prize, as the admiral wishes. They rise only to what everybody can
    /// still win in the finals: otherwise a change in their last minutes, or on the eve, could take the prize from
    /// everybody.
    /// </summary>
    public static int MinStarsForPrize(QVAlliance fleet, int wanted) =>
        Math.Min(wanted, Math.Max(fleet.MinScoreContribution, StillToWin));

    /// <summary>The fleet for which the player may fight now. Refuses if there is none.</summary>
    private static QVAlliance FindFleet(Ask ask)
    {
        if (!TournamentManager.IsLastTournamentPhase)
            throw new Refusal("There is no tournament at the moment.", ErrorCode.Warning);
        if (!ask.IsInFleet || Fleets.Find(ask.World, ask.Player.AllianceId) is not { } fleet
                || fleet.DivisionDesignId == 0)
            throw new Refusal("Your fleet isn't in a division.", ErrorCode.Warning);
        Refusal.If(TournamentManager.JoinObstacle(ask.Player));
        if (!TournamentManager.HasBonusPool
                && ask.Player.TournamentBonusScore >= ask.World.Designs.Settings.TournamentBonusScore)
            throw new Refusal("You have reached today's limit.", ErrorCode.Warning);
        return fleet;
    }

    /// <summary>
    /// A stranger with similar trophies, from another fleet of the division; if none can be attacked, a captain.
    /// </summary>
    private static int FindOpponent(Ask ask, QVAlliance own)
    {
        var last = ask.Sortie.LastOpponents;
        var fleets = ask.World.Where<QVAlliance>(nameof(QVAlliance.DivisionDesignId), own.DivisionDesignId)
            .Select(static fleet => fleet.AllianceId).Where(fleet => fleet != own.AllianceId).ToHashSet();
        var near = ask.World.Members().Where(member => fleets.Contains(member.Fleet) && !last.Contains(member.Player))
            .OrderBy(member => Math.Abs(member.Trophies - ask.Player.Trophy)).Select(static member => member.Player)
            .Where(member => Opponents.IsStranger(ask, member) && Opponents.CanBeAttacked(ask, member))
            .Take(Choice).ToArray();
        return near.Length > 0
            ? near[ask.Random.Next(near.Length)]
            : ask.World.Captains.Near(ask.Player, ask.Player.Trophy, last);
    }
}
