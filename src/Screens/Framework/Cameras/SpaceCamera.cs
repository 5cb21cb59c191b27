using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Pans and zooms over ships. The point under the hand stays under it, and the view comes to rest on whole pixels for a
/// sprite's pixel, or at one place between two such steps.
/// </summary>
public abstract partial class SpaceCamera : Component
{
    /// <summary>The scales at which a sprite's pixel takes whole window pixels, or half of one.</summary>
    protected static readonly float[] Steps = [0.5f, 1, 2, 3, 4, 5, 6, 7, 8, 10, 12];

    /// <summary>
    /// At multiples of it, between two steps, a ship's cell takes whole window pixels, too: so all rooms look alike.
    /// </summary>
    protected const float CellStep = 1 / (float)Grid.GRID_WIDTH;

    /// <summary>Window pixels for a unit: now, and when it comes to rest.</summary>
    protected float pixels = 2, wanted = 2;

    /// <summary>The point of the world in the window's middle, less <see cref="carried"/>.</summary>
    protected Vector2 eye;

    /// <summary>How far the view has moved along with what it shows, so that this stands still in the window.</summary>
    protected Vector2 carried;

    /// <summary>
    /// How much nearer things are drawn while the view is entered or left; 1 at all other times. Places in the world
    /// are worked out without it.
    /// </summary>
    private float flight = 1;

    private Vector2 seenWindow;

    /// <summary>How the rooms' names were set last.</summary>
    private (bool AreShown, float Scale)? names;

    public Camera focusCamera = null!;
    public Camera uiCamera = null!;

    /// <summary>The pointer's place in the world.</summary>
    public SceneObject mouseTracker = null!;

    /// <summary>Drops the current gesture; the next press starts a new one.</summary>
    public bool ignorePanning { get; set; }

    protected abstract float Farthest { get; }
    protected abstract float Nearest { get; }

    /// <summary>
    /// A further scale at which the view rests, between two steps, if the window's size asks for one.
    /// </summary>
    protected virtual float Between => Farthest;

    /// <summary>All scales at which the view comes to rest, the farthest first.</summary>
    protected virtual float[] RestScales => Steps.Contains(Between) ? Steps : [.. Steps.Append(Between).Order()];

    /// <summary>The player may move it now.</summary>
    protected abstract bool MayMove { get; }

    /// <summary>The nearest place at which the view may stand.</summary>
    protected abstract Vector2 Inside(Vector2 wish);

    /// <summary>Called in the first frame, and whenever the window's size changes.</summary>
    protected abstract void Resize();

    /// <summary>The point of the ships' plane under a window pixel.</summary>
    public Vector2 ToWorld(Vector2 pixel) => (pixel - Screen.Current.Size / 2) / pixels + eye + carried;

    /// <summary>Lets things come nearer or go away while the view is entered or left.</summary>
    /// <param name="away">
    /// How much nearer things are before the view is entered, or after it was left; less than 1 when they are farther
    /// away.
    /// </param>
    public void Fly(bool isIn, float away, float time) =>
        Tweens.Current.Animate(this, "flight", () => isIn ? away : 1, now => flight = now, isIn ? 1 : away, time)
            .With(Ease.QuadOut).Then(() => flight = 1);

    protected override void OnFrame()
    {
        if (Screen.Current.Size != seenWindow)
        {
            seenWindow = Screen.Current.Size;
            Resize();
            wanted = Math.Clamp(wanted, Farthest, Nearest);
        }
        if (MayMove) Steer();
        // A finger that is doing something else must not begin to pan in the middle of its way.
        else
        {
            holds = null;
            ignorePanning = true;
        }
        Apply();
    }

    protected void Travel(float time, float delay, Ease ease, Action<float> step)
    {
        Tweens.Current.StopFor(this, "travel");
        holds = null;
        ignorePanning = true;
        isTraveling = time > 0 || delay > 0;
        if (isTraveling)
        {
            Tweens.Current.Animate(this, "travel", static () => 0f, step, 1f, time, delay).With(ease)
                .Then(() => isTraveling = false);
            return;
        }
        step(1);
        Apply();
    }

    protected void Apply()
    {
        var depth =
            Screen.Current.Height / 2f / MathF.Tan(focusCamera.FieldOfView * MathF.PI / 360) / (pixels * flight);
        // The view moves by whole pixels, or everything would shimmer.
        var half = Screen.Current.Size / 2;
        var at = pixels == wanted ? (Round(eye * pixels - half) + half) / pixels : eye;
        focusCamera.Object.Position = new Vector3(at + carried, -depth);
        focusCamera.UnevenScale = pixels == wanted && pixels > Steps[0] && pixels % 1 != 0 ? pixels : 0;
        uiCamera.Object.Position = new Vector3(half, -10);
        mouseTracker.Position = new Vector3(ToWorld(Input.Current.Pointer), 0);
    }

    protected static Vector2 MiddleOf(SceneObject target)
    {
        var point = target.ToWorldPoint(new Vector3(target.Rect.Center, 0));
        return new Vector2(point.X, point.Y);
    }

    /// <summary>
    /// Rewrites the names of rooms when the scale has changed: at some scales letters take more of a room.
    /// </summary>
    /// <param name="isNew">These ships are new, so their names are written in any case.</param>
    protected void NameRooms(bool on, bool isNew, params ReadOnlySpan<ShipEntity> ships)
    {
        var wantedNames = (on, on ? focusCamera.UnevenScale : 0);
        if (names == wantedNames && !isNew) return;
        names = wantedNames;
        foreach (var ship in ships)
        {
            foreach (var frame in ship.frameLayer.GetAll<RoomFrame>()) frame.ShowName(on);
        }
    }

    private static Vector2 Round(Vector2 v) => new(MathF.Round(v.X), MathF.Round(v.Y));
}
