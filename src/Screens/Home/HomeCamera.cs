using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Pans and zooms over the ship. The point under the hand stays under it, and the view comes to rest on whole pixels for a
/// sprite's pixel. Who drags something sets <see cref="HomeScene.mouseDragging"/>, and the view stands still.
/// </summary>
public sealed partial class HomeCamera : HomePart
{
    public Camera focusCamera = null!;
    public Camera uiCamera = null!;

    /// <summary>The pointer's place in the world.</summary>
    public SceneObject mouseTracker = null!;

    /// <summary>What the display keeps for itself at the window's edges.</summary>
    public Edges margins { get; set; } = new(90, 34, 70, 38);

    private static readonly float[] Steps = [0.5f, 1, 2, 3, 4, 5, 6, 8, 10, 12];

    /// <summary>Window pixels for a unit: now, when it comes to rest, and when all rooms just fit.</summary>
    private float pixels = 2, wanted = 2, near = 2;

    /// <summary>The ship's middle and half its size.</summary>
    private Vector2 middle, reach;
    private Vector2 eye, seenWindow;

    /// <summary>Drops the running gesture; the next press begins anew.</summary>
    public bool ignorePanning { get; set; }

    /// <summary>1 when all rooms just fit; the larger, the farther away.</summary>
    public float currentScale => near / pixels;
    public float zoomMax => near / Farthest;

    /// <summary>From here on the hull is closed.</summary>
    public float zoomExteriorDisplayThresholdMax => 1.2f;

    private float Farthest => near > 1 ? 1 : 0.5f;
    private float Nearest => Math.Max(near * 2, 4);

    /// <summary>The view of a ship at rest. Rooms keep clear of the display at the window's edges.</summary>
    public void LookAt(ShipEntity ship)
    {
        var cells = ship.gridMap.grid.Cast<Grid>().Where(static cell => cell.IsActive).ToList();
        if (cells.Count == 0) return;
        var (left, right) = (cells.Min(static c => c.column), cells.Max(static c => c.column) + 1);
        var (top, bottom) = (cells.Min(static c => c.row), cells.Max(static c => c.row) + 1);
        const float Cell = (float)Grid.GRID_WIDTH;
        reach = new Vector2(right - left, bottom - top) * Cell / 2;
        var corner = new Vector2(-ship.Object.Width / 2, ship.Object.Height / 2);
        var place = ship.Object.Position;
        middle = new Vector2(place.X, place.Y) + corner + new Vector2(left + right, -top - bottom) * Cell / 2;
        Fit();
        (pixels, wanted) = (near, near);
        eye = Resting;
        Apply();
    }

    /// <summary>Centres the ship, near or far: the hull is closed or open afterwards as the scale asks.</summary>
    public void EnvelopCanvasOverShip(float scaleMod, float time)
    {
        var isFar = scaleMod >= zoomExteriorDisplayThresholdMax;
        var steps = Steps.Where(step => step >= Farthest && step <= Nearest && near / step >= zoomExteriorDisplayThresholdMax == isFar).ToList();
        wanted = steps.Count == 0 ? near : steps.MinBy(step => Math.Abs(near / step - scaleMod));
        var (fromEye, fromScale, toScale) = (eye, currentScale, near / wanted);
        Travel(time, 0, Ease.Linear, part =>
        {
            pixels = part >= 1 ? wanted : near / (fromScale + (toScale - fromScale) * part);
            eye = Vector2.Lerp(fromEye, Resting, part);
        });
    }

    /// <summary>Moves to an object; its depth stays.</summary>
    public void SetFocusTarget(SceneObject target, bool animate, float animTime, float delay, Ease easeType, bool refocusOnShip, bool final)
    {
        if (!target.IsAlive()) return;
        var from = eye;
        Travel(animate ? animTime : 0, delay, easeType, part =>
        {
            if (target.IsAlive()) eye = Vector2.Lerp(from, MiddleOf(target), part);
        });
    }

    public void PanCameraToTarget(SceneObject target) => SetFocusTarget(target, true, 0.5f, 0, Ease.QuadInOut, false, true);

    /// <summary>The point of the ship's plane under a window pixel.</summary>
    public Vector2 ToWorld(Vector2 pixel) => (pixel - Screen.Current.Size / 2) / pixels + eye;

    protected override void OnFrame()
    {
        if (Screen.Current.Size != seenWindow) Resize();
        if (HomeScene.currentMainSceneState == MainSceneState.GalaxyMap) return;
        if (MayMove) Steer();
        else holds = null;
        Apply();
    }

    private void Resize()
    {
        var atRest = wanted == near && pixels == wanted;
        Fit();
        if (atRest) (pixels, wanted, eye) = (near, near, Resting);
    }

    /// <summary>Between the counters on the left, the buttons on the right, the bars above and the tabs below.</summary>
    private void Fit()
    {
        seenWindow = Screen.Current.Size;
        var free = Free(out _);
        near = Steps.LastOrDefault(step => step >= 1 && reach.X * 2 * step <= free.X && reach.Y * 2 * step <= free.Y, 1);
        if (reach == default) near = 2;
    }

    private Vector2 Free(out Vector2 shift)
    {
        var unit = Canvas.ScaleFor(Screen.Current.Size);
        shift = new Vector2(margins.Left - margins.Right, margins.Bottom - margins.Top) * unit / 2;
        return Screen.Current.Size - new Vector2(margins.Horizontal, margins.Vertical) * unit;
    }

    /// <summary>Where the view stands when the ship lies in the middle of the free space.</summary>
    private Vector2 Resting
    {
        get
        {
            Free(out var shift);
            return middle - shift / pixels;
        }
    }

    private static Vector2 MiddleOf(SceneObject target)
    {
        var point = target.ToWorldPoint(new Vector3(target.Rect.Center, 0));
        return new Vector2(point.X, point.Y);
    }

    private void Travel(float time, float delay, Ease ease, Action<float> step)
    {
        Tweens.Current.StopOf(this, "travel");
        holds = null;
        ignorePanning = true;
        if (time > 0 || delay > 0)
        {
            isTravelling = true;
            Tweens.Current.Lead(this, "travel", static () => 0f, step, 1f, time, delay).With(ease).Then(() => isTravelling = false);
            return;
        }
        step(1);
        Apply();
    }

    private void Apply()
    {
        var depth = Screen.Current.Height / 2f / MathF.Tan(focusCamera.FieldOfView * MathF.PI / 360) / pixels;
        // Whole pixels: nothing shimmers while the view moves.
        var half = Screen.Current.Size / 2;
        var at = pixels == wanted ? (Round(eye * pixels - half) + half) / pixels : eye;
        focusCamera.Object.Position = new Vector3(at, -depth);
        uiCamera.Object.Position = new Vector3(half, -10);
        mouseTracker.Position = new Vector3(ToWorld(Input.Current.Pointer), 0);
    }

    private static Vector2 Round(Vector2 v) => new(MathF.Round(v.X), MathF.Round(v.Y));
}
