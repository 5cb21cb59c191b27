using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// What follows from a player's values: rights, the day's counters, membership, boost, and whom they may rank.
/// </summary>
public partial class QVUser
{
    public int Points => TotalPoints - UsedRewardPoints;
    public int TotalPoints => TournamentRewardPoints + PurchaseRewardPoints;

    /// <summary>The staff's badge, which the server gives to no other player.</summary>
    public const int StaffIcon = 2429;

    /// <summary>Whether the tutorial is running. Players who have finished or skipped it are like all others.</summary>
    public bool IsInLessons =>
        TutorialStatus is > 0 and < (int)TutorialStep.EndPhase && !UserHasStatus(UserStatus.SkippedTutorial);

    /// <summary>For what the game shows. The server goes by the account's type alone.</summary>
    public bool IsAdmin => UserType == UserType.Administrator || IconSpriteId == StaffIcon;
    public bool IsCommunityManager => UserType == UserType.UserTypeCommunityManager;
    public bool IsModerator => UserType == UserType.UserTypeModerator;
    public bool HasSpecialDebugAccess => IsAdmin || IsModerator || IsCommunityManager;

    /// <summary>Why no item brings immunity now.</summary>
    public string? ImmunityObstacle => CooldownExpiryDate > SharedManager.CurrentTime()
        ? "You cannot gain further immunity as it is currently on cooldown."
        : null;

    /// <summary>Why the player can't pay for goods of the market with premium currency. {0} is the setting.</summary>
    public string? VorazirTradeObstacle =>
        Trophy >= CurrentPlayer.Instance.Settings.MinTrophiesForVorazirTrading
        || PurchaseRewardPoints >= CurrentPlayer.Instance.Settings.MinPurchaseRewardPointsForVorazirTrading
            ? null
            : "Vorazir Transactions unavailable until you have a minimum of {0} Trophies or have made a purchase in the Bank(excluding Subscriptions).";

    public SpriteDesign? IconSprite => Designs.Find<SpriteDesign>(IconSpriteId);
    public SpriteDesign? AllianceSprite => Designs.Find<SpriteDesign>(AllianceSpriteId);

    /// <summary>
    /// The daily counters belong to the day of <see cref="UpdateDate"/>; once it is over, they count as 0.
    /// </summary>
    public bool IsUpdateDateInThePast => UpdateDate.Date < Clock.Current.Utc.Date;

    public int FreeVorazirReceivedToday => Today(ServerFreeVorazirReceivedToday);
    public int DailyRewardStatus => Today(ServerDailyRewardStatus);
    public int DailyChallengeWinStreak => Today(ServerDailyChallengeWinStreak);
    public int TaskRerollCount => Today(ServerTaskRerollCount);
    public int DrawsUsedToday => Today(ServerDrawsUsedToday);

    /// <summary>
    /// Always 0 in tournaments with a bonus pool: battles aren't limited there, and the counter holds the pool.
    /// </summary>
    public int StarBattlesToday => TournamentManager.HasBonusPool ? 0 : Today(TournamentBonusScore);
    public int LegendaryBattlesToday => Today(DailyPVPAttacks);

    /// <summary>Why the player must stay in today's round of the legendary league.</summary>
    public string? OptOutObstacle => LegendaryBattlesToday > 0
        ? "You cannot opt-out if you have already completed any Legend League PvP battles for the day."
        : null;

    public Dictionary<int, int> DailyMissionsAttempted => IsUpdateDateInThePast ? [] : ServerDailyMissionsAttempted;

    public Dictionary<int, int> ServerDailyMissionsAttempted => DailyMissionsAttemptedString
        .Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
        .Select(static id => id.ToNullableInt() ?? 0).CountBy(static id => id).ToDictionary();

    public List<ShipDesign> UnlockedShipDesigns => Found<ShipDesign>(UnlockedShipDesignIds);
    public List<CharacterDesign> UnlockedCharacterDesigns => Found<CharacterDesign>(UnlockedCharacterDesignIds);

