/*
 * Passes log lines, exceptions and keys to the session's crash reporter. Every call runs through
 * Reporters.Try, which does nothing without a reporter or while firebaseAvailable is off, and
 * turns an exception of the reporter into a warning.
 */
namespace Quorvane.Game;

public static class CrashlyticsHelper
{
    public static bool IsAvailable => Reporters.Crashes != null;

    public static void Log(string message) =>
        Reporters.Try(Reporters.Crashes, "CrashlyticsHelper.Log failed: ",
            reporter => reporter.Line(Secrets.Mask(message)));

    /// <summary>
    /// A null exception is passed on as a missing reporter, so Try returns before the callback
    /// could use it.
    /// </summary>
    public static void LogException(Exception? exception) =>
        Reporters.Try(exception == null ? null : Reporters.Crashes, "CrashlyticsHelper.LogException failed: ",
            reporter => reporter.Failure(exception!));

    public static void SetCustomKey(string key, string value) =>
        Reporters.Try(Reporters.Crashes, "CrashlyticsHelper.SetCustomKey failed: ",
            reporter => reporter.Key(key, Secrets.Mask(value)));

    public static void SetUserId(string userId) =>
        Reporters.Try(Reporters.Crashes, "CrashlyticsHelper.SetUserId failed: ",
            reporter => reporter.Key("user_id", userId));
}
