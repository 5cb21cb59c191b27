using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A scene that presents one thing and leads back to the ship.</summary>
public abstract class ShowcaseScene<T> : TempSingleton<T>, SceneControllerInterface, UIManagerInterface, IPurchaseScene
    where T : ShowcaseScene<T>
{
    private bool hasNewPoints;

    protected bool changingScenes { get; private set; }

    public SceneObject uiLayer = null!;

    /// <summary>Escape presses it, too.</summary>
    public Button returnButton = null!;

    /// <summary>A scene that has nothing to show goes straight home.</summary>
    protected abstract bool CanBegin { get; }

    public SceneObject? GetMenuPanel() => uiLayer;
    public SceneObject? GetUICanvas() => uiLayer;
    public Camera? GetCamera(CameraType cameraType) => null;

    /// <summary>Leaves for another scene. Only the first call counts, unless a later one restarts the game.</summary>
    public void LoadNextScene(string scene, string message = "", PreparedScene? operation = null)
    {
        if (changingScenes && scene != nameof(GameSceneName.LoadingScene)) return;
        changingScenes = true;
        SharedManager.GoToSceneAsync(scene, message, operation: operation);
    }

    public virtual void HandleEscapeButtonPress()
    {
        if (returnButton.IsRunning && returnButton.Interactable) returnButton.Click();
    }

    /// <summary>Leads back to the ship, without its arrival by warp.</summary>
    public virtual void ReturnToMainScene()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        HomeScene.noWarpAnimation = true;
        LoadNextScene(nameof(GameSceneName.MainScene));
    }

    public virtual void UpdateResourcePanel() { }

    /// <summary>New points wait until the end: they would cover what was won.</summary>
    public void BattlePassProgressUpdate() => hasNewPoints = SeasonManager.HasUnseenPoints;

    /// <summary>New points of the season, once the player has seen the rest.</summary>
    protected void ShowNewPoints(Action then)
    {
        if (!hasNewPoints) then();
        // A player who has been logged out by then has already left this scene, so it must not lead anywhere.
        else BPProgressTimelineUpdateController.Open(() =>
        {
            if (this.IsAlive()) then();
        });
        hasNewPoints = false;
    }

    protected abstract void Begin();

    /// <summary>Says that there is nothing to go on with.</summary>
    protected void ShowFailure() =>
        AlertController.ShowAlert("Error".Translate(),
            $"{"An error has occurred.".Translate()} {"Please try again later.".Translate()}", isError: true,
            closeAction: ReturnToMainScene);

    protected override void OnStart()
    {
        if (CanBegin) Begin();
        else Scenes.Current.Prepare(nameof(GameSceneName.MainScene)).Activate();
    }

    protected static FrameAnimation? Effect(string key, SceneObject layer, System.Numerics.Vector3 place,
        Action? then = null)
    {
        var effect = AnimationManager.CreateAnimationObject(AnimationManager.Instance.GetAnimationByKey(key),
            "AnimationObjectNew", default, layer, endAction: then);
        effect.LocalPosition = place;
        return effect.Get<FrameAnimation>();
    }
}
