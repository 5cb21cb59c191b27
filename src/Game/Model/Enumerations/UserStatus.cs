/*
 * Collects facts, bans and preferences of a user as single bits of one number, so that they can be
 * set and tested independently.
 */
namespace Quorvane.Game;

[Flags]
public enum UserStatus
{
    /// <summary>
    /// No member stands for 0, which means that none of these apply. The highest bit in use is
    /// 536870912, so an int has one more positive bit left, 1073741824.
    /// </summary>
    LikedFacebook = 1, FollowedTwitter = 2, ChangedUsername = 4, ManuallyBannedFromChat = 8, MutePublicChat = 16,
    MuteDonation = 32, DisableAds = 64, ActivateFirstScratchy = 128, DrawFirstCharacterWithVorazir = 256,
    DrawFirstCharacterInTutorial = 512, PurchasedTournamentBoxSmall = 1024, PurchasedTournamentBoxMedium = 2048,
    PurchasedTournamentBoxLarge = 4096, BTest = 8192, UnsubscribedFromMailingList = 16384, BannedFromMarket = 32768,
    PEvent = 65536, PEventSentToFirebase = 131072, DisableGalaxyMap = 262144, SubscriptionInGracePeriod = 524288,
    SubscriptionAccountOnHold = 1048576, SubscribeToFirebase = 2097152, AllowPublicTokenGeneration = 4194304,
    JoinDiscord = 8388608, UseQQChatFilter = 16777216, ChangedCaptain = 33554432, SkippedTutorial = 67108864,
    SkippedTips = 134217728, UGCConsentReceived = 268435456, ShowWelcomeBackPack = 536870912,
}
