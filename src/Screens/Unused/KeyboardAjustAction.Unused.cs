using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Moves its element out of the way while the keyboard on the screen is up.</summary>
public sealed class KeyboardAjustAction : Component
{
    private Vector2? _originalPos;

    /// <summary>Distances to the edges; 0 leaves an edge as it is.</summary>
    public float Top { get; set; }
    public float Left { get; set; }
    public float Right { get; set; }
    public float Bottom { get; set; }

    /// <summary>Where it goes instead, if <see cref="usingPosition"/> is on.</summary>
    public Vector2 Position { get; set; }
    public bool usingPosition { get; set; }

    public void Action()
    {
        if (usingPosition)
        {
            Object.AnchoredPosition = Position;
            return;
        }
        if (Top != 0) Object.Top(Top);
        if (Left != 0) Object.Left(Left);
        if (Right != 0) Object.Right(Right);
        if (Bottom != 0) Object.Bottom(Bottom);
    }

    public void Reset() => Object.AnchoredPosition = _originalPos ?? Object.AnchoredPosition;

    protected override void OnEnabled() => _originalPos ??= Object.AnchoredPosition;
}
