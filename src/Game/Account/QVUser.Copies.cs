using System.Reflection;

namespace Quorvane.Game;

/// <summary>What the player's record takes over from newer ones that replies bring.</summary>
public partial class QVUser
{
    /// <summary>What a refresh doesn't copy. It comes with a whole new record, or in a way of its own.</summary>
    private static readonly HashSet<string> Lasting =
    [
        nameof(RibbonSpriteId), nameof(GooglePlayPlayerId), nameof(NowggUserId), nameof(SteamId), nameof(Alliance),
        nameof(UnlockedSkinKeys),
        nameof(RewardsCollectableAmount), nameof(TrophyGained), nameof(IsUnderAge), nameof(DrawsString),
        nameof(UserSeason), nameof(AllianceScoreAtStartOfDay),
    ];

    /// <summary>What the game changes at once and only reports: an earlier reply knows nothing of it.</summary>
    private static readonly HashSet<string> Reported =
    [
        nameof(IconSpriteId), nameof(TipStatus), nameof(TutorialStatus)
    ];

    private static readonly PropertyInfo[] Refreshed = typeof(QVUser).GetProperties()
        .Where(static p => p is { CanRead: true, CanWrite: true } && p.GetCustomAttribute<NotXmlAttribute>() == null
            && !Lasting.Contains(p.Name)).ToArray();

    /// <summary>
    /// Takes the date of the daily counters. A new day brings its own: otherwise the old day's would count for it.
    /// </summary>
    public void MapDayFromUser(QVUser source)
    {
        if (source.UpdateDate.Date != UpdateDate.Date)
        {
            ServerFreeVorazirReceivedToday = source.ServerFreeVorazirReceivedToday;
            ServerDailyRewardStatus = source.ServerDailyRewardStatus;
            ServerDailyChallengeWinStreak = source.ServerDailyChallengeWinStreak;
            ServerTaskRerollCount = source.ServerTaskRerollCount;
            ServerDrawsUsedToday = source.ServerDrawsUsedToday;
            DailyMissionsAttemptedString = source.DailyMissionsAttemptedString;
            DailyPVPAttacks = source.DailyPVPAttacks;
            TotalBattleSearches = source.TotalBattleSearches;
            TournamentBonusScore = source.TournamentBonusScore;
            SituationOccurrencesString = source.SituationOccurrencesString;
            ActivatedPromotions = source.ActivatedPromotions;
        }
        UpdateDate = source.UpdateDate;
    }

    public void MapChallengeDataFromUser(QVUser source)
    {
        ChallengeDesignId = source.ChallengeDesignId;
        LastChallengeDesignId = source.LastChallengeDesignId;
        ChallengeWins = source.ChallengeWins;
        ChallengeLosses = source.ChallengeLosses;
        ChallengeWinsPaid = source.ChallengeWinsPaid;
        ChallengeShipDesignIds = source.ChallengeShipDesignIds;
        MapDayFromUser(source);
    }

    public void MapPromotionDataFromUser(QVUser source)
    {
        ActivatedPromotions = source.ActivatedPromotions;
        MapDayFromUser(source);
    }

    /// <summary>Takes what the player has given to the fleet so far, and received from it.</summary>
    public void MapGiftsFromUser(QVUser source)
    {
        AllianceSupplyDonation = source.AllianceSupplyDonation;
        TotalSupplyDonation = source.TotalSupplyDonation;
        CrewDonated = source.CrewDonated;
        CrewReceived = source.CrewReceived;
    }

    /// <summary>Takes a whole refresh, so that everyone who holds this record sees the new values.</summary>
    public void MapAllDataFromUser(QVUser source)
    {
        var isSamePlayer = Id == 0 || source.Id == Id;
        foreach (var property in Refreshed)
        {
            if (SimpleManager.IsChanging && Reported.Contains(property.Name)) continue;
            property.SetValue(this, property.GetValue(source));
        }
        if (isSamePlayer)
        {
            AllianceScoreAtStartOfDay = source.AllianceScoreAtStartOfDay;
            BattleManager.starBattleBaseSearchValue = source.AllianceScoreAtStartOfDay;
        }
        UserSeason ??= new UserSeason();
        UserSeason.MapFromClient(source.UserSeason);
    }
}
