/*
 * Gathers enumerations whose names begin with A, for tests, access, achievements, actions,
 * alliances, assets and audits. Where no number is written, a member's value is its position from
 * 0, so inserting one shifts those after it. ActivityType differs in JSON, where its converter
 * writes names.
 */
using System.Text.Json.Serialization;

namespace Quorvane.Game;

/// <summary>
/// Begins at 1, so an unset value of 0 matches neither member.
/// </summary>
public enum ABTestingFlag
{
    ABTestingFlagA = 1, ABTestingFlagB = 2,
}

public enum AccessTokenType
{
    ACCESS, PUBLIC,
}

public enum AccessType
{
    Private, Public, Business, System,
}

/// <summary>
/// Accumulate is the default, so a goal adds up unless Single is set.
/// </summary>
public enum AchievementScoringType
{
    Accumulate, Single,
}

public enum AchievementType
{
    Mining, Architect, Crew, Offence, Defence, Alliance, League, Economy, Driller, Admiral, Faction, Challenge, Rank, Event,
    SupplyDonation, SupplyLoot, StarbasesDestroyed, Tournament, Stars, Research, Commerce, Collection, AI, Explorer, Operator,
    Weapon, Login,
}

public enum ActionTypeCategory
{
    SetPower, Target, SetItem, UseSpecialPower,
}

public enum ActionTypeParameterRelativity
{
    None, Relative, Absolute, Percentage, Highest, Lowest,
}

/// <summary>
/// The converter sits on the type, so it needs no registration in the serializer's options; options
/// or a property can still override it.
/// </summary>
[JsonConverter(typeof(JsonStringEnumConverter))]
public enum ActivityType
{
    None, Replay, Application, Joined, MembershipChanged, Invited, Donated, Reward, RewardCollected, DeviceLogin, MarketListed,
    MarketSold, MarketExpired, RewardPending, Unfriended, BattleMatched, BattleLoadProgress, AllianceSettingsUpdated,
    AllianceQualified, Actioned, ModelUpdate, FriendRequestDecline, FriendRequestAccept, AllianceAnnouncement, ReloadUserData,
    FriendRequestCancel, Gift, MessageOnHold, UpdateSyncData, EngagementEvent,
}

/// <summary>
/// The written numbers rise with rank, so ranks can be compared: Major at 4 is above Ensign at 2.
/// Starbase at 100 exceeds them too, and a comparison by "at least" lets it through.
/// </summary>
public enum AllianceMembership
{
    None = 0, Candidate = 1, Ensign = 2, Lieutenant = 3, Major = 4, Commander = 5, ViceAdmiral = 6, FleetAdmiral = 7,
    Starbase = 100,
}

/// <summary>
/// An unset status reads as Playing, not as a finished war.
/// </summary>
public enum AllianceWarStatus
{
    Playing, AttackingAllianceWin, DefendingAllianceWin, Draw,
}

public enum AmmoCategory
{
    None, Ammo, Android, Craft, Module, Charge,
}

public enum AnimationEffectType
{
    None, Normal, Multiply, Laser, Trail,
}

public enum Argument
{
    All, Power, Target, Item,
}

public enum AssetType
{
    None, EngineMaterial, EngineModel, Sprite, Sound, Texture,
}

public enum AuditType
{
    LogIn, ForgotPassword, ChangeUsername, AddSingleReward, AddAllianceReward, AddTopPlayersReward, ChangeCharacter, Vorazir,
    InspectShip, RejectBattle, CollectReward, Character,
    /// <summary>
    /// The label and the member's name differ, so a lookup by one text does not find the other. The
    /// value by position is 12.
    /// </summary>
    [DisplayName("CombineItem")] ItemChanged,
    Purchase, Warning, DailyAction, Challenge, UpgradeShip, Room, Points, AllianceScore, ActivateScratchy, ItunesPostback,
    ConsumeItem, Security, PlaceBet, GoogleAnalytics, CommunityManager, VIPReceivedScratchy, RewardStore, ContributorReward,
    VorazirPurchaseIssue, PingPong, DesignUpdate,
    /// <summary>
    /// Here too the label, DesignUpload, differs from the name.
    /// </summary>
    [DisplayName("DesignUpload")] DesignCreate,
    DesignDelete, PlayerBanned, DesignApprove, DesignReview, DesignDependencyReview, DesignCopy, GoogleNotification, DesignRevert,
    DesignDeleteReview, MissionLoot, BattleUsage, CloudWatchExport, CreateBattle, AllAuditType, BadRequest400, HeartBeat,
    Matchmaking, CharacterDonation, StarBattleMatchmaking, SaveShipXml, SeasonPassVIP, GiveNullPromotionDesignIdRewards,
    PromotionCode, BotAnalysis, MarketSaleRequirementNotMet, CollectFleetGift, CloudLoginWithEmailPassword,
    GoogleOneTimeProductNotification, VorazirAndPurchase, DeleteAccount, LoginWithAmazon, DuplicatedSubscriptionTransaction,
    ChangeCaptain, BattleBot, BanBotAccountUnsyncBattles, CancelResearch, ClientVersionIssue, CreatorTransaction,
    CreatorRefundedTransaction, UGCPurchase, BattleReportError, ModuleQuantityIssue, InvalidRoomModuleIssue,
}

public enum AuthenticationType
{
    None, Basic, JWT, SMS,
}

public enum AvailabilityUserType
{
    NormalUser = 1, AllianceUser = 2,
}
