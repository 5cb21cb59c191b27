using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Looks at the map. Close up, its pictures are as large as in panels; from afar they are smaller, though stars
/// and names shrink less.
/// </summary>
public sealed class MapCamera : SpaceCamera
{
    /// <summary>The <see cref="Angle"/> at a <see cref="Distance"/> of 1, and the greatest that it gets.</summary>
    private const float NearAngle = 35, FarAngle = 40;

    /// <summary>The sky is far away.</summary>
    private const float SkyPart = 0.05f;

    public Image sky = null!;

    /// <summary>Where the stars are.</summary>
    private (Vector2 Min, Vector2 Max) bounds;
    private Vector2? seen;
    private bool wasTraveling;

    /// <summary>The player has moved it.</summary>
    [NotCopied] public Signal Panned { get; } = new();

    /// <summary>How many times smaller everything is than close up.</summary>
    public float Distance => Near / pixels;

    /// <summary>The zoom as an angle of view in degrees: the greater, the more of the map is seen.</summary>
    public float Angle => Math.Min(FarAngle, NearAngle + (FarAngle - NearAngle) * (Distance - 1));

    public Vector2 Eye => eye;

    /// <summary>The view moves by itself, not by the player's hand.</summary>
    public bool IsMoving => isTraveling;

    /// <summary>Near enough to tap each neighbour of a star, far enough to see them.</summary>
    private static float InitialScale => Math.Max(1, MathF.Floor(Near / 2));

    /// <summary>One notch farther away, all stars are seen at once.</summary>
    protected override float Farthest => Steps.Last(static step => step < InitialScale);
    protected override float Nearest => Near * 2;
    protected override bool MayMove => !TutorialManager.ScreenLock && MenuPanelController.IsCameraPlayerInputAllowed;

    /// <summary>Window pixels for a unit where the map is as large as panels.</summary>
    private static float Near => MathF.Max(1, MathF.Round(Canvas.ScaleFor(Screen.Current.Size)));

    public void Frame(Vector2 min, Vector2 max) => bounds = (min, max);

    public void LookAt(Vector2 place)
    {
        eye = place;
        Apply();
    }

    public void PanTo(Vector2 place, float time)
    {
        // From a place beyond the border the next drag would jump back.
        var (from, to) = (eye, Inside(place));
        Travel(time, delay: 0, Ease.QuadOut, part => eye = Vector2.Lerp(from, to, part));
    }

    protected override void OnCreated() => sky.SetImageSprite(SpriteDesign.ByKey("galaxy.sky"));

    protected override Vector2 Inside(Vector2 wish) => Vector2.Clamp(wish, bounds.Min, bounds.Max);

    /// <summary>
    /// Goes back to the initial scale: any closer, and no neighbour of a star could be tapped in a small window.
    /// </summary>
    protected override void Resize()
    {
        pixels = InitialScale;
        wanted = InitialScale;
        var window = Screen.Current.Size / Canvas.ScaleFor(Screen.Current.Size);
        var (width, height) = (sky.Object.Width, sky.Object.Height);
        var spare = Vector2.Max(bounds.Max, -bounds.Min) * SkyPart * 2;
        var scale = MathF.Ceiling(Math.Max(1, Math.Max((window.X + spare.X) / width, (window.Y + spare.Y) / height)));
        sky.Object.LocalScale = new Vector3(scale, scale, 1);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        // A journey of the view ends before this frame, but its last step still isn't the player's.
        var byItself = isTraveling || wasTraveling;
        wasTraveling = isTraveling;
        if (eye == seen) return;
        seen = eye;
        var shift = -eye * SkyPart;
        sky.Object.LocalPosition = new Vector3(MathF.Round(shift.X), MathF.Round(shift.Y), 0);
        if (!byItself) Panned.Raise();
    }
}
