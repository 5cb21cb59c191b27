/*
 * Keeps a player's values as the server's XML gives them, while the class's other parts derive
 * from them what the game shows and allows. Where a property's name differs from the server's,
 * XmlName holds the latter. Counters of a day are stored raw here, several under names with
 * "Server", and are meant to be read through members such as DailyRewardStatus, which give 0 once
 * the UTC day of UpdateDate is over. Most values are plain storage, but setting
 * AllianceMembership, UserStatus or DrawsString also changes a second property.
 */
namespace Quorvane.Game;

/// <summary>A player as the server describes them: the one who plays here, and everyone else who is shown.</summary>
[XmlName("User")]
public partial class QVUser : QVObject
{
    /// <summary>
    /// 0 means that no captain was named. Reading Captain may then fill this in from the current
    /// player's own ship, so that getter has a side effect.
    /// </summary>
    public int CaptainCharacterDesignId { get; set; }
    /// <summary>
    /// 0 never counts as the current player. The id also picks the fallback portrait: 8 % 6 = 2
    /// gives the engineer.
    /// </summary>
    public int Id { get; set; }
    public string FacebookToken { get; set; } = "";
    public string FacebookId { get; set; } = "";
    public int BadgeCount { get; set; }
    public UserType UserType { get; set; }
    public bool IsPushNotificationEnabled { get; set; }
    public bool IsEmailNotificationEnabled { get; set; }
    public bool IsFacebookNotificationEnabled { get; set; }
    public bool IsTwitterNotificationEnabled { get; set; }
    public int FacebookFriendCount { get; set; }
    public GenderType GenderType { get; set; }
    public RaceType RaceType { get; set; }

    /// <summary>Vorazir; for a starbase's account its supplies.</summary>
    public int Credits { get; set; }
    public string ProfileImageUrl { get; set; } = "";
    /// <summary>
    /// Can be negative. ShownTrophy raises it to 0 for display, but QvLeague looks up the league
    /// with the raw value.
    /// </summary>
    public int Trophy { get; set; }
    public string GameCenterName { get; set; } = "";
    [XmlName("CompletedMissionDesigns")] public List<int> CompletedMissionDesignIds { get; set; } = [];
    public string LanguageKey { get; set; } = "";
    /// <summary>
    /// Lessons run only while this is above 0 and below TutorialStep.EndPhase, so 0 counts as not
    /// being in the tutorial.
    /// </summary>
    public int TutorialStatus { get; set; }
    /// <summary>
    /// Besides choosing the picture, the value of StaffIcon makes IsAdmin true whatever UserType
    /// says.
    /// </summary>
    public int IconSpriteId { get; set; }
    public int RibbonSpriteId { get; set; }
    public long TipStatus { get; set; }
    public AllianceMembership AllianceMembership
    {
        get;
        set
        {
            // Each assignment, even of the same rank, also resets the pending choice, so a
            // selection that isn't confirmed is lost when the member's rank is set again.
            field = value;
            PendingAllianceMembership = value;
        }
    }
    public int CrewDonated { get; set; }
    public int CrewReceived { get; set; }
    /// <summary>
    /// Raw count: 5 from yesterday stays 5 here, while FreeVorazirReceivedToday gives 0.
    /// </summary>
    [XmlName("FreeVorazirReceivedToday")] public int ServerFreeVorazirReceivedToday { get; set; }
    /// <summary>
    /// A set of bits, not a count. UserHasDailyRewardStatus tests them after the day check, so on a
    /// new day all of them read as unset.
    /// </summary>
    [XmlName("DailyRewardStatus")] public int ServerDailyRewardStatus { get; set; }
    [XmlName("DailyChallengeWinStreak")] public int ServerDailyChallengeWinStreak { get; set; }
    public int HeroBonusChance { get; set; }
    public int GameCenterFriendCount { get; set; }
    public List<int> CompletedMissionEventIds { get; set; } = [];
    /// <summary>
    /// Ids whose design isn't found are left out of UnlockedShipDesigns, so HasUnlockedShipDesign
    /// denies them although they are listed here.
    /// </summary>
    public List<int> UnlockedShipDesignIds { get; set; } = [];
    public List<int> UnlockedCharacterDesignIds { get; set; } = [];
    public int AllianceSpriteId { get; set; }
    [XmlName("Ranking")] public int UserRanking { get; set; }
    /// <summary>
    /// OriginDate stands for no purchase: HasPurchased needs a later date, and is by itself enough
    /// for IsVerifiedAccount.
    /// </summary>
    [OrNoDate] public DateTime LastPurchaseDate { get; set; } = XmlValues.OriginDate;
    [OrNoDate] public DateTime LastCatalogPurchaseDate { get; set; } = XmlValues.OriginDate;
    [OrNoDate] public DateTime LastHeartBeatDate { get; set; } = XmlValues.OriginDate;
    [OrNoDate] public DateTime LastRewardActionDate { get; set; } = XmlValues.OriginDate;
    [OrNoDate] public DateTime VipExpiryDate { get; set; } = XmlValues.OriginDate;
    [OrNoDate] public DateTime FacebookTokenExpiryDate { get; set; } = XmlValues.OriginDate;
    [OrNoDate] public DateTime CreationDate { get; set; } = XmlValues.OriginDate;
    [OrNoDate] public DateTime LastLoginDate { get; set; } = XmlValues.OriginDate;
    [OrNoDate] public DateTime LastAlertDate { get; set; } = XmlValues.OriginDate;
    [OrNoDate] public DateTime LastVipClaimDate { get; set; } = XmlValues.OriginDate;
    public int AllianceId { get; set; }
    public string AllianceName { get; set; } = "";
    public string Name { get; set; } = "";
    public string GameCenterId { get; set; } = "";
    public string GooglePlayPlayerId { get; set; } = "";
    public string NowggUserId { get; set; } = "";
    public string SteamId { get; set; } = "";
    public string FacebookUsername { get; set; } = "";
    public string TwitterId { get; set; } = "";
    public string TwitterUsername { get; set; } = "";
    public string TwitterToken { get; set; } = "";
    public string Email { get; set; } = "";
    /// <summary>
    /// Seconds in the gauge as of LastBoostDate, not now. With 100 here and 50.7 seconds passed,
    /// BoostSecondsAt gives 150, or 120 if that is the cap.
    /// </summary>
    public int BoostAmount { get; set; }
    public string LastIP { get; set; } = "";
    public int ChallengeDesignId { get; set; }
    public int LastChallengeDesignId { get; set; }
    public int ChallengeWins { get; set; }
    public int ChallengeLosses { get; set; }

