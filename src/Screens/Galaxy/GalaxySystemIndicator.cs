using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>Something that hangs at a star of the map, or flies between them.</summary>
public abstract class GalaxySystemIndicator : Component
{
    /// <summary>A longer press means something else.</summary>
    private const double LongestTap = 0.5;

    private static readonly Color Held = new(0.5f, 0.5f, 0.5f);

    public Image picture = null!;

    [NotCopied] public Action? buttonClickedAction { get; set; }

    /// <summary>The lowest hangs first.</summary>
    [NotCopied] public int displayPriority { get; set; } = 99;
    public bool isAttachedToNode { get; internal set; }

    /// <summary>Its place on the map.</summary>
    public Vector2 Place
    {
        get => new(Object.LocalPosition.X, Object.LocalPosition.Y);
        set => Object.LocalPosition = new Vector3(value, 0);
    }

    /// <summary>A tap, but neither a drag nor a long press.</summary>
    internal static void OnTap(SceneObject thing, Component owner, Image seen, Action tapped)
    {
        var (since, rest) = (0.0, Color.White);
        var events = thing.GetOrAdd<PointerEvents>();
        events.On(PointerKind.Down).Add(owner, _ => (since, rest, seen.Color) = (Clock.Current.RealNow, seen.Color, seen.Color * Held));
        events.On(PointerKind.Up).Add(owner, _ => seen.Color = rest);
        events.On(PointerKind.Click).Add(owner, _ =>
        {
            if (Clock.Current.RealNow - since <= LongestTap) tapped();
        });
    }

    protected override void OnCreated() => OnTap(Object, this, picture, () => buttonClickedAction?.Invoke());
}
