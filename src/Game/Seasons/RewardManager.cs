namespace Quorvane.Game;

/// <summary>Rewards for points: the cards of the season's pass, and the tournament's store.</summary>
public partial class RewardManager : SingletonManager<RewardManager>
{
    public const string EndObstacle = "This season is over. What you earned will be sent to your inbox.";

    public static List<RewardDesign> GetRewardDesignList() => [.. DesignTables.RewardDesigns.All];
    public static RewardDesign? GetRewardDesignById(int id) => DesignTables.RewardDesigns.Find(id);

    /// <summary>The cards of a season in the order of their steps.</summary>
    public static List<RewardDesign> GetAllRewardDesignsForSeason(int seasonDesignId) =>
        [.. DesignTables.RewardDesigns.All.Where(reward => reward.SeasonDesignId == seasonDesignId)
            .OrderBy(static reward => reward.BattlePassTierIndex)];

    public static int SeasonRewardCount(int seasonId) => GetAllRewardDesignsForSeason(seasonId).Count;

    /// <summary>The present season's rewards that this many points reach, collected or not.</summary>
    public static List<RewardDesign> GetAllRewardDesignsForPoints(int point) =>
        SeasonManager.CurrentActiveSeasonDesign is { } season
            ? GetAllRewardDesignsForSeason(season.SeasonDesignId).FindAll(reward => reward.PassPoints <= point) : [];

    /// <summary>The rewards of the pass that the player can collect now.</summary>
    public static List<RewardDesign> GetCurrentCollectableRewardDesignsForActiveSeason() =>
        GetRewardDesignList().FindAll(static reward => reward.IsCollectable);

    /// <summary>Buys a reward, or collects a card of the pass.</summary>
    /// <param name="endAction">Gets the failure, and whether the reward has brought items, crew and rooms.</param>
    public void PurchaseRewardDesign(RewardDesign design, Action<QVServerMessage?, bool, bool, bool>? endAction)
    {
        var gains = new RewardHelper.Gains();
        gains.Read(Call("/RewardService/BuyReward2", "BuyReward").Shared().With("rewardDesignId", design.RewardDesignId)
            .Checked(ServerCall.Time, Configuration.ChecksumKey).Token().Post())
            .Costs(design.IsBattlePassReward
                ? null
                : new QVResourceGroup(CurrencyType.Points, design.StorePrice))
            .Read<QVUser>("User", UserManager.Instance.TakeNewest)
            .ReadText("Research", ResearchManager.Instance.ParseResearch)
            .Send(failure => endAction?.Invoke(failure, gains.HasItems, gains.HasCrew, gains.HasRooms));
    }
}
