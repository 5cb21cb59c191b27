namespace Quorvane.Game;

/// <summary>
/// What the game reports about its use. Credentials are hidden in events, but not in what is reported about the player.
/// </summary>
public static class AnalyticsHelper
{
    public static void LogEvent(string name, params (string Name, object Value)[] parameters) =>
        Reporters.Try(Reporters.Analytics, "Firebase failed to log event: ", service =>
            service.Event(name,
                parameters.ToDictionary(p => p.Name, p => p.Value is string text ? Secrets.Mask(text) : p.Value)));

    public static void LogEvent(string name, string parameterName, object parameterValue) =>
        LogEvent(name, (parameterName, parameterValue));

    public static void LogServerError(string url, string? error) =>
        LogEvent("server_error", ("url", url), ("error_message", error ?? ""));

    public static void SetUserId(string userId) => SetUserProperty("user_id", userId);

    public static void SetUserProperty(string name, string property) =>
        Reporters.Try(Reporters.Analytics, "Firebase failed to set user property: ",
            service => service.User(name, property));

    /// <summary>A failed request is two events of one name. Protocol errors have their address under "URL".</summary>
    internal static void LogRequestError(string name, string? message, string url)
    {
        LogEvent(name, "error_message", message ?? "");
        LogEvent(name, name == "protocol_error" ? "URL" : "url", url);
    }
}
