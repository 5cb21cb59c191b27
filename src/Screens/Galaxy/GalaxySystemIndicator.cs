using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>Something that hangs at a star of the map, or flies between stars.</summary>
public abstract class GalaxySystemIndicator : Component
{
    /// <summary>Seconds; a longer press isn't a tap.</summary>
    private const double MaxTapTime = 0.5;

    private static readonly Color Held = new(0.5f, 0.5f, 0.5f);

    public Image picture = null!;

    [NotCopied] public Action? buttonClickedAction { get; set; }

    /// <summary>Of the signs at a star, the one with the lowest hangs first.</summary>
    [NotCopied] public int displayPriority { get; set; } = 99;
    public bool isAttachedToNode { get; internal set; }

    /// <summary>The sign's place on the map.</summary>
    public Vector2 Place
    {
        get => new(Object.LocalPosition.X, Object.LocalPosition.Y);
        set => Object.LocalPosition = new Vector3(value, 0);
    }

    /// <summary>
    /// Runs an action for a tap, but neither for a drag nor for a long press, nor for the second half of a double
    /// click, which would close what the first has opened.
    /// </summary>
    internal static void OnTap(SceneObject thing, Component owner, Image seen, Action tapped)
    {
        var since = 0.0;
        GameTask? darkens = null;
        var events = thing.GetOrAdd<PointerEvents>();
        events.On(PointerKind.Down).Add(owner, press =>
        {
            since = Clock.Current.RealNow;
            if (darkens == null || darkens.HasEnded) darkens = owner.Run(Darken(seen, press));
        });
        events.On(PointerKind.Click).Add(owner, press =>
        {
            if (Clock.Current.RealNow - since <= MaxTapTime && !press.IsDouble) tapped();
        });
    }

    /// <summary>Darkens the picture while it is pressed, or until the closer look takes its place.</summary>
    private static IEnumerator<Wait> Darken(Image seen, PointerEvent press)
    {
        var rest = seen.Color;
        seen.Color = rest * Held;
        try
        {
            yield return Wait.Until(() => !PointerRouter.Current.Held.Contains(press));
        }
        finally
        {
            seen.Color = rest;
        }
    }

    protected override void OnCreated() => OnTap(Object, this, picture, () => buttonClickedAction?.Invoke());
}
