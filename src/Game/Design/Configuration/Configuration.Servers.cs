using Quorvane.Engine;

namespace Quorvane.Game;

public partial class Configuration
{
    public enum ServerEnum { Dev, Staging, Test, Backup, Prod, Prod1, Prod2, China, ChinaDev, ChinaTapTap }

    public const string ServerConfigKey = "configServer";

    public static string ProdURL => Addresses.Of("Prod");
    public static string Prod2URL => Addresses.Of("Prod2");
    public static string DevURL => Addresses.Of("Dev");
    public static string StagingURL => Addresses.Of("Staging");
    public static string TestURL => Addresses.Of("Test");
    public static string BackupURL => Addresses.Of("Backup");
    public static string ChinaURL => Addresses.Of("China");
    public static string ChinaDevURL => Addresses.Of("ChinaDev");
    public static string TapTapURL => Addresses.Of("ChinaTapTap");

    /// <summary>The second address of the production service, when the first can't be reached.</summary>
    public static string ProdRawURL => Addresses.Of("ProdRaw");

    /// <summary>The environment's name, for preferences and folders.</summary>
    public static string Server
    {
        get
        {
            var preferences = Preferences.Current;
            if (preferences.GetInt("OverrideFirebase") != 1) return GetServerType().ToString();
            var chosen = preferences.GetString(ServerConfigKey, "Prod");
            return Enum.GetNames<ServerEnum>().Contains(chosen) ? chosen : nameof(ServerEnum.Dev);
        }
    }

    /// <summary>
    /// The environment's name for files that a server sends and the device keeps: tables, pictures and their versions.
    /// Earlier versions used the name alone, and so mixed files from the player's own world and all public servers.
    /// </summary>
    public static string Cache => ServerAddress.IsForeign ? ServerAddress.Own(Server) : Server + " at home";

    public static string ServerName => Server is "Prod1" or "Prod2" ? "Prod" : Server;
    public static bool IsProdEnvironment => ServerName is "Prod" or "China" or "ChinaTapTap";
    public static bool IsChinaServer => Server is "China" or "ChinaDev" or "ChinaTapTap";

    public static string DefaultServerUrl => FeatureManager.ApiUrl;
    public static string ServerUrl => DefaultServerUrl;

    /// <summary>
    /// Calls go there with the player's login when a connection fails. So the second address is used only with the
    /// server that the settings name next to it.
    /// </summary>
    public static string DefaultFallbackServerUrl =>
        Server == "Prod" && Addresses.Text("ProdRaw").Length > 0 && ServerAddress.IsUsual
            ? ProdRawURL
            : DefaultServerUrl;
    public static string FallbackServerUrl => DefaultFallbackServerUrl;
    public static string FallbackSSLServerURL => ServerAddress.Safe(DefaultFallbackServerUrl);

    /// <summary>
    /// The address for logins, purchases and battles. It is a secured one, unless the server runs on this machine.
    /// </summary>
    public static string SSLServerURL => ServerAddress.Safe(DefaultServerUrl);

    public static string DeviceStoragePath => DataFolder.Path;

    public static string PrimaryAssetDownloadUrl => Addresses.Assets("Assets");
    public static string OSSAssetDownloadUrl => Addresses.Assets("RegionalAssets");

    public static string AssetDownloadUrl
    {
        get
        {
            if (SettingsManager.Instance.settings.IsFlagEnabled(SettingFlags.UseAliyunOSS)) return OSSAssetDownloadUrl;
            return Server == "Dev" ? Addresses.Assets("DevelopmentAssets") : PrimaryAssetDownloadUrl;
        }
    }

    public static string CloudFrontAssetDownloadUrl =>
        Addresses.Assets(IsChinaUser ? "RegionalContentDelivery" : "ContentDelivery");

    /// <summary>
    /// The address where the asset files themselves are stored. It is used if no host in between has them.
    /// </summary>
    public static string S3AssetDownloadUrl => Addresses.Assets("AssetStorage");

    public static string PusherCluster => IsChinaServer ? "ap3" : "mt1";

    public static string PusherAPIKey => Server switch
    {
        "China" => "4e7a2b05f3d8c61e9b07",
        "ChinaDev" => "0a95c3e1b64f48b6e5a9",
        "ChinaTapTap" => "7b14e08d6a2f9c53f1e0",
        "Dev" => "d6082c7fe94a1b3e5c80",
        _ => SettingsManager.Instance.settings.IsDebug ? "d6082c7fe94a1b3e5c80" : "e1c7605ba3f82d94c06b",
    };

    /// <summary>The key of the preference for the public chat's language, if it isn't the game's.</summary>
    public const string ChatLanguageKey = "LocalPublicChatChannelLanguage";

    public static string PublicChatChannelName
    {
        get
        {
            var chosen = Preferences.Current.GetString(ChatLanguageKey);
            if (string.IsNullOrWhiteSpace(chosen)) chosen = LocalizationManager.CurrentServerLanguage;
            return ChannelNames.OfLanguage + (string.IsNullOrWhiteSpace(chosen) ? "en" : chosen);
        }
    }

    public static string GlobalChatChannel => ChannelNames.Global;

    /// <summary>Whether there is a page on which players can review the game.</summary>
    public static bool HasAppStore => Addresses.Text("AppStore").Length > 0;

    /// <summary>
    /// Where the game gets new versions: from addresses that it brings along, and never from the server that asks for
    /// one, which could have any program there. Empty if it has none.
    /// </summary>
    public static string AppStoreLink =>
        Addresses.Text("AppStore") is { Length: > 0 } link ? link : Addresses.Text("WebSite");
    public static string GetDiscordLink() => Addresses.Text("Chat");

    /// <summary>
    /// Addresses of the community's pages, in the order of their buttons. One that doesn't exist is empty.
    /// </summary>
    public static IReadOnlyList<string> CommunityPages =>
    [
        Addresses.Text("Instagram"), Addresses.Text("Twitter"), Addresses.Text("Facebook"), Addresses.Text("Reddit"),
        GetDiscordLink()
    ];

    /// <summary>The present environment. An address that isn't in the settings belongs to production.</summary>
    public static ServerEnum GetServerType()
    {
        var url = ServerUrl;
        ServerEnum[] order =
        [
            ServerEnum.Prod, ServerEnum.Dev, ServerEnum.Staging, ServerEnum.Test, ServerEnum.Backup, ServerEnum.China,
            ServerEnum.ChinaDev, ServerEnum.Prod2, ServerEnum.ChinaTapTap
        ];
        return order.FirstOrDefault(server => GetServerUrlFromName(server.ToString()) == url, ServerEnum.Prod);
    }

    /// <summary>The address of a server by its case-sensitive name; empty for an unknown one.</summary>
    public static string GetServerUrlFromName(string name) =>
        !Enum.GetNames<ServerEnum>().Contains(name) ? "" : Addresses.Of(name == "Prod1" ? "Prod" : name);

    /// <summary>
    /// Switches to another environment from the next request on. Its caches have a folder of their own.
    /// </summary>
    public static void ChangeServer(string targetServer)
    {
        FeatureManager.ignoreServerUrl = true;
        FeatureManager.ApiUrl = GetServerUrlFromName(targetServer);
        PusherManager.Instance.ResetPusher();
    }

    internal static bool IsKnownServer(string url) => Addresses.Has(url);

    internal static string ServerUrlFor(bool isSecure, bool isFallback)
    {
        if (isFallback) return DefaultFallbackServerUrl;
        return isSecure ? SSLServerURL : ServerUrl;
    }
}
