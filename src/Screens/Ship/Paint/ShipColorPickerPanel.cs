using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Paints the hull, dresses it in a skin and puts stickers on
/// it. All of it shows at once, and stays only when it is saved.
/// </summary>
public sealed partial class ShipColorPickerPanel : MenuPanel
{
    private const float FarView = 1.2f;
    private const float TimeToCenter = 0.2f, TimeBack = 0.5f;

    /// <summary>Seconds for hull, stickers and their handles to appear or vanish.</summary>
    private const double FadeTime = 0.5;

    /// <summary>Seconds for which the buttons rest once the hull has begun to open or close.</summary>
    private const double SwitchTime = 1;

    private SceneObject? middle;
    private bool isSwitching, showsInterior;

    public SceneObject frame = null!;
    public Button saveButton = null!;
    public Button exteriorButton = null!;
    public Label exteriorSwitchText = null!;
    public SceneObject paintDisablePanel = null!;
    public Label paintDisableText = null!;
    public SceneObject stickerDisablePanel = null!;
    public Label stickerDisableText = null!;

    /// <summary>While the panel is open it opens and closes the hull, however near the camera is.</summary>
    [PerSession] public static partial bool isAlive { get; private set; }

    private static QVMainShip Record => ShipManager.Instance.PlayerShip!;
    private static ShipMainEntity View => IHomeScene.Current!.playerShipEntity!;
    private static QVResearch? Paint => ResearchManager.GetHighestCompletedResearchOfType(ResearchDesignType.Paint);
    private static QVResearch? Stickers =>
        ResearchManager.GetHighestCompletedResearchOfType(ResearchDesignType.StickerCapacity);

    /// <summary>Why the player can't paint or skin the ship yet.</summary>
    public static string? PaintObstacle => Paint == null ? ResearchManager.Wanted(ResearchDesignType.Paint) : null;

    /// <summary>Why the player can't put on stickers yet.</summary>
    public static string? StickerObstacle =>
        Stickers == null ? ResearchManager.Wanted(ResearchDesignType.StickerCapacity) : null;

    public override void ShowMenu()
    {
        base.ShowMenu();
        paintDisablePanel.Active = Paint == null;
        paintDisableText.Text = ResearchManager.Wanted(ResearchDesignType.Paint);
        stickerDisablePanel.Active = Stickers == null;
        stickerDisableText.Text = ResearchManager.Wanted(ResearchDesignType.StickerCapacity);
        ShowButtons();
        ShowColors();
        ShowSkins();
        ShowStickers();
        View.ToggleShipUpgradeTimer(show: false);
        View.CloseHull(closed: true, FadeTime);
        ShowHandles(on: true, FadeTime);
        if (MainSceneUIManager.Instance.OrNull() is not { } hud) return;
        hud.HideInventoryCompletely(hide: true);
        hud.SetNonMenuPanelUIState(show: false);
        CenterAbovePanel();
    }

    /// <summary>Shows the rooms behind the paint, or hides them.</summary>
    public void ToggleShipExterior()
    {
        if (isSwitching) return;
        SoundManager.Instance.PlaySound("Click.ogg");
        ShowInterior(!showsInterior, FadeTime);
    }

    /// <summary>
    /// The panel stays while it switches, even on Escape. If the rooms are on show, the hull comes back before it
    /// closes.
    /// </summary>
    public override void CloseMenu()
    {
        if (isSwitching) return;
        if (showsInterior) ShowInterior(on: false, seconds: 0, base.CloseMenu);
        else base.CloseMenu();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        isAlive = true;
    }

    /// <summary>Takes off what wasn't saved, whatever closes the panel.</summary>
    protected override void OnDestroyed()
    {
        isAlive = false;
        middle.OrNull()?.Destroy();
        if (IHomeScene.Current?.playerShipEntity.OrNull() == null) return;
        CancelColorChanges();
        View.ToggleShipUpgradeTimer(Record.UpgradeShipDesignId != 0);
        if (MainSceneUIManager.Instance.OrNull() is not { } hud) return;
        hud.HideInventoryCompletely(hide: false);
        hud.SetNonMenuPanelUIState(show: true);
        MainSceneController.Instance!.EnvelopCanvasOverShip(FarView, TimeBack);
    }

    private void ShowInterior(bool on, double seconds, Action? then = null)
    {
        isSwitching = true;
        ShowButtons();
        Motion.After(this, SwitchTime, () =>
        {
            isSwitching = false;
            ShowButtons();
            then?.Invoke();
        });
        showsInterior = on;
        View.CloseHull(!on, seconds);
        ShowHandles(!on, seconds);
        exteriorSwitchText.Text = (on ? "Exterior" : "Interior").Translate();
    }

    private void ShowHandles(bool on, double seconds)
    {
        stickerControls.CatchesPointer = on;
        stickerControls.FadeTo(on ? 1 : 0, seconds);
    }

    private void ShowButtons()
    {
        saveButton.Interactable = !isSwitching && (Paint != null || Stickers != null);
        closeButton!.Get<Button>()!.Interactable = !isSwitching;
        exteriorButton.Interactable = !isSwitching;
    }

    /// <summary>The ship moves up by half of what the panel covers.</summary>
    private void CenterAbovePanel()
    {
        var home = MainSceneController.Instance!;
        home.EnvelopCanvasOverShip(FarView, time: 0);
        var covered = frame.Height * Canvas.RootOf(Object)!.ScaleFactor;
        var lower = home.view.ToWorld(new(0, covered)).Y - home.view.ToWorld(default).Y;
        middle = new SceneObject("PaintView", View.Object) { LocalPosition = new(0, -lower / 2, 0) };
        home.SetFocusTarget(middle, animate: true, TimeToCenter, delay: 0, Ease.QuadOut, refocusOnShip: false,
            final: true);
    }
}
