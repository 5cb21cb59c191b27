using System.Diagnostics.CodeAnalysis;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The base of every menu panel. A panel is a class with the fields that its template fills, and the template itself,
/// which is below "MenuPrefabs/" and is opened by its name through <see cref="MenuPanelController"/>.
/// </summary>
public abstract partial class MenuPanel : Component, HierarchyableInterface
{
    public enum AnimationMode { SlideUp = 0, ScaleMiddle = 1, Instant = 2 }

    /// <summary>Keeps its parent's aspect ratio.</summary>
    public bool shouldAutoResize;

    /// <summary>Opens and closes by the flags of its animator. On if the panel's frame has one.</summary>
    public bool shouldUseEngineAnimator;

    /// <summary>The scene stays bright behind it.</summary>
    public bool disableUIBlocker;

    /// <summary>The scene can be moved while it is shown.</summary>
    public bool allowCameraInput;

    public bool shouldHideInventory = true;
    public AnimationMode animationMode;

    public SceneObject? mainBackground;
    public SceneObject? subBackground;
    public SceneObject? closeButton;
    public SceneObject? backButton;
    public SceneObject? titlePanel;

    /// <summary>The title; null in panels whose template has none.</summary>
    [AllowNull] public Label titleText = null!;

    private float lastParentAspectRatio;
    private DateTime day;
    private bool _isFocused;

    /// <summary>Opens the same list again after a look at a ship or a battle from it; most panels have none.</summary>
    public virtual Action? WayBack => null;

    /// <summary>Open: from <see cref="ShowMenu"/> to its close.</summary>
    public bool isShown { get; private set; }

    public bool isFocused
    {
        get => _isFocused;
        set
        {
            _isFocused = value;
            OnMenuPanelFocus(value);
        }
    }

    /// <summary>The animator's flags for the ways to open, in the order of <see cref="AnimationMode"/>.</summary>
    private static readonly string[] OpenFlags = ["PanelOpen", "PanelOpen-ScaleMiddle", "PanelOpenInstant"];

    protected override void OnCreated()
    {
        if (Get<Animator>() != null) shouldUseEngineAnimator = true;
        else if (shouldUseEngineAnimator)
            Log.Error(
                $"{Object} opens with an animator but has none. Add one or switch shouldUseEngineAnimator off.");
    }

    protected override void OnFrame() => UpdateMenu();

    public virtual void UpdateMenu()
    {
        if (GameController.CurrentSceneController?.GetUICanvas() is { } canvas
                && AspectRatio(canvas) != lastParentAspectRatio)
            ResizePanel();
        RefreshCurrentView();
        var today = SharedManager.CurrentTime().Date;
        if (isShown && day != default && today > day) DayChanged();
        day = today;
    }

    public void ResizePanel()
    {
        if (!shouldAutoResize || Object.Parent is not { } parent) return;
        lastParentAspectRatio = AspectRatio(parent);
        Object.GetOrAdd<LayoutElement>().Aspect = lastParentAspectRatio;
    }

    public virtual void ShowMenu()
    {
        GuideController.Instance.HideGuide();
        PointerRouter.Current.Selected = null;
        ResizePanel();
        isShown = true;
        SoundManager.Instance.PlaySound("menuOpen.ogg");
        GameController.CurrentUIManager?.UIMenuVisible(isVisible: true, UIMenuEvent.Opened, this);
        if (shouldUseEngineAnimator) Get<Animator>()?.SetFlag(OpenFlags[(int)animationMode], value: true);
    }

    /// <summary>Called when the panel becomes the top one, or no longer is.</summary>
    public virtual void OnMenuPanelFocus(bool isFocused) { }

    /// <summary>
    /// Called on the top panel whenever one was closed above or below it, and thus also while all close one after
    /// another. The last panel hears it twice when it closes itself.
    /// </summary>
    public virtual void MenuReturnedCallback() { }

    public virtual void OpenAnimationFinished() { }

    /// <summary>Midnight has passed while it is open: everything counted by day starts again from 0.</summary>
    protected virtual void DayChanged() { }

    /// <summary>Called in every frame.</summary>
    public virtual void RefreshCurrentView() { }

    public virtual bool IsValid() => this.IsAlive();

    public bool IsBackButtonEnabled() => backButton.IsAlive() && backButton.Active;

    public void ToggleBackButton(bool shouldShow)
    {
        if (backButton.IsAlive()) backButton.Active = shouldShow;
        else Log.Error($"{Object} has no back button to show or hide.");
    }

    private static float AspectRatio(SceneObject rect) => rect.Height > 0 ? rect.Width / rect.Height : 0;
}
