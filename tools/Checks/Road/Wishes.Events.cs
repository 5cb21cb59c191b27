/*
 * Offers what the events have open: cards of the pass, challenges, war games, fights for stars and
 * the store for points. User.ChallengeDesignId decides whether Challenges goes on with the joined
 * one or looks for another. Fights go through Battle, which attacks whatever battle its search
 * returns, and does nothing more on null. Next relies on that: it fights live battles itself and
 * then returns null.
 */
using Quorvane.Game;

namespace Quorvane.Checks;

/// <summary>Challenges, war games, the tournament and the season's pass.</summary>
internal sealed partial class Wishes
{
    private const int FullyLoaded = 100;

    /// <summary>Challenges that were won to the end, each with its round: they aren't open a second time.</summary>
    private readonly HashSet<(int Challenge, int Round)> completed = [];

    /// <summary>Takes cards of the season's pass as soon as they are reached.</summary>
    private IEnumerable<Offer> Cards() =>
        from card in RewardManager.GetCurrentCollectableRewardDesignsForActiveSeason()
        where HasSpaceFor(card.Goods)
            && (HasBed || !card.Goods.Exists(static good => good.resourceType == CurrencyType.Character))
        select new Offer($"takes {card.RewardName} from the pass",
            () => game.Ask(done => RewardManager.Instance.PurchaseRewardDesign(card,
                (failure, _, _, _) => done(failure?.Message))))
        { Purse = Purse.Events };

    /// <summary>Plays one challenge at a time: joins if that is free, fights to the end, collects.</summary>
    private IEnumerable<Offer> Challenges()
    {
        // No design is found while the player hasn't joined anything, and then the open challenges
        // below are offered.
        if (ChallengeManager.GetChallengeDesignById(User.ChallengeDesignId) is { } joined)
        {
            // With 10 wins to reach and 3 lives, 10 wins or 3 losses end the challenge, while 9
            // wins and 2 losses still lead to another fight. One that has expired is collected
            // whatever its score.
            if (joined.IsExpired || User.ChallengeWins >= joined.ChallengeScoringArgument
                || User.ChallengeLosses >= joined.Lives)
                yield return new($"collects {User.ChallengeWins} wins of {joined.Name}", () =>
                {
                    // Noted before the reward is asked for, while User still holds the wins of
                    // this challenge. One that ended by losses or by time isn't noted, so it can
                    // be joined again if it is still open.
                    if (User.ChallengeWins >= joined.ChallengeScoringArgument)
                        completed.Add((joined.ChallengeDesignId, joined.Round));
                    game.Ask(done => ChallengeManager.Instance.CollectChallengeReward(joined.ChallengeDesignId,
                        (failure, _) => done(failure?.Message)));
                }, 15)
                { Purse = Purse.Events };
            else if (IsReady) yield return Battle($"fights in {joined.Name}", () => Next(joined));
            // While a challenge is joined no other is offered, even if the ship isn't ready to
            // fight.
            yield break;
        }
        // The round belongs to the key, so a later round of a challenge that was won can be
        // joined.
        foreach (var open in ChallengeManager.AvailableActiveChallenges.Where(open =>
            !completed.Contains((open.ChallengeDesignId, open.Round))
                && open is
                {
                    // War games are left to WarGames, which fights in them without joining first.
                    ChallengeType: ChallengeType.AI or ChallengeType.ShipChallenge, IsExpired: false,
                    RequirementsMet: true, JoiningFee: 0
                }))
            yield return new($"joins {open.Name}", () => game.Call((Action<QVServerMessage?> done) =>
                ChallengeManager.Instance.JoinChallenge(open.ChallengeDesignId, done)));
    }

    /// <summary>Plays the attempts at war games that cost nothing.</summary>
    private IEnumerable<Offer> WarGames() =>
        from open in ChallengeManager.AvailableActiveChallenges
        where IsReady && open is { ChallengeType: ChallengeType.WarGame, IsExpired: false, RequirementsMet: true }
            && !(ChallengeManager.Instance.userChallengeLaddersDict.GetValueOrDefault(open.ChallengeDesignId)
                ?.GetValueOrDefault(User.Id)?.NumberOfAttempts >= open.Lives)
        select Battle($"fights in {open.Name}", () => Next(open));

    /// <summary>
    /// Uses Find and not Search, so these opponents are neither scanned nor added to Opponents,
    /// which holds those of fights for trophies.
    /// </summary>
    private IEnumerable<Offer> StarBattles()
    {
        // The setting is the number of fights for stars in a day: at 6, a sixth is offered after
        // five, but no seventh.
        if (IsReady && TournamentManager.IsLastTournamentPhase && AllianceManager.Instance.PlayerIsInDivision
            && TournamentManager.MayTakePart(User)
            && User.StarBattlesToday < SettingsManager.Instance.settings.TournamentBonusScore)
            yield return Battle("fights for stars",
                () => Find(done => BattleManager.Instance.CreateBattle(done, (int)Ship.ConvertedHp, true)),
                User.SearchPrice);
    }

    /// <summary>A live fight has begun when both sides have loaded; the others can be looked at beforehand.</summary>
    private QVBattle? Next(ChallengeDesign challenge)
    {
        // A refusal has already been noted as a fault by Ask. With null, the entry of the offer
        // stays at "finds nobody".
        if (!game.Call((Action<QVServerMessage?> done) =>
                ChallengeManager.Instance.CreateChallengeBattle(challenge.ChallengeDesignId, done)))
            return null;
        // The call hands over no battle. It leaves it in the manager, where it can be relied on
        // after a success.
        var battle = BattleManager.Instance.currentBattle!;
        // Battle passes this one on to Attack, which accepts it before the fight.
        if (challenge.ChallengeType != ChallengeType.AI) return battle;
        // A live battle skips AcceptBattle: this side reports that it has loaded, and the fight
        // begins at once.
        if (game.Call((Action<QVServerMessage?> done) =>
                ChallengeManager.Instance.UpdateChallengeLoading(battle.BattleId, FullyLoaded, done)))
            Fight(battle);
        // Null even after a fight, or Battle would attack the same opponent again. Fight has set
        // lastBattle by then, so the entry still tells the result.
        return null;
    }

    /// <summary>Buys from the tournament's store with its points.</summary>
    private IEnumerable<Offer> Points() =>
        from offer in RewardManager.GetRewardDesignList()
        where offer is { IsBattlePassReward: false, IsAvailable: true, HasClaimed: false, IsAbleToPurchase: true }
            && offer.EvaluateRequirementStringExpression() && HasSpaceFor(offer.Goods)
            && (HasBed || !offer.Goods.Exists(static good => good.resourceType == CurrencyType.Character))
        orderby offer.StorePrice descending
        select new Offer($"buys {offer.RewardName}",
            () => game.Ask(done => RewardManager.Instance.PurchaseRewardDesign(offer,
                (failure, _, _, _) => done(failure?.Message))),
            15, new QVResourceGroup(CurrencyType.Points, offer.StorePrice, 0))
        { Purse = Purse.Events };
}
