using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Seasons and their passes.</summary>
public partial class SeasonManager : SingletonManager<SeasonManager>
{
    /// <summary>The key for the points that the player has last seen on the pass.</summary>
    public const string USER_BATTLE_PASS_POINT_KEY = "BattlePassPoint";

    /// <summary>Another season that the staff wants to look at; 0 for none.</summary>
    [PerSession] public static partial int SeasonDesignIdOverride { get; set; }

    /// <summary>The season that is running.</summary>
    public static SeasonDesign? CurrentActiveSeasonDesign =>
        GetSeasonDesignById(SeasonDesignIdOverride) ?? CurrentPlayer.Instance.ActiveSeason;

    public static SeasonDesign? NextSeasonDesign =>
        DesignTables.SeasonDesigns.All.Where(static season => season.FromDate > Clock.Current.Utc
            && season.EndDate > Clock.Current.Utc).MinBy(static season => season.FromDate);

    /// <summary>The player's points in the present season.</summary>
    public static int Points => CurrentPlayer.Instance.SeasonPoints;

    /// <summary>Whether the player has the pass of the present season.</summary>
    public static bool HasPass => CurrentPlayer.Instance.User?.UserSeason?.IsVIP == true;

    /// <summary>The number of the season's daily tasks that the player has done.</summary>
    public static int CompletedDailyTasksInCurrentSeason => CurrentActiveSeasonDesign is not { } season ? 0
        : TaskManager.GetSeasonTaskByTaskCategory(season.SeasonDesignId, TaskCategory.BattlePassDaily)
            .Concat(TaskManager.GetSeasonTaskByTaskCategory(season.SeasonDesignId, TaskCategory.BattlePassDailyReroll))
            .Count(static task => task.Collected);

    /// <summary>Registers for the player's progress in the season, which comes with any reply.</summary>
    internal static void TrackSeason() => Received.Take("Seasons", static xml =>
    {
        var user = UserManager.Instance.user;
        foreach (var season in QVObject.DeserializeList<UserSeason>(xml).Where(season => season.UserId == user.Id))
        {
            user.UserSeason ??= new UserSeason();
            user.UserSeason.MapFromClient(season);
        }
        UserManager.Instance.Refreshed.Raise();
    });

    public static SeasonDesign? GetSeasonDesignById(int id) => DesignTables.SeasonDesigns.Find(id);

    /// <summary>The points that a card needs.</summary>
    public static int GetPoint(RewardDesign? rewardDesign) => rewardDesign?.PassPoints ?? 0;

    /// <summary>The first card above the player's points; null after the last one.</summary>
    public static RewardDesign? GetNextUnlockSeasonReward(out int remainPoint)
    {
        var next = CurrentActiveSeasonDesign is { } season
            ? RewardManager.GetAllRewardDesignsForSeason(season.SeasonDesignId)
                .Find(static reward => reward.PassPoints > Points)
            : null;
        remainPoint = next == null ? 0 : next.PassPoints - Points;
        return next;
    }

    /// <summary>
    /// The points that the pass showed last. The first time, it is 0, and the present points count as shown from then
    /// on.
    /// </summary>
    public static int GetLastCachedUserPoint()
    {
        var kept = Preferences.Current;
        if (kept.HasKey(USER_BATTLE_PASS_POINT_KEY)) return kept.GetInt(USER_BATTLE_PASS_POINT_KEY);
        CacheLatestUserPoint();
        return 0;
    }

    /// <summary>
    /// Whether there are points that the player hasn't seen on the pass. If the device has stored none, all count as
    /// unseen once, and as seen from then on.
    /// </summary>
    public static bool HasUnseenPoints => Configuration.BattlePassProgressUIEnabled && CurrentActiveSeasonDesign != null
        && GetLastCachedUserPoint() < Points;

    public static void CacheLatestUserPoint()
    {
        Preferences.Current.SetInt(USER_BATTLE_PASS_POINT_KEY, Points);
        Preferences.Current.Save();
    }

    /// <summary>Whether the points that the pass showed last reach any card.</summary>
    public static bool HasNewRewardUnlocked() =>
        RewardManager.GetAllRewardDesignsForPoints(GetLastCachedUserPoint()).Count > 0;

    /// <summary>Buys the points up to the next card.</summary>
    public void RushToNextTier(Action<QVServerMessage?>? endAction) =>
        Call("/SeasonService/RushToNextTier").Shared().Token().Post()
            .Costs(RushCost.ToVorazirObject()).Read<QVUser>("User", static newest =>
            {
                UserManager.Instance.TakeNewest(newest);
                GameController.CurrentUIManager?.UpdateUI();
            })
            .Send(endAction);

    /// <summary>The price of the points up to the next card, in Vorazir.</summary>
    public static int RushCost
    {
        get
        {
            GetNextUnlockSeasonReward(out var missing);
            return missing * CurrentPlayer.Instance.Settings.RushTierCost;
        }
    }
}