    /// <summary>
    /// How many wins of the last challenge were paid in this round, whatever the present entry has won.
    /// </summary>
    public int ChallengeWinsPaid { get; set; }

    /// <summary>
    /// In a series of ships: those that were beaten, and the next one. 0 stands for one that is no longer known.
    /// </summary>
    public List<int> ChallengeShipDesignIds { get; set; } = [];
    public int AllianceSupplyDonation { get; set; }
    public int TotalSupplyDonation { get; set; }

    /// <summary>One mission design id for each attempt on the day of <see cref="UpdateDate"/>.</summary>
    [XmlName("DailyMissionsAttempted")] public string DailyMissionsAttemptedString { get; set; } = "";
    /// <summary>
    /// Decides whether the daily counters still count, so it must be kept in step with them. Only
    /// dates are compared: counters from 23:59 UTC lapse a minute later.
    /// </summary>
    [OrNoDate] public DateTime UpdateDate { get; set; } = XmlValues.OriginDate;
    [OrNoDate] public DateTime EngagementCooldownEndDate { get; set; } = XmlValues.OriginDate;

    /// <summary>When the last war that the player has joined ends.</summary>
    [OrNoDate] public DateTime EngagementEndDate { get; set; } = XmlValues.OriginDate;
    [XmlName("CooldownExpiry")][OrNoDate] public DateTime CooldownExpiryDate { get; set; } = XmlValues.OriginDate;
    [OrNoDate] public DateTime AllianceJoinDate { get; set; } = XmlValues.OriginDate;
    [OrNoDate] public DateTime BlockAuthAttemptsUntilDate { get; set; } = XmlValues.OriginDate;
    public int ChampionshipScore { get; set; }
    public int PurchaseRewardPoints { get; set; }

