/*
 * Defines choices for user-made skins and their votes, and for user accounts. UserStatus is a bit
 * set, UserType and UpdateUserType have explicit numbers, and the other enums count from zero.
 */
namespace Quorvane.Game;

/// <summary>
/// The values are a sequence from 0 to 4 and not bits: Block is 3, which is also Review | Approved,
/// so compare with ==.
/// </summary>
public enum UGCSkinFlagEnum
{
    Draft, Review, Approved, Block, MigratedToDesign,
}

public enum UGCSkinSortType
{
    Votes, Newest, Oldest, Liked, MyCreations,
}

public enum UGCVoteType
{
    Vote, Report, Ban, BanLog, UnbanLog, DeleteLog, ApproveLog,
}

public enum UpdateUserType
{
    UPDATE_HEART_BEAT_DATE = 1,
}

public enum UserFlags
{
    None, AllowForceBTest,
}

public enum UserSourceAdsPlatformType
{
    Unknown, AdSourceA, Baidu, Tiktok, Bilibili, NoReportingUser,
}

/// <summary>
/// An account may hold several: ManuallyBannedFromChat with MutePublicChat is 8 + 16 = 24. The base
/// type is int, and 1073741824 is the last positive bit still free.
/// </summary>
[Flags]
public enum UserStatus
{
    LikedFacebook = 1, FollowedTwitter = 2, ChangedUsername = 4, ManuallyBannedFromChat = 8, MutePublicChat = 16,
    MuteDonation = 32, DisableAds = 64, ActivateFirstScratchy = 128, DrawFirstCharacterWithVorazir = 256,
    DrawFirstCharacterInTutorial = 512, PurchasedTournamentBoxSmall = 1024, PurchasedTournamentBoxMedium = 2048,
    PurchasedTournamentBoxLarge = 4096, BTest = 8192, UnsubscribedFromMailingList = 16384, BannedFromMarket = 32768,
    PEvent = 65536, PEventSentToFirebase = 131072, DisableGalaxyMap = 262144, SubscriptionInGracePeriod = 524288,
    SubscriptionAccountOnHold = 1048576, SubscribeToFirebase = 2097152, AllowPublicTokenGeneration = 4194304,
    JoinDiscord = 8388608, UseQQChatFilter = 16777216, ChangedCaptain = 33554432, SkippedTutorial = 67108864,
    SkippedTips = 134217728, UGCConsentReceived = 268435456, ShowWelcomeBackPack = 536870912,
}

/// <summary>
/// The numbers are labels and not ranks: Banned (3) is above Administrator (2), so a greater-than
/// test says nothing about rights. No member has the value 7.
/// </summary>
public enum UserType
{
    Unverified = 0, Verified = 1, Administrator = 2, Banned = 3, Backer = 4, Mission = 5, UserTypePaying = 6,
    UserTypeAlliance = 8, UserTypeModerator = 9, UserTypeTemplate = 10, UserTypeCommunityManager = 11, SyncUser = 12,
    UserTypeDesigner = 13, UserTypeLiveOps = 14, UserTypeTest = 15, UserTypeDisabled = 16, UserTypeRobot = 17,
    UserTypeSocial = 18,
}
