using System.Reflection;

namespace Quorvane.Game;

public partial class QVUser
{
    /// <summary>What a refresh leaves as it is: replies that refresh a player don't carry it.</summary>
    private static readonly HashSet<string> Lasting =
    [
        nameof(RibbonSpriteId), nameof(GooglePlayPlayerId), nameof(NowggUserId), nameof(SteamId), nameof(Alliance), nameof(UnlockedSkinKeys),
        nameof(RewardsCollectableAmount), nameof(TrophyGained), nameof(IsUnderAge), nameof(DrawsString), nameof(UserSeason), nameof(AllianceScoreAtStartOfDay),
    ];

    private static readonly PropertyInfo[] Refreshed = typeof(QVUser).GetProperties()
        .Where(static p => p is { CanRead: true, CanWrite: true } && p.GetCustomAttribute<NotXmlAttribute>() == null && !Lasting.Contains(p.Name)).ToArray();

    public void MapChallengeDataFromUser(QVUser source) =>
        (ChallengeDesignId, LastChallengeDesignId, UpdateDate) = (source.ChallengeDesignId, source.LastChallengeDesignId, source.UpdateDate);

    public void MapPromotionDataFromUser(QVUser source) => (ActivatedPromotions, UpdateDate) = (source.ActivatedPromotions, source.UpdateDate);

    public void MapPusherModelUpdateDataFromUser(QVUser source)
    {
        (BoostEndDate, VipExpiryDate, UserStatus, BoostAmount, UpdateDate) = (source.BoostEndDate, source.VipExpiryDate, source.UserStatus, source.BoostAmount, source.UpdateDate);
        (Email, EmailStatus, LeagueType) = (source.Email, source.EmailStatus, source.LeagueType);
        (DailyPVPAttacks, TotalBattleSearches) = (source.DailyPVPAttacks, source.TotalBattleSearches);
    }

    /// <summary>Takes a whole refresh, so that everyone who holds this record sees the new values.</summary>
    public void MapAllDataFromUser(QVUser source)
    {
        var isSamePlayer = Id == 0 || source.Id == Id;
        foreach (var value in Refreshed) value.SetValue(this, value.GetValue(source));
        if (isSamePlayer) AllianceScoreAtStartOfDay = BattleManager.starBattleBaseSearchValue = source.AllianceScoreAtStartOfDay;
        (UserSeason ??= new UserSeason()).MapFromClient(source.UserSeason);
    }
}
