/*
 * Holds settings as single bits of one number, so that any combination fits in a single value.
 * Names cover every bit from 1 up to 4398046511104, which is 2 to the power of 42.
 */
namespace Quorvane.Game;

/// <summary>
/// A long is needed because the values from VerifyBattleChecksum on, 2147483648 or more, don't fit
/// in an int. Code that computes such a bit has to shift a long: 1L &lt;&lt; 32 is
/// CheckMarketFilters, while 1 &lt;&lt; 32 wraps around to 1.
/// </summary>
[Flags]
public enum SettingFlags : long
{
    None = 0, IMACFullScreenSettingFlag = 1, ChinaMode = 2, UseOneSignal = 4, UseFirebaseMessaging = 8, UseRedis = 16,
    SyncServer = 32, NewTournamentChanges = 64, DownloadAllDesigns = 128, UseHeartbeatWebsocket = 256,
    UseShipSnapshot = 512, UseRedisCompression = 1024, UseConcurrencyRedLock = 2048, UseMarketSnipingDelay = 4096,
    UseLiveOps = 8192, UseHistoryCache = 16384, LegendaryLeague = 32768, AllowTestPaymentInProduction = 65536,
    AllowOneGlobalNPCShip = 131072, UseOpenSearch = 262144, UseClientBattleFinalisationOnLogin = 524288,
    AllowTestPaymentInDevelopment = 1048576, ForceClientLanguageKey = 2097152, UseRecaptcha = 4194304,
    Use2FAForWebAdmin = 8388608, UseAWSS3 = 16777216, UseAliyunOSS = 33554432, CheckAge = 67108864,
    DoNotCheckIPAddress = 134217728, AllowAdminLoginDuringMaintenance = 268435456, CheckVorazirSpentTask = 536870912,
    CheckIAPPurchaseTask = 1073741824, VerifyBattleChecksum = 2147483648, CheckMarketFilters = 4294967296,
    SwitchRoomSkinInstantly = 8589934592, UseClientBattleReportForBattleFinalisation = 17179869184,
    UseIOSVerificationV1 = 34359738368, UseFixedTournamentRewards = 68719476736,
    AutoBanAccountsWithUnsyncBattles = 137438953472, SaveBattleReportToS3 = 274877906944,
    UseBattleDataCompression = 549755813888, IgnoreInvalidBattleReport = 1099511627776,
    UseFinaliseBattleDataCompression = 2199023255552, SetDoubleForceQuitAsALoss = 4398046511104,
}
