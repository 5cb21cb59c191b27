/*
 * Hands out season cards and goods sold for points, lets players buy the step to the next card,
 * and tidies their list of activated promotions. Buy sends a pass card to Claim and other designs
 * to Sell. Both check, record and save before they return the goods, which Buy then gives one by
 * one. Progress in the season itself is kept by Seasons.
 */
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Cards of the season's pass, and what the tournament's store sells for points.</summary>
internal static class RewardActions
{
    [Action("/RewardService/BuyReward2")]
    public static Reply Buy(Ask ask)
    {
        ask.CheckByTime();
        ask.DoWhatIsDue();
        var design = Designs.Find<RewardDesign>(ask.Int("rewardDesignId"))
            ?? throw new Refusal("This reward is unknown.", ErrorCode.Warning);
        var reply = new Reply();
        // Neither method is an iterator, so its checks and payment are complete before the first
        // good is given, and a refusal gives nothing.
        foreach (var good in design.IsBattlePassReward ? Claim(ask, design) : Sell(ask, design))
            Rewards.Give(ask, good, reply);
        reply.Add(ask.Player);
        return reply;
    }

    [Action("/SeasonService/RushToNextTier")]
    public static Reply Rush(Ask ask)
    {
        // The player pays for the step that the game showed. What was due may reach that step by itself.
        var wanted = SeasonManager.GetNextUnlockSeasonReward(out _);
        // This has to stand between the look above and the comparison below. If the next card
        // needs 500 points and due work lifts the player from 480 to 510, nothing is paid.
        ask.DoWhatIsDue();
        if (wanted == null || SeasonManager.Points < wanted.PassPoints) Seasons.Rush(ask, isPaid: true);
        return new Reply { ask.Player };
    }

    /// <summary>Takes the mark off purchases that can be made again.</summary>
    [Action("/PromotionService/FixUserPromotions", Right = nameof(AlliancePermissions.canView))]
    public static Reply FixPromotions(Ask ask)
    {
        ask.Player.ActivatedPromotions = ask.Player.ActivatedPromotions.FindAll(ask.Player.UserHasActivatedPromotion);
        ask.Save(ask.Player);
        return new Reply { ask.Player };
    }

    private static IEnumerable<QVResourceGroup> Claim(Ask ask, RewardDesign card)
    {
        // The season may begin with this call. Between seasons there is no progress, and a card of
        // another season is refused too.
        if (Seasons.BeginAndFind(ask) is not { } own || own.SeasonDesignId != card.SeasonDesignId)
            throw new Refusal(RewardManager.EndObstacle, ErrorCode.Warning);
        if (!card.IsCollectable) throw new Refusal("You haven't earned this yet.", ErrorCode.Warning);
        // Marks the card as taken, so that the letter at the season's end leaves it out.
        own.UnlockedRewardDesignIdsList = [.. own.UnlockedRewardDesignIdsList, card.RewardDesignId];
        Seasons.Keep(ask);
        return Seasons.GoodsOf(card);
    }

    private static IEnumerable<QVResourceGroup> Sell(Ask ask, RewardDesign offer)
    {
        if (!offer.IsAvailable || offer.HasClaimed || !offer.IsAbleToPurchase)
            throw new Refusal("This offer isn't available.", ErrorCode.Warning);
        // Requirements come before payment, so a player who fails them isn't charged.
        ask.Meet(offer.RequirementString);
        ask.Pay(CurrencyType.Points, offer.StorePrice);
        ask.Count(ObjectiveType.SpendDivoPoints, offer.StorePrice);
        // Adds the offer's bits to the status and keeps those already set: 1 with 4 becomes 5.
        if (offer.RewardType == RewardType.Tournament) ask.Player.UserStatus |= (UserStatus)offer.Flags;
        ask.Save(ask.Player);
        return offer.Goods;
    }
}
