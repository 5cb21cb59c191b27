using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The server's settings and today's live operations.</summary>
public partial class SettingsManager : SingletonManager<SettingsManager>
{
    /// <summary>
    /// The way in which tables are fetched: in bulk if the server offers it, and one by one if that
    /// has failed too often.
    /// </summary>
    public static DownloadDesignTypeEnum DownloadDesignType =>
        Instance.settings.IsFlagEnabled(SettingFlags.DownloadAllDesigns) && !Configuration.disableUnionDownload
        && !DataUnionManager.HasGivenUp
            ? DownloadDesignTypeEnum.Union : DownloadDesignTypeEnum.Separate;

    private const int MinLevelForVideos = 4;

    public bool settingsDownloaded;
    public bool liveOpsDownloaded;
    public bool limitedCatalogQuantityDownloaded;

    private GameTask? liveOpsDownloadCoroutine;
    private GameTask? limitedCatalogQuantityCoroutine;

    public Setting settings { get; private set; } = new();
    public LiveOps liveOps { get; set; } = new();

    /// <summary>Raised when today's live operations have arrived, so that panels replace yesterday's.</summary>
    [NotCopied] public Signal LiveOpsRenewed { get; } = new();

    public void DownloadSettings(DownloadDelegate? done = null) =>
        Call("/SettingService/GetLatestVersion4").With("languageKey", LocalizationManager.CurrentServerLanguage)
            .With("deviceType", Device.Type)
            .Lost(static (error, status) => status == 0 ? error : $"({status}) {error}")
            .ReadText("Setting", TakeSettings).Then(() =>
            {
                settingsDownloaded = true;
                RefreshDateHelper.SetRefresh("SettingsRefresh", RefreshDateHelper.SERVER_RESET_HOUR,
                    RefreshDateHelper.SERVER_RESET_MINUTE);
            }).Send((message, success, code) =>
                done?.Invoke(success ? "DownloadSettings Success" : message, success, code));

    /// <summary>Reads the settings of the last run, which hold until the server's arrive.</summary>
    public bool LoadSettings()
    {
        try
        {
            if (DataFiles.Read("Settings") is not { } text) return false;
            settings = QVObject.Deserialize<Setting>(text);
            return true;
        }
        catch (Exception e) when (e is System.Xml.XmlException or IOException)
        {
            DataFiles.Delete("Settings");
            return false;
        }
    }

    public void DownloadLiveOps(DownloadDelegate? done = null)
    {
        var call = Call("/LiveOpsService/GetTodayLiveOps2")
            .With("languageKey", LocalizationManager.CurrentServerLanguage).With("deviceType", Device.Type)
            .Read<LiveOps>("LiveOps", today => liveOps = today).Lost(WithStatus).Then(() =>
            {
                liveOpsDownloaded = true;
                RefreshDateHelper.SetRefresh("LiveOpsRefresh", RefreshDateHelper.SERVER_RESET_HOUR,
                    RefreshDateHelper.SERVER_RESET_MINUTE);
                LiveOpsRenewed.Raise();
            });
        // Testers look at the kept file.
        if (!Configuration.IsProdEnvironment) call.Kept("LiveOps");
        liveOpsDownloadCoroutine = call.Send((message, success, code) =>
            done?.Invoke(success ? "DownloadLiveOps Success" : message, success, code));
    }

    private static string WithStatus(string error, long status) => $"({status}) {error}";

    /// <summary>Asks how many pieces of today's offer are left.</summary>
    public void DownloadLimitedCatalogQuantity(DownloadDelegate? done = null) => limitedCatalogQuantityCoroutine =
        Call("/LiveOpsService/GetCatalogQuantity")
            .Root(value => liveOps.LimitedCatalogQuantity = value("LimitedCatalogQuantity").ToNullableInt() ?? 0)
            .Lost(WithStatus).Then(() => limitedCatalogQuantityDownloaded = true).Send((message, success, code) =>
                done?.Invoke(success ? "DownloadLimitedCatalogQuantity Success" : message, success, code));

    /// <summary>The id of the newest news that is shown now; -1 if there is none.</summary>
    public int GetNewsLastIndex()
    {
        var now = SharedManager.CurrentTime();
        return DesignTables.NewsDesigns.All.Where(news => news.FromDate < now && news.ExpiryDate > now)
            .Select(static news => news.NewsDesignId).DefaultIfEmpty(-1).Max();
    }

    /// <summary>
    /// Whether to show the video about a new feature. From a certain level on, players see each one once.
    /// </summary>
    public bool ShouldShowFeatureVideo =>
        CurrentPlayer.Instance.ShipLevel >= MinLevelForVideos && settings.FeaturedVideoURL.Length > 0
            && settings.FeaturedVideoURL != Preferences.Current.GetString("LastShownFeaturedVideoURL");

    private void TakeSettings(string text)
    {
        settings = QVObject.Deserialize<Setting>(text);
        DataFiles.SaveXml("Settings", text);
    }
}
