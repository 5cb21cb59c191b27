using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>The way through one challenge: join, fight, collect.</summary>
internal static class ChallengeActions
{
    [Action("/ChallengeService/JoinChallenge2")]
    public static Reply Join(Ask ask)
    {
        ask.CheckByLogin();
        // Its result wouldn't count any more once the player is in another challenge.
        Judgement.FinishCutOff(ask);
        var design = FindRunning(ask);
        var player = ask.Player;
        if (design.HasLadder) throw new Refusal("This challenge isn't open.", ErrorCode.Warning);
        if (player.ChallengeDesignId == design.ChallengeDesignId)
            throw new Refusal("You have already joined this challenge.", ErrorCode.Warning);
        Refusal.If(design.JoinObstacle(Challenges.EntryOf(ask, design).WinsPaid));
        if (Designs.Find<ChallengeDesign>(player.ChallengeDesignId) is { } other) Challenges.Leave(ask, other);
        ask.Pay(CurrencyType.Vorazir, design.JoiningFee);
        var entry = Challenges.EntryOf(ask, design);
        player.ChallengeDesignId = design.ChallengeDesignId;
        player.LastChallengeDesignId = design.ChallengeDesignId;
        player.ChallengeWinsPaid = entry.WinsPaid;
        player.ChallengeWins = entry.Wins;
        player.ChallengeLosses = entry.Losses;
        if (design.IsOverFor(player))
        {
            player.ChallengeWins = 0;
            player.ChallengeLosses = 0;
            entry.Captains = [];
        }
        ask.Save(entry);
        Challenges.ChooseNext(ask, design);
        ask.Save(player);
        return new Reply { player };
    }

    /// <summary>
    /// Offers a battle of the challenge. Until it is fought, the same one is offered again, unless it is from an
    /// earlier round or another opponent is due by now, as in a war game after a larger hull.
    /// </summary>
    [Action("/ChallengeService/CreateChallengeBattle2")]
    [Action("/ChallengeService/CreateChallengeBattle")]
    public static Reply Create(Ask ask)
    {
        ask.CheckByLogin();
        Judgement.FinishCutOff(ask);
        Judgement.CheckPace(ask);
        var design = FindRunning(ask);
        // Challenges on the map have no battle of their own: all players meet them there.
        if (design.ChallengeType == ChallengeType.GalaxyMap)
            throw new Refusal("This challenge isn't open.", ErrorCode.Warning);
        if (design.ChallengeType != ChallengeType.WarGame
            && (ask.Player.ChallengeDesignId != design.ChallengeDesignId || design.IsOverFor(ask.Player)))
        {
            // Reading the player may have closed the entry of the last round. That stays, and the game hears of it.
            ask.Commit();
            throw new Refusal("Join the challenge first.", ErrorCode.Warning);
        }
        Refusal.If(ask.Ship.BattleObstacle);
        var reply = new Reply("CreateChallengeBattle");
        if (design.ChallengeType == ChallengeType.WarGame)
        {
            var entry = Ladders.EntryOf(ask, design);
            if (entry.NumberOfAttempts >= design.Lives && ask.Balance(CurrencyType.Vorazir) < design.EntryFee)
                throw new Refusal("You don't have enough Vorazir.", ErrorCode.Warning);
            reply.Add(entry);
        }
        if (design.IsRealTime && LiveMatches.TryMatch(ask, design) is { } met)
        {
            reply.Add(Privacy.HideMoney(met, except: ask.PlayerId));
            return reply;
        }
        var sortie = ask.Sortie;
        if (ask.World.Find<QVBattle>(World.Shared, sortie.OfferedBattleId)
                is not { OutcomeType: OutcomeType.Waiting } battle
            || battle.ChallengeDesignId != design.ChallengeDesignId || battle.BattleDate < design.StartDate
            || Ladders.IsOutdated(ask, battle))
        {
            MatchActions.Withdraw(ask, sortie);
            battle = Fights.Make(ask, ChooseOpponent(ask, design), BattleType.PVE);
            battle.ChallengeDesignId = design.ChallengeDesignId;
            sortie.OfferedBattleId = battle.BattleId;
            sortie.AvengedBattleId = 0;
            ask.Save(sortie);
        }
        else Fights.Picture(ask, battle);
        battle.BattleDate = ask.Now;
        Fights.Keep(ask, battle);
        var isHeldBack = design.IsRealTime && LiveMatches.TryHoldBack(ask, design, battle);
        if (!isHeldBack) reply.Add(battle);
        return reply;
    }