    public bool HasPurchased => LastPurchaseDate > XmlValues.OriginDate;
    public bool SubscriptionOnHold => UserHasStatus(UserStatus.SubscriptionAccountOnHold);
    public bool SubscriptionOnGracePeriod => UserHasStatus(UserStatus.SubscriptionInGracePeriod);
    public bool IsVIP => VipExpiryDate > Clock.Current.Utc;

    public bool HasUserRegisterAccount => Configuration.IsChinaServer || Email.Length > 0;
    public bool HasThirdPartyLogin => GameCenterId.Length > 0 || GooglePlayPlayerId.Length > 0 || SteamId.Length > 0
        || NowggUserId.Length > 0;
    public bool IsVerifiedAccount => HasUserRegisterAccount && EmailStatus == EmailVerificationStatus.IsEmailVerified
        || HasThirdPartyLogin || HasPurchased;

    /// <summary>Seconds that the boost gauge must hold to be used.</summary>
    public const int MinBoost = 300;

    /// <summary>
    /// What the boost gauge holds: a second more with each that passes, up to the cap. At the moment of its last
    /// change it reads as empty.
    /// </summary>
    public int BoostSecondsAt(DateTime now, int cap) =>
        now <= LastBoostDate ? 0 : (int)Math.Min(cap, BoostAmount + Math.Floor((now - LastBoostDate).TotalSeconds));

    public bool UserHasStatus(UserStatus status) => (UserStatus & status) != 0;
    public bool UserHasDailyRewardStatus(DailyRewardStatus status) => (DailyRewardStatus & (int)status) != 0;

    /// <summary>Bought, and not yet offered again.</summary>
    public bool UserHasActivatedPromotion(int promotionDesignId) =>
        ActivatedPromotions.Contains(promotionDesignId)
        && Designs.Find<QVPromotionDesign>(promotionDesignId)?.IsOfferedAgainSince(UpdateDate) != true;

    public bool HasUnlockedShipDesign(int shipDesignId) =>
        shipDesignId == 0 || UnlockedShipDesigns.Exists(design => design.ShipDesignId == shipDesignId);
    public bool HasUnlockedSkin(int skinSetId) =>
        UserManager.HasInstance && UserManager.Instance.UserHasUnlockedSkin(Id, skinSetId);

    /// <summary>How many offers research allows on the market at a time.</summary>
    public int SaleCapacity =>
        ResearchManager.GetHighestCompletedResearchOfType(ResearchDesignType.TradeCapacity)?.ResearchDesign?.Argument
        ?? 0;

    /// <summary>How many offers the player may have on the market at a time. Members may have one more.</summary>
    public int MaxOffers => SaleCapacity > 0 && IsVIP ? SaleCapacity + 1 : SaleCapacity;

    /// <summary>What the player may do for the fleet.</summary>
    public AlliancePermissions AlliancePermissions
    {
        get
        {
            var permissions = new AlliancePermissions();
            permissions.SetAllianceUserPermissions(AllianceMembership);
            return permissions;
        }
    }

    /// <summary>Whether the player may give this rank to another member of the fleet. "None" sends them away.</summary>
    public bool MaySetRank(QVUser member, AllianceMembership rank)
    {
        var (own, from, may) = (AllianceMembership, member.AllianceMembership, AlliancePermissions);
        // The starbase's own account is above everybody, and only decides about candidates.
        var isHigher = from < own && own != AllianceMembership.Starbase;
        return (from, rank) switch
        {
            (AllianceMembership.Candidate, AllianceMembership.Ensign) => may.canApprove,
            (AllianceMembership.Candidate, AllianceMembership.None) => may.canKick,
            (_, AllianceMembership.None) => may.canKick && isHigher,
            (AllianceMembership.Candidate, _) or (_, AllianceMembership.Candidate or AllianceMembership.Starbase) =>
                false,
            (_, AllianceMembership.FleetAdmiral) => own == AllianceMembership.FleetAdmiral,
            _ => own >= AllianceMembership.Major && isHigher && rank < own,
        };
    }

    private int Today(int counter) => IsUpdateDateInThePast ? 0 : counter;

    private static List<T> Found<T>(List<int> ids)
        where T : class => ids.Select(static id => Designs.Find<T>(id)).OfType<T>().ToList();
}
