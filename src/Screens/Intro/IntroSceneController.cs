using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// What a new account sees first: a short story on eight panels, in which the player becomes a captain with a name and
/// chooses a ship. Then the loading scene finds a ship and goes on.
/// </summary>
public sealed partial class IntroSceneController
    : TempSingleton<IntroSceneController>, SceneControllerInterface, UIManagerInterface
{
    private const double FadeTime = 0.5, Pause = 0.5;
    private const int MaxAttempts = 6, IntroBackground = 7;
    private const int GenderPanel = 1, LookPanel = 3, NamePanel = 4, ShipPanel = 6;

    /// <summary>Seconds until a new page can be pressed.</summary>
    internal const double SettleTime = 1;

    /// <summary>
    /// A broken connection fails at once: without a pause, all attempts would be over before it comes back.
    /// </summary>
    private const double RetryDelay = 2;

    public SceneObject canvas = null!;
    public SpaceView space = null!;

    /// <summary>The pages that only tell the story; the others belong to what is asked on them.</summary>
    public SceneObject firstPage = null!;
    public SceneObject licencePage = null!;
    public SceneObject greetingPage = null!;
    public SceneObject lastPage = null!;

    /// <summary>Greets the captain by name.</summary>
    public Label greetingText = null!;
    public IntroCaptain captain = null!;
    public IntroName naming = null!;
    public IntroShips ships = null!;

    private SceneObject[] storyObjects = [];
    private int failCount;

    /// <summary>A panel comes or goes, or the last choice is still moving: taps don't count.</summary>
    public bool animating { get; internal set; } = true;
    public int currentStory { get; private set; }

    /// <summary>New players get the first ship of the yard at once: for tests and pictures.</summary>
    [PerSession] public static partial bool IsSkipped { get; set; }

    /// <summary>Also ends the intro if it is already open.</summary>
    public static void Skip()
    {
        IsSkipped = true;
        Instance.OrNull()?.Leave();
    }

    public SceneObject? GetMenuPanel() => canvas;
    public SceneObject? GetUICanvas() => canvas;
    public void LoadNextScene(string scene, string message = "", PreparedScene? operation = null) =>
        SharedManager.GoToSceneAsync(scene, message, operation: operation);
    public Camera? GetCamera(CameraType cameraType) => null;

    /// <summary>Presses the panel's own back button, or offers to quit the game.</summary>
    public void HandleEscapeButtonPress()
    {
        if (storyObjects[currentStory].GetAll<Button>()
                .Find(static button => button.Object.Name == "back" && button.IsUsable) is { } back)
            back.Click();
        else AlertController.ShowQuitDialog();
    }

    public void ContinueClicked()
    {
        if (animating) return;
        Click();
        ContinueStory();
    }

    public void ContinueStory() => GoToStory(currentStory + 1);

    public void BackButtonClicked(int targetStory)
    {
        if (animating) return;
        Click();
        if (currentStory == ShipPanel) ships.PutAway();
        GoToStory(targetStory);
    }

    public void EndStory()
    {
        if (animating) return;
        Click();
        ships.EndWarp();
        Hide(storyObjects[currentStory]);
        Motion.After(this, Pause, Leave);
    }

    public void OpenLoginPanel()
    {
        Click();
        AlertController.ShowLoginPanel();
    }

    public void OpenSettingsPanel() => ((UIManagerInterface)this).OpenMenuPanel(nameof(SettingsMenuPanel));

    /// <summary>Calls the server, tries a few more times if that fails, and then leaves it to the player.</summary>
    internal void Send(Action<SimpleManager.DownloadDelegate> call, Action then) => call((_, success, _) =>
    {
        if (success)
        {
            failCount = 0;
            then();
        }
        else
        {
            failCount++;
            if (failCount < MaxAttempts) Motion.After(this, RetryDelay, () => Send(call, then));
            else AlertController.ShowDisconnectPanel("TRY LOG IN AGAIN".Translate(), "", "RECONNECT".Translate());
        }
    });

    internal void Greet() => greetingText.Text = "Captain {0}, time to look for your first Job!".Filled(
        Markup.Plain(UserManager.Instance.user.Name));

    internal void Leave() => LoadNextScene(nameof(GameSceneName.LoadingScene));

    internal static void Click() => SoundManager.Instance.PlaySound("Click.ogg");

    protected override void OnStart()
    {
        storyObjects =
        [
            firstPage, captain.genderPage, licencePage, captain.lookPage, naming.page, greetingPage,
            ships.story06ShipInfoPanel, lastPage
        ];
        foreach (var panel in storyObjects) panel.Active = false;
        space.Show(Designs.Find<QVBackground>(IntroBackground)
            ?? SceneViewManager.Instance.Choose(BackgroundType.Main));
        SoundManager.Instance.PlayMusic("IntroShipSelection");
        ships.Prepare();
        AnalyticsHelper.LogEvent("qv_start_registration");
        SettingsManager.Instance.PrepareScene(() => ActivateCurrentStory(story: 0));
        // It was skipped while it opened.
        if (IsSkipped) Leave();
    }

    private void GoToStory(int story)
    {
        animating = true;
        Hide(storyObjects[currentStory]);
        currentStory = story;
        Motion.After(this, Pause, () => ActivateCurrentStory(story));
    }

    private void ActivateCurrentStory(int story)
    {
        var panel = storyObjects[story];
        var group = panel.GetOrAdd<OpacityGroup>();
        panel.Active = true;
        group.CatchesPointer = true;
        // Buttons look disabled until they can be pressed. A name can be typed at once.
        group.Interactable = story == NamePanel;
        group.Alpha = 0;
        group.FadeTo(1, FadeTime);
        switch (story)
        {
            case GenderPanel: captain.ResetGender(); break;
            case LookPanel: captain.ResetLook(); break;
            case NamePanel: naming.Reset(); break;
            case ShipPanel: ships.Show(captain); break;
        }
        Motion.After(this, SettleTime, () =>
        {
            // A quick player may have given a name and left the page by now.
            if (currentStory == story)
            {
                animating = false;
                group.Interactable = true;
            }
        });
    }

    private static void Hide(SceneObject panel)
    {
        var group = panel.GetOrAdd<OpacityGroup>();
        group.Interactable = false;
        group.CatchesPointer = false;
        group.FadeTo(0, FadeTime).Then(() => panel.Active = false);
    }
}
