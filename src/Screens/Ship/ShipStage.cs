/*
 * Moves and scales one ship picture within the stage. OnCreated binds the pointer events of the
 * surface: one finger drags the picture from where the drag began, two or more zoom it, and so
 * does the wheel. Zoom and drag both end in Place, which keeps the picture within reach. Show
 * changes the hull at once, while AnimateSwapShip does it between two tweens kept in slide, so
 * that a newer call can stop them.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A ship to look at closely: it can be dragged and zoomed, and slides out when another one comes.</summary>
public sealed class ShipStage : Component
{
    /// <summary>Seconds that one ship takes to leave, and the next one to arrive.</summary>
    private const double SlideTime = 0.3;

    /// <summary>
    /// The last screen position of each pressed pointer. Cleared when the stage is disabled, so
    /// that a finger whose release was missed doesn't later turn a drag into a zoom.
    /// </summary>
    private readonly Dictionary<int, Vector2> fingers = [];
    private Vector2 dragStart, pictureStart;
    private Tween? slide;

    public ShipPicture picture = null!;
    public PointerEvents surface = null!;
    public SpaceView space = null!;

    public float zoomMin { get; set; } = 0.5f;
    public float zoomMax { get; set; } = 3;

    /// <summary>What one notch of the wheel adds.</summary>
    public float scrollSensitivity { get; set; } = 0.25f;

    /// <summary>How far the ship may be dragged at its own size, as a share of the stage.</summary>
    public Vector2 maxDrag { get; set; } = new(0.8f, 0.8f);

    private SceneObject Moved => picture.Object;

    private float Zoom
    {
        get => Moved.LocalScale.X;
        set
        {
            var zoom = Math.Clamp(value, zoomMin, zoomMax);
            Moved.LocalScale = new(zoom, zoom, 1);
            // The reach shrinks with the zoom, so a ship dragged far out at a high zoom has to be
            // pulled back in.
            Place(Moved.LocalPosition.AsVector2());
        }
    }

    public void Show(ShipDesign hull, bool interior)
    {
        // A slide left running would go on moving the picture and then put its own hull in place
        // of this one.
        slide?.Stop();
        Moved.LocalPosition = default;
        picture.Show(hull, interior);
    }

    /// <summary>Left for the next one, right for the one before.</summary>
    public void AnimateSwapShip(ShipDesign hull, bool interior, bool toLeft)
    {
        slide?.Stop();
        // The way out grows with the zoom, as a larger ship needs longer to clear the edge. On a
        // stage 800 wide at zoom 0.5 it is 800 * (0.5 + 0.5) = 800; the next ship starts equally
        // far off on the other side.
        var away = new Vector3((toLeft ? -1 : 1) * Object.Size.X * (0.5f + Zoom), 0, 0);
        Moved.LocalPosition = default;
        slide = Moved.MoveLocalTo(away, SlideTime).With(Ease.QuintIn).Then(() =>
        {
            picture.Show(hull, interior);
            Moved.LocalPosition = -away;
            slide = Moved.MoveLocalTo(default, SlideTime).With(Ease.QuintOut);
        });
    }

    protected override void OnCreated()
    {
        Zoom = zoomMin;
        space.Show(SceneViewManager.Instance.Choose(BackgroundType.Main));
        On(PointerKind.Down, Press);
        On(PointerKind.Up, finger => fingers.Remove(finger.Pointer));
        On(PointerKind.BeginDrag, OnBeginDrag);
        On(PointerKind.Drag, OnDrag);
        On(PointerKind.EndDrag, finger =>
        {
            fingers.Remove(finger.Pointer);
            HomeScene.mouseDragging = false;
        });
        On(PointerKind.Scroll, wheel => Zoom += wheel.Scroll * scrollSensitivity);

        void On(PointerKind kind, Action<PointerEvent> action) => surface.On(kind).Add(this, action);
    }

    protected override void OnDisabled() => fingers.Clear();

    private void Press(PointerEvent finger) => fingers[finger.Pointer] = finger.Position;

    private void OnBeginDrag(PointerEvent finger)
    {
        HomeScene.mouseDragging = true;
        dragStart = At(finger);
        pictureStart = Moved.LocalPosition.AsVector2();
    }

    private void OnDrag(PointerEvent finger)
    {
        if (fingers.Count > 1)
        {
            var before = Spread();
            fingers[finger.Pointer] = finger.Position;
            // Scales by the change in distance: fingers going from 100 to 120 apart turn zoom 1
            // into 1.2. The lower bound of 1 prevents a division by zero when they start at the
            // same point.
            Zoom *= Spread() / Math.Max(before, 1);
            // Starts the drag afresh at each zoom step, so the ship doesn't jump when one finger
            // lifts and the other drags on.
            dragStart = At(finger);
            pictureStart = Moved.LocalPosition.AsVector2();
            return;
        }
        fingers[finger.Pointer] = finger.Position;
        Place(pictureStart + At(finger) - dragStart);
    }

    private float Spread() => Vector2.Distance(fingers.Values.First(), fingers.Values.Last());

    private Vector2 At(PointerEvent finger) => Canvas.RootOf(Object)!.FromScreen(finger.Position);

    private void Place(Vector2 place)
    {
        // The reach to each side: a width of 800 at share 0.8 and zoom 0.5 allows 320. The slides
        // set the position directly, as they must go beyond it.
        var reach = Object.Size * maxDrag * Zoom;
        Moved.LocalPosition = new(Vector2.Clamp(place, -reach, reach), 0);
    }
}
