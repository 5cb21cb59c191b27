using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The settings of this client: servers, switches of the build, and choices of the player.</summary>
public partial class Configuration : SingletonManager<Configuration>
{
    public const int MAX_WIDTH_RES = 480;
    public const int FREE_VORAZIR_LIMIT = 120;

    /// <summary>The time for which an account counts as new, in seconds.</summary>
    public const double NEW_PLAYER_TIME_INTERVAL = 172800;

    private const int CrewLimit = 120;

    public static readonly Color darkRed = new(195 / 255f, 45 / 255f, 45 / 255f);
    public static readonly Color darkGreen = new(0, 200 / 255f, 20 / 255f);

    [PerSession] public static partial bool sceneTransitioning { get; set; }
    [PerSession] public static partial bool firebaseAvailable { get; set; }
    [PerSession] public static partial string? cloudStoreEntitlementId { get; set; }

    public float zoomSensitivity = 1;

    /// <summary>The size of the last files that were asked for, in bytes.</summary>
    public double LastDownloadSize;

    public Version currentVersion = new(1, 0);
    public Version minimumVersion = new(0, 0);
    public Version recommendedVersion = new(0, 0);

    /// <summary>Slow work runs on threads only where a caller asks for it.</summary>
    public static bool ShouldUseMultiThreading => false;

    /// <summary>The date that stands for "no date".</summary>
    public static DateTime OriginDate => XmlValues.OriginDate;

    public static bool ShouldHideEnglish => isChinaBuild;
    public static bool ShouldHideBank => UserManager.stationLogin;
    public static bool ShouldShowAds => !isChinaBuild && !UserManager.stationLogin
        && !UserManager.Instance.user.UserHasStatus(UserStatus.DisableAds);

    public static bool IsChinaUser =>
        isChinaBuild || Languages.DeviceRegion == "CN"
        || LocalizationManager.CurrentServerLanguage is "zh-China" or "zh-Hans";

    /// <summary>Whether the game begins with advice on healthy playing, as it does in simplified Chinese.</summary>
    public static bool HasChinaSplash => isChinaBuild
        || LocalizationManager.ConvertLanguageStringToServerLanguageKey(Languages.DeviceLanguage) == "zh-Hans";

    public static bool IsRussiaUser =>
        Languages.DeviceRegion == "RU" || LocalizationManager.CurrentServerLanguage == "ru";

    public static int MaxNumberOfCharactersOwned =>
        CurrentPlayer.Instance.Settings.MaxCrews is > 0 and var max ? max : CrewLimit;

    /// <summary>Always on for users of the type Mission. Others can choose it, but only on the server Dev.</summary>
    public static bool DeveloperMode => UserManager.Instance.user.UserType == UserType.Mission
        || Server == "Dev" && Preferences.Current.GetInt("DeveloperMode") == 1;

    public static bool GalaxyMapIsEnabled
    {
        get
        {
            var user = UserManager.Instance.user;
            if (user.IsAdmin) return !user.UserHasStatus(UserStatus.DisableGalaxyMap);
            return FeatureManager.galaxyMapEnabled
                || FeatureHelper.ShouldEnableFeature(FeatureHelper.FeatureFlag.FeatureFlagGalaxy);
        }
    }

    public static bool PEventMarketingDisabled =>
        FeatureManager.peventMarketing && !UserManager.Instance.user.PEvent;

    public bool MinimumVersionMet => minimumVersion <= currentVersion;
    public bool RecommendedVersionMet => recommendedVersion <= currentVersion;

    /// <summary>
    /// Whether the server is older than this client. A server recommends
    /// at least its own version. Only the first two numbers count.
    /// </summary>
    public bool IsServerOlder =>
        new Version(recommendedVersion.Major, recommendedVersion.Minor) < new Version(currentVersion.Major,
            currentVersion.Minor);

    /// <summary>Takes the versions that the server settings ask for.</summary>
    public void InitializeGameVersions()
    {
        currentVersion = typeof(Configuration).Assembly.GetName().Version!;
        minimumVersion = Version.Parse(SettingsManager.Instance.settings.MinimumVersion);
        recommendedVersion = Version.Parse(SettingsManager.Instance.settings.RecommendedVersion);
    }
}
