using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Changes from one scene to the next.</summary>
public partial class SharedManager
{
    private bool isSwitching;

    /// <summary>Whether the game is to restart as soon as the present change is over.</summary>
    private bool reloadsNext;

    /// <summary>Whether the open scene is making way for the next one.</summary>
    public static bool IsChangingScene => HasInstance && Instance.isSwitching;

    /// <summary>
    /// Covers the window, changes the scene and uncovers it. During a change calls are ignored, except for the one that
    /// restarts the game: it waits.
    /// </summary>
    /// <param name="clearBattleData">Changes nothing: a change of scene leaves the data of battles alone.</param>
    /// <param name="operation">The next scene, if it was prepared before.</param>
    public static void GoToSceneAsync(string scene, string bottomMessage = "", string middleMessage = "",
        bool clearBattleData = false, PreparedScene? operation = null)
    {
        if (Instance.isSwitching)
        {
            if (scene == nameof(GameSceneName.LoadingScene)) Instance.reloadsNext = true;
            else Log.Warning($"The scene is already changing; {scene} is ignored.");
            return;
        }
        TutorialManager.SceneChangedResetTutorialState();
        if (Configuration.firebaseAvailable) AnalyticsHelper.LogEvent("Changed Scene", "Scene Name", scene);
        Log.Info("Changing scene to " + scene);
        AlertController.ToggleTransitionScreen(show: true, bottomMessage, middleMessage);
        Instance.isSwitching = true;
        Instance.Run(Instance.SwitchSafely(Instance.SwitchScene(scene, operation)), "Change of scene");
    }

    /// <summary>Restarts the game through its loading scene; what the device keeps stays.</summary>
    public static void ForceRestart() => GameController.ReloadGame();

    private IEnumerator<Wait> SwitchSafely(IEnumerator<Wait> change)
    {
        yield return Wait.For(Run(change, "Next scene"));
        // The change itself clears the flag when the next scene is there.
        var (hasFailed, reloads) = (isSwitching, reloadsNext);
        Configuration.sceneTransitioning = false;
        isSwitching = false;
        reloadsNext = false;
        if (!hasFailed)
        {
            if (reloads && GameController.CurrentScene != GameSceneName.LoadingScene)
                GoToSceneAsync(nameof(GameSceneName.LoadingScene));
            yield break;
        }
        // The window would stay dark otherwise, since the failed change can't light it again.
        AlertController.ToggleTransitionScreen(show: false);
        AlertController.ShowAlert("Oops".Translate(), QVServerMessage.Unknown.Translate(), isError: true,
            closeAction: ForceRestart);
    }

    private IEnumerator<Wait> SwitchScene(string scene, PreparedScene? operation)
    {
        // The scene is read while the window gets dark.
        if (operation == null) Scenes.Read(scene);
        yield return Wait.Until(static () => AlertController.GetTransitionProgress() >= 1);

        AlertController.HideWaitPanel();
        // Calls that were under way have failed by now. Their alerts belong to the old scene, and would disturb the
        // login.
        if (scene == nameof(GameSceneName.LoadingScene))
        {
            AlertController.ForgetAlert();
            AlertController.HideOptionPanel();
            // The repairs panel is among the alerts, above every scene, and would stay.
            AlertController.HideShipRepairsPanel();
        }
        OutsideServices.Speech.Stop();
        foreach (var sprite in DesignTables.Sprites.All) sprite.ClearEngineSpriteData(resetCheck: true);
        SoundManager.Instance.ResetSoundMemoryPool();
        Configuration.sceneTransitioning = operation != null;
        var next = operation ?? Scenes.Current.Prepare(scene);
        next.Activate();
        yield return Wait.Until(() => next.IsDone);
        // The next scene couldn't be made. If another one has opened in its place, the change is over as well.
        if (!next.HasOpened && Scenes.Current.ActiveName == scene) yield break;

        Configuration.sceneTransitioning = false;
        isSwitching = false;
        AlertController.RefreshNotifications();
        if (BattleManager.unfinalizedBattle != null && GameController.CurrentScene == GameSceneName.BattleScene)
        {
            AlertController.ToggleTransitionScreenHalfFade(show: true, "", Configuration.IsBattleVerificationUser
                ? ""
                : "Processing Last Incomplete Battle. Please wait...".Translate());
        }
        else if (GameController.CurrentSceneController?.UncoversItself != true)
            AlertController.ToggleTransitionScreen(show: false);
    }
}
