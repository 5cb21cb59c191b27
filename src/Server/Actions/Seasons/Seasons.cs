using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>The players' progress in the current season.</summary>
internal static class Seasons
{
    /// <summary>
    /// Seasons that are kept besides the current one: a clock that is wrong for an evening leads to another and back.
    /// </summary>
    private const int SeasonsKept = 4;

    /// <summary>Begins a new season without points; rewards that were reached and not taken come by letter.</summary>
    [FallsDue]
    public static IEnumerable<Due> Begins(Ask ask)
    {
        if (CurrentPlayer.Instance.ActiveSeason is { } season && ask.Player.UserSeason?.UserSeasonId != season.Round)
            yield return new Due(season.FromDate, () => Begin(ask, season));
    }

    /// <summary>
    /// The player's progress in the current season, which begins now if it hasn't yet; null between two seasons.
    /// </summary>
    public static UserSeason? BeginAndFind(Ask ask)
    {
        if (CurrentPlayer.Instance.ActiveSeason is not { } season) return null;
        if (ask.Player.UserSeason?.UserSeasonId != season.Round) Begin(ask, season);
        return ask.Player.UserSeason;
    }

    private static void Begin(Ask ask, SeasonDesign season)
    {
        if (ask.Player.UserSeason is { } last)
        {
            ask.Save(last);
            // While the clock was slow, a later season than the last may have waited. One that isn't over still waits.
            foreach (var over in ask.World.All<UserSeason>(ask.PlayerId)
                .Where(kept => kept.UserSeasonId >= last.UserSeasonId && kept.UserSeasonId < season.Round))
            {
                SendRest(ask, over);
                ask.Save(over);
            }
            foreach (var old in ask.World.All<UserSeason>(ask.PlayerId).SkipLast(SeasonsKept))
                ask.World.Delete<UserSeason>(ask.PlayerId, old.UserSeasonId);
        }
        ask.Player.UserSeason = ask.World.Find<UserSeason>(ask.PlayerId, season.Round) ?? new UserSeason
        {
            UserSeasonId = season.Round, SeasonDesignId = season.SeasonDesignId, UserId = ask.PlayerId
        };
        Keep(ask);
    }

    /// <summary>
    /// Adds points in the season that the player is in: a battle that ended on its last night is settled before the
    /// next season begins.
    /// </summary>
    public static void AddPoints(Ask ask, int points)
    {
        if ((ask.Player.UserSeason ?? BeginAndFind(ask)) is not { } own) return;
        own.Points += points;
        Keep(ask);
    }

    /// <summary>Adds the points that the next card needs.</summary>
    public static void Rush(Ask ask, bool isPaid)
    {
        if (BeginAndFind(ask) is not { IsVIP: true } own)
            throw new Refusal("Only holders of the Premium Pass can do this.", ErrorCode.Warning);
        if (SeasonManager.GetNextUnlockSeasonReward(out var missing) == null)
            throw new Refusal("You have already reached the last card.", ErrorCode.Warning);
        if (isPaid) ask.Pay(CurrencyType.Vorazir, SeasonManager.RushCost);
        own.Points += missing;
        Keep(ask);
    }

    /// <summary>Whether the player has this season's pass. The season may begin with this look.</summary>
    public static bool HasPass(Ask ask) => BeginAndFind(ask) is { PurchaseVIPStatus: PurchaseVIPStatus.VIP };

    /// <summary>Delivers the pass. It holds for this season alone, and brings the season's gift.</summary>
    [Delivers(StoreCatalog.SeasonPass)]
    internal static void DeliverPass(Ask ask)
    {
        if (HasPass(ask) || BeginAndFind(ask) is not { } own) return;
        // The pass counts from now by the server's clock. A game whose clock is a little behind would not see it yet.
        own.PurchaseVIPStatus = PurchaseVIPStatus.VIP;
        own.PurchaseVIPDate = ask.Now.AddMinutes(-1);
        Keep(ask);
        if (CurrentPlayer.Instance.ActiveSeason is { FreeGift: { } gift } season)
            Messages.Letter(ask, ask.PlayerId, "Thank you! Here is your \"{0}\".", gift.rewardString,
                [Messages.TranslatedFor(ask, ask.PlayerId, season.SeasonName)]);
    }

    /// <summary>Saves the progress, and includes it in the reply.</summary>
    public static void Keep(Ask ask)
    {
        ask.Save(ask.Player);
        ask.ToReport.Add(ask.Player.UserSeason!);
    }

    public static IEnumerable<QVResourceGroup> GoodsOf(RewardDesign card) =>
        card.Goods.Concat(card.RewardType == RewardType.BattlePassPremium ? card.BonusRewardItems : []);

    /// <summary>Sends what was earned and not taken. It counts as taken, should the season come back.</summary>
    private static void SendRest(Ask ask, UserSeason season)
    {
        var rest = Designs.All<RewardDesign>().Where(card => card.IsBattlePassReward
            && card.SeasonDesignId == season.SeasonDesignId && card.PassPoints <= season.Points
            && !season.UnlockedRewardDesignIdsList.Contains(card.RewardDesignId)
            && (card.RewardType == RewardType.BattlePassStandard || season.PurchaseVIPStatus == PurchaseVIPStatus.VIP))
                .ToList();
        season.UnlockedRewardDesignIdsList =
            [.. season.UnlockedRewardDesignIdsList, .. rest.Select(static card => card.RewardDesignId)];
        Messages.SendRest(ask, Designs.Find<SeasonDesign>(season.SeasonDesignId)?.SeasonName ?? "",
            rest.SelectMany(GoodsOf));
    }
}
