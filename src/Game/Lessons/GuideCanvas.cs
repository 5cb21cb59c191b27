using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The arrow of a guide, over everything but alerts.</summary>
public sealed class GuideCanvas : Component
{
    private const float Gap = 5, Hop = 4, GapBelow = 2, HeightAbove = 21;

    private const string Down = "hud.guide", Up = "hud.guide.up";

    public Image arrow = null!;

    /// <summary>What it points at.</summary>
    [NotCopied] public SceneObject? Target { get; private set; }

    public void SetArrowTarget(SceneObject thing) => Target = thing;

    /// <param name="force">Shows the arrow in a lesson, too, although a lesson has a hand of its own: between two
    /// lessons only the arrow says where to go.</param>
    public void ToggleArrow(bool isShown, bool force = false)
    {
        if (isShown && !force && TutorialManager.ScreenLock
                && TutorialManager.currentStep is < TutorialStep.EndPhase and not TutorialStep.MidBreak)
            return;
        arrow.Object.Active = isShown;
        if (isShown) Place();
    }

    protected override void OnLateFrame()
    {
        if (arrow.Object.Active) Place();
    }

    /// <summary>
    /// Puts the arrow just above the target's middle, so that it can't seem to mean the neighbour, or below the target
    /// where the window ends.
    /// </summary>
    private void Place()
    {
        if (Target.OrNull() is not { ActiveInScene: true } thing)
        {
            arrow.Object.Active = false;
            return;
        }
        // A tip hides the arrow only for a moment.
        arrow.Enabled = !TutorialTips.showingTip;
        var middle = OnScreen(thing);
        var scale = Get<Canvas>()!.ScaleFactor;
        var isBelow = middle.Y + (HeightAbove * 1.5f + Gap) * scale > Screen.Current.Height;
        var picture = isBelow ? Up : Down;
        if (arrow.Sprite?.Name != picture)
        {
            arrow.Sprite = Sprites.Current.Find(picture);
            arrow.Object.SetNaturalSize();
        }
        var hop = Hop * MathF.Abs(MathF.Sin((float)Clock.Current.Now * 4));
        var height = arrow.Object.Height;
        var y = isBelow
            ? OnScreen(thing, new Vector2(thing.Rect.Center.X, thing.Rect.Y)).Y - (GapBelow + height / 2 + hop) * scale
            : middle.Y + (height + Gap + hop) * scale;
        arrow.Object.Position = new Vector3(MathF.Round(middle.X), MathF.Round(y), 0);
    }

    /// <summary>Panels are in the window, rooms and crew in the world in front of the camera.</summary>
    private static Vector2 OnScreen(SceneObject thing) => OnScreen(thing, thing.Rect.Center);

    /// <summary>Where one of the thing's own points is on the screen.</summary>
    internal static Vector2 OnScreen(SceneObject thing, Vector2 place)
    {
        var point = thing.ToWorldPoint(new Vector3(place, 0));
        // A ship that is coming out of its jump isn't drawn where it is.
        if (thing.GetAbove<ShipEntity>().OrNull() is { } ship) point += new Vector3(ship.Object.DrawOffset.Place, 0);
        var camera = Canvas.RootOf(thing) is null or { Kind: CanvasKind.World }
            ? GameController.CurrentSceneController?.GetCamera(CameraType.Main)
            : null;
        return camera?.ToScreen(point) ?? new Vector2(point.X, point.Y);
    }
}
