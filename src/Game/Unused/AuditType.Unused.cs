/*
 * Names the kinds of event in an audit record. The values are numbered by position from 0, so a
 * new one belongs at the end: inserted further up, it would shift the number of each one after it.
 */
namespace Quorvane.Game;

public enum AuditType
{
    LogIn, ForgotPassword, ChangeUsername, AddSingleReward, AddAllianceReward, AddTopPlayersReward, ChangeCharacter,
    /// <summary>
    /// DisplayName gives a text that differs from the member's name. ItemChanged has the number 12
    /// and the text "CombineItem", so a search for either finds only half of its uses.
    /// </summary>
    Vorazir, InspectShip, RejectBattle, CollectReward, Character, [DisplayName("CombineItem")] ItemChanged, Purchase,
    Warning, DailyAction, Challenge, UpgradeShip, Room, Points, AllianceScore, ActivateScratchy, ItunesPostback,
    ConsumeItem, Security, PlaceBet, GoogleAnalytics, CommunityManager, VIPReceivedScratchy, RewardStore,
    ContributorReward, VorazirPurchaseIssue, PingPong, DesignUpdate, [DisplayName("DesignUpload")] DesignCreate,
    DesignDelete, PlayerBanned, DesignApprove, DesignReview, DesignDependencyReview, DesignCopy, GoogleNotification,
    DesignRevert, DesignDeleteReview, MissionLoot, BattleUsage, CloudWatchExport, CreateBattle, AllAuditType,
    BadRequest400, HeartBeat, Matchmaking, CharacterDonation, StarBattleMatchmaking, SaveShipXml, SeasonPassVIP,
    GiveNullPromotionDesignIdRewards, PromotionCode, BotAnalysis, MarketSaleRequirementNotMet, CollectFleetGift,
    CloudLoginWithEmailPassword, GoogleOneTimeProductNotification, VorazirAndPurchase, DeleteAccount, LoginWithAmazon,
    DuplicatedSubscriptionTransaction, ChangeCaptain, BattleBot, BanBotAccountUnsyncBattles, CancelResearch,
    ClientVersionIssue, CreatorTransaction, CreatorRefundedTransaction, UGCPurchase, BattleReportError,
    ModuleQuantityIssue, InvalidRoomModuleIssue,
}