    /// <summary>What the practice store gave, and when: see <see cref="StoreWeek"/>.</summary>
    public string PracticeOrders { get; set; } = "";
    public int AllianceScore { get; set; }
    public int AllianceScoreAtStartOfDay { get; set; }
    public int Alignment { get; set; }
    public List<int> ActivatedPromotions { get; set; } = [];
    public int TournamentRewardPoints { get; set; }
    /// <summary>
    /// Not what TotalPoints returns: that adds TournamentRewardPoints and PurchaseRewardPoints.
    /// With 30 and 20, and 15 used, Points is 35.
    /// </summary>
    public int TotalRewardPoints { get; set; }
    public int UsedRewardPoints { get; set; }
    public string GooglePlayName { get; set; } = "";
    public string GooglePlayIdToken { get; set; } = "";
    public string GooglePlayAuthCode { get; set; } = "";
    [XmlName("Status")] public int StatusBits { get; set; }
    /// <summary>
    /// A typed view of StatusBits without storage of its own, so the two can't disagree. It is kept
    /// out of the XML, where StatusBits already stands for the same value.
    /// </summary>
    [NotXml] public UserStatus UserStatus { get => (UserStatus)StatusBits; set => StatusBits = (int)value; }
    [XmlName("EmailVerificationStatus")] public EmailVerificationStatus EmailStatus { get; set; }
    /// <summary>
    /// When 0, ShipDesign takes the design from the current player's loaded ship; for anybody else
    /// it looks up 0 itself.
    /// </summary>
    public int ShipDesignId { get; set; }
    [XmlName("DrawsUsedToday")] public int ServerDrawsUsedToday { get; set; }
    public int PVPAttackWins { get; set; }
    public int PVPAttackLosses { get; set; }
    public int PVPAttackDraws { get; set; }
    public int PVPDefenceDraws { get; set; }
    public int PVPDefenceWins { get; set; }
    public int PVPDefenceLosses { get; set; }
    public int HighestTrophy { get; set; }
    public int AllianceQualifyDivisionDesignId { get; set; }
    [UnknownAs(AuthenticationType.Basic)] public AuthenticationType AuthenticationType { get; set; }
    public string ExploredSystemIds { get; set; } = "";
    public QVAlliance? Alliance { get; set; }

    /// <summary>What is left of the month's pool of bonus stars; if there is no pool, the day's star battles.</summary>
    public int TournamentBonusScore { get; set; }
    [OrNoDate] public DateTime LastCollectedVorazirDate { get; set; } = XmlValues.OriginDate;
    [OrNoDate] public DateTime BoostEndDate { get; set; } = XmlValues.OriginDate;
    [OrNoDate] public DateTime LastBoostDate { get; set; } = XmlValues.OriginDate;
    public bool PEvent { get; set; }
    /// <summary>
    /// ServerSituationOccurrences parses this text whatever its day; SituationOccurrences gives an
    /// empty list once the day of UpdateDate is over.
    /// </summary>
    [XmlName("SituationOccurrences")] public string SituationOccurrencesString { get; set; } = "";
    public UserSeason? UserSeason { get; set; }
    [XmlName("TaskRerollCount")] public int ServerTaskRerollCount { get; set; }
    public LeagueType LeagueType { get; set; }

    /// <summary>
    /// Battles of the legendary league alone, see <see cref="LegendaryBattlesToday"/>. Opting out uses up a day's.
    /// </summary>
    public int DailyPVPAttacks { get; set; }
    public List<int> UnlockedSkinKeys { get; set; } = [];
    public int RewardsCollectableAmount { get; set; }
    public int TrophyGained { get; set; }
    public bool IsUnderAge { get; set; }
    /// <summary>
    /// Treated as a count of the day despite its name. SearchPrice needs it to exceed
    /// MaxBattleSearches: with a limit of 10, a count of 10 gives null and 11 gives the price.
    /// </summary>
    public int TotalBattleSearches { get; set; }
    public string CreatorCode { get; set; } = "";
    [OrNoDate] public DateTime CreatorSupportDate { get; set; } = XmlValues.OriginDate;

    /// <summary>Crew draws for each draw design, as JSON.</summary>
    public string DrawsString
    {
        get => CrewDraws.ToJson();
        // Blank text leaves the present draws as they are instead of clearing them. Other text
        // replaces the whole object, so a reference to CrewDraws taken earlier goes stale.
        set { if (!string.IsNullOrWhiteSpace(value)) CrewDraws = Jsonable.FromJson<CrewDraws>(value); }
    }

    /// <summary>A rank that is being chosen and not yet confirmed.</summary>
    [NotXml] public AllianceMembership PendingAllianceMembership { get; set; }

    /// <summary>
    /// Travels in the XML only as DrawsString, hence NotXml. It starts as an empty object, so the
    /// getter of DrawsString works before anything was read.
    /// </summary>
    [NotXml] public CrewDraws CrewDraws { get; private set; } = new();
}
