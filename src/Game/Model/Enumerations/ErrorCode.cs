/*
 * Numbers the results an operation can report, with zero for no error.
 */
namespace Quorvane.Game;

/// <summary>
/// The codes are not HTTP statuses: 200 is Warning and 403 is TimeLimitReached.
/// </summary>
public enum ErrorCode
{
    NoError = 0, CriticalError = 1, NonCriticalError = 100, Warning = 200, AuthenticationJWTFailed = 400,
    RecaptchaFailed = 401, RecaptchaFailedThreeTimes = 402, UserAccountBanned = 444, RequireClientUpdate = 999,
    EmailVerification = 300, AlreadyVerifiedReceipt = 123, TimeLimitReached = 403, Maintenance = 500,
    PurchaseNotMetRequirement = 124, PurchaseOnceOnlyError = 125, PurchaseBundleInfoNotFound = 126,
    PurchaseAlreadyRewarded = 127, TooManyAccounts = 445,
}
