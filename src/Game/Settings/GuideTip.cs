using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A hint where the scene has room for it, or below an open panel. It leaves by itself, with the panel that it is
/// about, or when it is tapped, and holds up nothing.</summary>
public sealed partial class GuideTip : Component
{
    private const double ShownFor = 9, FadeTime = 0.3;

    /// <summary>Distances from the window's edge, and widths. In battle there are rooms to aim at below; on the map the middle belongs to the stars.</summary>
    private const float FromTop = 88, FromTopInBattle = 55, FromBottomOnMap = 28, Wide = 284, WideOnMap = 312, BelowPanels = 560;

    public Label text = null!;
    public OpacityGroup group = null!;
    private bool? isBelow;
    private MenuPanel[] subject = [];

    [PerSession] private static partial GuideTip? current { get; set; }

    public static bool IsShown => current.IsAlive();

    /// <summary>False where no scene could show it.</summary>
    public static bool Show(string hint)
    {
        if (GameController.CurrentSceneController?.GetUICanvas() is not { } canvas) return false;
        current = Templates.Current.Get("GuideTip").Make<GuideTip>(canvas);
        current.text.Text = hint;
        return true;
    }

    /// <summary>Its subject is gone from the screen.</summary>
    public static void Dismiss()
    {
        if (IsShown) current!.Leave();
    }

    protected override void OnCreated()
    {
        if (MenuPanelController.GetVisibleMenuPanel() is { } panel) subject = [panel];
        Motion.After(this, ShownFor, Leave);
    }

    /// <summary>Panels leave two lines of small print free; without one there are buttons.</summary>
    protected override void OnFrame()
    {
        if (group.CatchesPointer && subject.Any(static panel => !panel.IsAlive())) Leave();
        var below = MenuPanelController.IsMenuPanelOpen;
        if (isBelow == below) return;
        isBelow = below;
        var (isAtBottom, distance, width) = below ? (true, 1, BelowPanels) : GameController.CurrentScene switch
        {
            GameSceneName.BattleScene => (false, -FromTopInBattle, Wide),
            _ when GameController.CurrentSceneController is IGalaxyScene => (true, FromBottomOnMap, WideOnMap),
            _ => (false, -FromTop, Wide),
        };
        var edge = new Vector2(0.5f, isAtBottom ? 0 : 1);
        Object.SetAnchors(edge, edge);
        (Object.Pivot, Object.AnchoredPosition, Object.Width) = (edge, new Vector2(0, distance), width);
        Object.Get<Row>()!.Padding = below ? new Edges(8, 2, 8, 2) : new Edges(8, 4, 8, 4);
        group.Alpha = 0;
        group.FadeTo(1, FadeTime);
    }

    private void SkipAll()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        AlertController.ShowOptionPanel("Skip All Tips".Translate(), "Are you sure?".Translate(), yes =>
        {
            if (!yes) return;
            TutorialManager.SkipTips();
            if (this.IsAlive()) Leave();
        });
    }

    private void Leave()
    {
        group.CatchesPointer = false;
        group.FadeTo(0, FadeTime).Then(Object.Destroy);
    }
}
