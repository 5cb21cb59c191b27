using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A hint at the window's top, or below an open panel. It leaves by itself, or when it is tapped, and holds up nothing.</summary>
public sealed partial class GuideTip : Component
{
    private const double ShownFor = 9, FadeTime = 0.3;
    private const float BelowPanels = 560;

    public Label text = null!;
    public OpacityGroup group = null!;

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

    protected override void OnCreated()
    {
        group.Alpha = 0;
        group.FadeTo(1, FadeTime);
        Motion.After(this, ShownFor, Leave);
    }

    /// <summary>Panels leave two lines of small print free.</summary>
    protected override void OnStart()
    {
        if (!MenuPanelController.IsMenuPanelOpen) return;
        var edge = new Vector2(0.5f, 0);
        Object.SetAnchors(edge, edge);
        (Object.Pivot, Object.AnchoredPosition, Object.Width) = (edge, new Vector2(0, 1), BelowPanels);
        Object.Get<Row>()!.Padding = new Edges(8, 2, 8, 2);
    }

    private void Leave()
    {
        group.CatchesPointer = false;
        group.FadeTo(0, FadeTime).Then(Object.Destroy);
    }
}
