using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// The loading scene: from the first picture through settings, login, tables and files to the next scene. A gate that
/// stops the loading says what to do; its button starts it again.
/// </summary>
public sealed partial class DownloadSceneController : Component, SceneControllerInterface, UIManagerInterface
{
    private const string StartUp = "Start-up";
    private const double HintSeconds = 10;
    private const double HintFadeSeconds = 0.5;
    private const double ConnectingTimeout = 10;
    private const double SplashSeconds = 1;
    private const double AdviceSeconds = 4.5;
    private const double AdviceFadeSeconds = 0.5;

    /// <summary>
    /// Files, sprites, two batches of tables and everything that the player owns; or each table and list.
    /// </summary>
    private const int UnionDownloads = 5, SeparateDownloads = 54;

    /// <summary>Frames per second: each step of the loading waits for the next frame.</summary>
    private const int MinRate = 120;

    public Bar? loadingBar;
    public Label? versionText;
    public Label? hintText;
    public Label? stepText;
    public SceneObject? loadingObj;
    public Image? titleImage;
    public Image? subTitleImage;
    public LoadingShipAnimator? flight;
    public Image? loadingCrewLeft;
    public Image? loadingCrewRight;
    public Button? newVersionNotificationButton;

    /// <summary>The dark screen at the very beginning.</summary>
    public Image? splashBackground;

    /// <summary>The advice on healthy playing that every game in simplified Chinese begins with.</summary>
    public Label? splashChina;

    /// <summary>The number of the licence that a build for China needs.</summary>
    public Label? chinaISBNText;

    /// <summary>Lines for the staff, on servers that aren't the players'.</summary>
    public SceneObject? debugLines;
    public Label? debugServerText, loadingDebugText;

    private readonly double started = Clock.Current.Steady;
    private int usualRate;

    /// <summary>The texts have come, or the game goes on with what it has.</summary>
    private bool areTextsDone;

    /// <summary>The number of tables and player lists loaded.</summary>
    private int completedDownloadCount;

    private static SettingsManager Settings => SettingsManager.Instance;

    public SceneObject? GetMenuPanel() => Object;
    public SceneObject? GetUICanvas() => Object;
    public void LoadNextScene(string scene, string message = "", PreparedScene? operation = null) =>
        SharedManager.GoToSceneAsync(scene, message, operation: operation);

    public void HandleEscapeButtonPress() => AlertController.ShowQuitDialog();

    protected override void OnStart()
    {
        // The heartbeat belongs to the last login, and a new one begins here.
        Heartbeat.Instance.StopHeartbeatCheck(disconnectHub: true);
        DesignTables.RegisterAll();
        // Accessing them creates them.
        _ = (Configuration.Instance, AssetFileManager.Instance, LocalizationManager.Instance, UserManager.Instance,
            DeepLinkManager.Instance, ItemManager.Instance);
        usualRate = Screen.Current.Window.TargetRate;
        Screen.Current.Window.TargetRate = Math.Max(usualRate, MinRate);
        // Texts and settings of the last start are used until the newest have come.
        if (LocalizationManager.ClientLanguageMatch && !LocalizationManager.Instance.IsLoaded)
            LocalizationManager.Instance.LoadTranslations();
        Settings.LoadSettings();
        FeatureManager.FetchEngineRemoteConfig();
        PlayMusic();
        if (versionText.IsAlive())
            versionText.Text = string.Create(CultureInfo.InvariantCulture,
                $"{"versionSymbol".Translate()}{typeof(DownloadSceneController).Assembly.GetName().Version!.ToString(2)}.{BuildInfo.BUILD_NUMBER}");
        chinaISBNText.OrNull()?.Object.Active = Configuration.isChinaBuild;
        FeatureManager.onFeatureManagerFetched.Add(this, _ =>
        {
            UpdateLoadingFlare();
            PlayMusic();
        });
        Run(ShowHints());
        Run(Guarded(Road()), StartUp);
    }

    protected override void OnDestroyed() => Screen.Current.Window.TargetRate = usualRate;

    /// <summary>Unexpected errors end the start with a message, too.</summary>
    private static IEnumerator<Wait> Guarded(IEnumerator<Wait> road)
    {
        using (road)
        {
            while (true)
            {
                try
                {
                    if (!road.MoveNext()) yield break;
                }
                catch (Exception e)
                {
                    Log.Error($"{StartUp}: {e.Message}", e);
                    AlertController.ShowAlert("Error".Translate(), QVServerMessage.Unknown.Translate(), isError: true,
                        closeAction: static () => ReloadScene(deleteData: true));
                    yield break;
                }
                yield return road.Current;
            }
        }
    }

