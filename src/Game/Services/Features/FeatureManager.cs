using System.Globalization;
using System.Reflection;
using Quorvane.Engine;

namespace Quorvane.Game;

public static partial class FeatureManager
{
    public enum TaskProgressionDisplay { Always, Completion, Never }

    private const string TaskProgressKey = "ShowTaskProgress";

    private static readonly (string Key, PropertyInfo Value)[] Remotes = typeof(FeatureManager).GetProperties()
        .Select(static p => (Key: p.GetCustomAttribute<RemoteAttribute>()?.Key ?? "", Value: p))
        .Where(static remote => remote.Key.Length > 0).ToArray();

    /// <summary>Whether the values were applied in this run.</summary>
    [PerSession] public static partial bool featureUpdated { get; set; }

    /// <summary>Whether a server's address from the remote service is ignored.</summary>
    [PerSession] public static partial bool ignoreServerUrl { get; set; }
    [PerSession] private static partial bool apiUrlAppliedThisSession { get; set; }
    [PerSession] public static partial TaskProgressionDisplay taskProgressionDisplay { get; set; }
    [PerSession(From = nameof(FirstUrl))] public static partial string ApiUrl { get; set; }
    [PerSession(From = nameof(FirstUrl))] public static partial string OriginalAPIUrl { get; private set; }

    /// <summary>Raised once the values were applied, always with true.</summary>
    [PerSession(From = nameof(NewSignal))] public static partial Signal<bool> onFeatureManagerFetched { get; }

    /// <summary>Raised when the server's address has changed, always with true: the game has to restart.</summary>
    [PerSession(From = nameof(NewSignal))] public static partial Signal<bool> onAPIUrlFetched { get; }

    public static void ResetApiUrlAppliedFlag() => apiUrlAppliedThisSession = false;

    /// <summary>Fetches the values once a run. Listeners are told even if there is no service.</summary>
    public static void FetchEngineRemoteConfig(IRemoteConfig? service = null)
    {
        if (featureUpdated) return;
        SetEngineRemoteConfigDefaults();
        ApplyEngineRemoteSettings(service);
    }

    public static void SetEngineRemoteConfigDefaults() =>
        enableRewardedVideoAds = Preferences.Current.GetInt(KeptAdverts, 1) == 1;

    public static void ApplyEngineRemoteSettings(IRemoteConfig? service = null)
    {
        service ??= OutsideServices.RemoteConfig ?? new SettingValues();
        if (!ignoreServerUrl && service.Get("APIUrl") is { } url && url != ApiUrl) TakeUrl(url);
        foreach (var (key, value) in Remotes)
        {
            if (service.Get(key) is { } text && Read(key, value, text) is { } read) value.SetValue(null, read);
        }
        usernameValidationInterval = Math.Max(usernameValidationInterval, 0.25f);
        taskProgressionDisplay = service.Get(TaskProgressKey) switch
        {
            "completion" => TaskProgressionDisplay.Completion,
            "never" => TaskProgressionDisplay.Never,
            _ => TaskProgressionDisplay.Always,
        };
        Preferences.Current.SetInt(KeptAdverts, enableRewardedVideoAds ? 1 : 0);
        Preferences.Current.Save();
        featureUpdated = true;
        onFeatureManagerFetched.Raise(true);
    }

    /// <summary>The current value as a text; empty for a name that doesn't exist.</summary>
    public static string GetConfigValue(string key) =>
        Convert.ToString(Array.Find(Remotes, remote => remote.Key == key).Value?.GetValue(null),
                CultureInfo.InvariantCulture)
        ?? "";

    /// <summary>A value that isn't a switch counts as on.</summary>
    public static bool IsFeatureEnabled(string key) => !bool.TryParse(GetConfigValue(key), out var isOn) || isOn;

    /// <summary>Compares as texts. A value that is missing fulfils every condition.</summary>
    public static bool EvaluateConfigValue(string key, string requiredValue, string operatorValue)
    {
        if (GetConfigValue(key) is not { Length: > 0 } value) return true;
        var order = string.CompareOrdinal(value, requiredValue);
        return operatorValue switch
        {
            ">=" => order >= 0,
            "<=" => order <= 0,
            "==" => order == 0,
            "!=" => order != 0,
            "<" => order < 0,
            ">" => order > 0,
            _ => true,
        };
    }

    /// <summary>Marks the values as applied without applying them, so that they aren't fetched any more.</summary>
    public static void FirebaseRemoteConfigValuesFetched() => featureUpdated = true;
    public static void RemoteConfigFetchReady() => ApplyEngineRemoteSettings();

    /// <summary>Keys and tokens go to this address: only one that this build knows is taken.</summary>
    private static void TakeUrl(string url)
    {
        if (!Configuration.IsKnownServer(url))
        {
            Log.Warning("The remote service names a server that this build doesn't know; it is ignored.");
            return;
        }
        ApiUrl = url;
        if (apiUrlAppliedThisSession) return;
        apiUrlAppliedThisSession = true;
        onAPIUrlFetched.Raise(true);
    }

    /// <summary>
    /// Warns in the server's log of values that games will pass over. Its operator doesn't see the log of a game.
    /// </summary>
    public static void Check(IReadOnlyDictionary<string, string> values)
    {
        foreach (var (key, text) in values)
        {
            // Reading one that doesn't fit its type logs a warning.
            if (Array.Find(Remotes, remote => remote.Key == key).Value is { } value) Read(key, value, text);
            else if (key != TaskProgressKey) Log.Warning($"The remote value {key} is unknown.");
        }
    }

    /// <summary>Reads a value; null for a text that doesn't fit its type.</summary>
    private static object? Read(string key, PropertyInfo value, string text)
    {
        try
        {
            return Convert.ChangeType(text, value.PropertyType, CultureInfo.InvariantCulture);
        }
        catch (Exception e) when (e is FormatException or OverflowException or InvalidCastException)
        {
            Log.Warning($"The remote value {key} can't be \"{text}\".");
            return null;
        }
    }

    private static string KeptAdverts => ServerAddress.Own("EnableRewardedVideoAds");
    private static string FirstUrl() => Configuration.ProdURL;
    private static Signal<bool> NewSignal() => new();

    /// <summary>What the game server's settings name, and a value of our own.</summary>
    private sealed class SettingValues : IRemoteConfig
    {
        public string? Get(string key) => key switch
        {
            // The settings come from the server, so its address is already known.
            "APIUrl" => null,
            _ when SettingsManager.Instance.settings.RemoteValues.TryGetValue(key, out var value) => value,
            // A player without minerals can't go on with the lessons, and must be able to skip them.
            "AllowSkipTutorial" => "true",
            _ => null,
        };
    }

    [AttributeUsage(AttributeTargets.Property)]
    private sealed class RemoteAttribute(string key) : Attribute
    {
        public string Key { get; } = key;
    }
}