    /// <summary>
    /// Reports how much of a live fight one side has loaded; it begins when both have it all. A captain of the world is
    /// always ready. Without a percentage the side gives up.
    /// </summary>
    [Action("/ChallengeService/UpdateLoadingPercentage")]
    public static Reply Load(Ask ask)
    {
        ask.CheckByLogin();
        var (battle, sortie) = (Fights.Own(ask, ask.Int("battleId")), ask.Sortie);
        if (!ask.Has("loadingPercentage")) return Withdraw(ask, sortie, battle);
        var loaded = Math.Clamp(ask.Int("loadingPercentage"), 0, LiveMatches.Full);
        if (battle.IsLive)
        {
            LiveMatches.Load(ask, battle, loaded);
            return [];
        }
        if (loaded == LiveMatches.Full && battle.OutcomeType == OutcomeType.Waiting)
        {
            if (sortie.OfferedBattleId != battle.BattleId || !battle.IsAIBattle)
                throw new Refusal("This opponent is gone.", ErrorCode.Warning);
            Judgement.FinishCutOff(ask);
            Judgement.CheckPace(ask);
            // The game holds the ships as they were sent, so the record of the battle must not change any more.
            battle.OutcomeType = OutcomeType.Playing;
            Fights.Keep(ask, battle);
            sortie.OfferedBattleId = 0;
            sortie.RunningBattleId = battle.BattleId;
            ask.Save(sortie);
        }
        LiveMatches.TellProgress(ask, battle, loaded, defender: LiveMatches.Full);
        return [];
    }

    [Action("/ChallengeService/CancelChallengeBattle")]
    public static Reply Cancel(Ask ask)
    {
        ask.CheckByLogin();
        var sortie = ask.Sortie;
        return ask.World.Find<QVBattle>(World.Shared, sortie.OfferedBattleId) is { } battle
                && battle.ChallengeDesignId == ask.Int("challengeDesignId")
            ? Withdraw(ask, sortie, battle)
            : [];
    }

    [Action("/ChallengeService/CollectReward")]
    public static Reply Collect(Ask ask)
    {
        ask.CheckByLogin();
        var (id, player) = (ask.Int("challengeDesignId"), ask.Player);
        ask.DoWhatIsDue();
        if (id == 0 || player.ChallengeDesignId != id || Designs.Find<ChallengeDesign>(id) is not { } design)
            throw new Refusal("There is nothing to collect.");
        if (!design.IsOverFor(ask.Player)) throw new Refusal("This challenge isn't over yet.");
        var reply = new Reply();
        var rewards = Challenges.TakeRewards(ask, design);
        foreach (var reward in rewards) Rewards.Give(ask, reward, reply);
        if (player.ChallengeWins >= design.ChallengeScoringArgument) player.ServerDailyChallengeWinStreak++;
        player.ChallengeDesignId = 0;
        ask.Save(player);
        reply.Add(player);
        return reply.With("rewards", string.Join('|', rewards.Select(static reward => reward.rewardString)))
            .With("dailyChallengeWinStreak", player.DailyChallengeWinStreak);
    }

    private static Reply Withdraw(Ask ask, Sortie sortie, QVBattle battle)
    {
        if (battle.OutcomeType != OutcomeType.Waiting)
            throw new Refusal("The battle is already under way.", ErrorCode.Warning);
        if (sortie.OfferedBattleId == battle.BattleId) MatchActions.Withdraw(ask, sortie);
        ask.Save(sortie);
        return [];
    }

    private static ChallengeDesign FindRunning(Ask ask)
    {
        if (Designs.Find<ChallengeDesign>(ask.Int("challengeDesignId"))
                is not { IsActive: true, IsExpired: false } design)
            throw new Refusal("This challenge isn't open.", ErrorCode.Warning);
        ask.DoWhatIsDue();
        if (!design.IsVisible || !design.RequirementsMet) throw new Refusal("Requirements not met.", ErrorCode.Warning);
        return design;
    }

    private static int ChooseOpponent(Ask ask, ChallengeDesign design) => design.ChallengeType == ChallengeType.WarGame
        ? Ladders.ChooseOpponent(ask, design)
        : Challenges.ChooseNext(ask, design);
}