    /// <summary>Each step waits for the one before it. A step that fails ends the loading if it has a gate.</summary>
    private IEnumerator<Wait> Road()
    {
        if (Configuration.HasChinaSplash)
        {
            splashChina.OrNull()?.FadeTo(1, AdviceFadeSeconds);
            yield return Wait.RealSeconds(AdviceSeconds);
            splashChina.OrNull()?.FadeTo(0, SplashSeconds);
        }
        splashBackground.OrNull()?.FadeTo(0, SplashSeconds);
        if (!HasEnoughFreeSpace()) yield break;
        if (Preferences.Credentials.IsUnreadable)
        {
            ReportLockedKey();
            yield break;
        }
        if (Preferences.Credentials.IsLost && !isKeyLossReported)
        {
            ReportLostKey();
            yield return Wait.Until(static () => isKeyLossReported);
        }
        if (NeedsConsent)
        {
            var isAnswered = false;
            AlertController.ShowConsentDialogPanel(_ => isAnswered = true, countdownTime: 3);
            yield return Wait.Until(() => isAnswered);
        }
        Reporters.Open();
        _ = QVSInputManager.Instance;
        AnalyticsHelper.LogEvent("start_loading");
        UpdateLoadingScreenImages(dynamicLoading: false);
        ShowLoadingSceneObjects();

        // A new address means another server, so the start begins again.
        FeatureManager.onAPIUrlFetched.Add(this, _ =>
        {
            Object.StopTasks(StartUp);
            GameController.ReloadGame(resetFeatureManager: false);
        });
        Caption("Asking for the latest settings");
        while (ServerAddress.Start is { IsCompletedSuccessfully: false } start)
        {
            yield return Wait.Until(() => start.IsCompleted);
            if (!start.IsFaulted) continue;
            ShowObstacle(start.Exception.InnerException!);
            // The server may be restarted, for example with the world's copy.
            yield return Wait.Until(() => ServerAddress.Start != start);
        }
        WriteDebugStep("Settings");
        // A laptop that was just opened has no network for some seconds, so the game tries again for a while.
        var settings = new StartupStep(Settings.DownloadSettings);
        var latest = Clock.Current.Steady + ConnectingTimeout;
        yield return settings.Done;
        while (!settings.Success && Clock.Current.Steady < latest)
        {
            yield return Wait.RealSeconds(1);
            settings = new StartupStep(Settings.DownloadSettings);
            yield return settings.Done;
        }
        if (!settings.Success)
        {
            ShowFailure(settings.Message);
            yield break;
        }
        FeatureManager.ApplyEngineRemoteSettings();
        if (StopBySettings()) yield break;

        foreach (var step in Steps())
        {
            yield return step.Done;
            if (step.Success || step.Gate == null) continue;
            step.Gate(step);
            yield break;
        }
    }

    /// <summary>Opens the next scene. Nothing is said before the film.</summary>
    private void OpenGame()
    {
        var next = NextScene;
        if (next == nameof(GameSceneName.QuizScene)) QuizSceneController.isReturning = true;
        LoadNextScene(next, next == nameof(GameSceneName.FeatureScene) ? "" : "Exiting Hyperspace...".Translate());
    }

    private static bool IsNewPlayer => UserManager.Instance.user.ShipDesignId == 0;

    /// <summary>
    /// New players begin with the intro. All others go to their ship, unless something else comes first: a battle that
    /// was cut off or is to be verified, a quiz, a new video or an offered mission.
    /// </summary>
    private static string NextScene
    {
        get
        {
            if (ShipManager.Instance.PlayerShip is not { ShipId: not 0 }) return nameof(GameSceneName.IntroScene);
            if (Configuration.BattleVerificationMode) return nameof(GameSceneName.BattleScene);
            if (UserManager.currentQuiz != null) return nameof(GameSceneName.QuizScene);
            if (OutsideServices.Videos != null && Settings.ShouldShowFeatureVideo)
                return nameof(GameSceneName.FeatureScene);
            return MessageManager.Instance.HasSurpriseMission
                ? nameof(GameSceneName.TournamentRewardScene)
                : HomeScene.Name;
        }
    }

    private static bool IsUnion => SettingsManager.DownloadDesignType == DownloadDesignTypeEnum.Union;

    private static void PlayMusic() => SoundManager.Instance.PlayMusic(
        Clock.Current.DeviceUtc.Month == 12 ? "LoadingChristmas" : FeatureManager.loadingMusic);

    private void CountDownload()
    {
        completedDownloadCount++;
        ShowProgress();
        // The lists of files and sprites are in.
        if (completedDownloadCount == 2) UpdateLoadingScreenImages(dynamicLoading: true);
    }

    /// <summary>The bar begins at a tenth, and the downloads fill the rest.</summary>
    private void ShowProgress() =>
        loadingBar.OrNull()?.Value = Math.Min(1,
            (completedDownloadCount * 90 / (IsUnion ? UnionDownloads : SeparateDownloads) + 10) / 100f);

    private void Caption(string step) => stepText.OrNull()?.Text = step.Translate();

    private IEnumerator<Wait> ShowHints()
    {
        if (!hintText.IsAlive()) yield break;
        // A device that is new, or has changed its language, has no texts yet, and each hint stays for a long time.
        yield return Wait.Until(() => areTextsDone || LocalizationManager.ClientLanguageMatch);
        while (true)
        {
            var hint = HintsHelper.GetNextHint();
            hintText.FadeTo(0, HintFadeSeconds).Then(() =>
            {
                hintText.Text = hint;
                hintText.FadeTo(1, HintFadeSeconds);
            });
            yield return Wait.RealSeconds(HintSeconds);
        }
    }
}
