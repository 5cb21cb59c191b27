using System.Numerics;

namespace Quorvane.Engine;

public enum ScrollEnds { Clamped, Elastic, Unrestricted }

/// <summary>
/// Moves content that is larger than the area itself. Positions run from 0 to 1; vertically 1 is the top. If all of the
/// content fits, they are 0.
/// </summary>
public class ScrollArea : Component, IPointerTarget, IHasContent
{
    /// <summary>A notch in an area only a line or two high.</summary>
    private const float MinStep = 24;

    /// <summary>The share of the speed that is left after a second under a resting finger.</summary>
    private const float RestingGlide = 0.01f;

    /// <summary>The share of the way back from beyond an end that is left after a second.</summary>
    private const float ElasticDecay = 0.00001f;

    /// <summary>The speed, in units a second, below which the content stops.</summary>
    private const float MinSpeed = 2;

    private Vector2 velocity;
    private Vector2? lastScrolled;
    private bool dragging;

    /// <summary>The object that is moved. It fits its own content as long as its size isn't set.</summary>
    [TemplateName("content")]
    public SceneObject ContentObject { get; set; } = null!;

    SceneObject IHasContent.Content => ContentObject;

    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;
    public ScrollEnds Ends { get; set; } = ScrollEnds.Elastic;

    /// <summary>Units per notch of the wheel; if not set, a quarter of what is visible.</summary>
    public float? WheelStep { get; set; }

    /// <summary>How many times as far the wheel moves it.</summary>
    public float WheelSpeed { get; set; } = 1;

    /// <summary>The share of the speed that is left after a second; 0 stops at once.</summary>
    public float Glide { get; set; } = 0.135f;

    /// <summary>Raised when the position changes, even if only because the content grew.</summary>
    [TemplateName("scroll")]
    public Signal<Vector2> Scrolled { get; } = new();

    [NotCopied]
    public Vector2 Velocity { get => velocity; set => velocity = value; }
    public bool IsDragging => dragging;

    /// <summary>How far the content can move.</summary>
    public Vector2 Range => Vector2.Max(Vector2.Zero, ContentObject.Size - Object.Size);

    /// <summary>Units that the content has moved away from its start in the upper left.</summary>
    [NotCopied]
    public Vector2 Offset
    {
        get
        {
            var place = ContentObject.AnchoredPosition;
            return new Vector2(-place.X, place.Y);
        }
        set => ContentObject.AnchoredPosition = new Vector2(Horizontal ? -value.X : 0, Vertical ? value.Y : 0);
    }

    [NotCopied]
    public float VerticalPosition
    {
        get => Range.Y <= 0 ? 0 : Snap(1 - Offset.Y / Range.Y);
        set => Offset = Offset with { Y = (1 - value) * Range.Y };
    }

    [NotCopied]
    public float HorizontalPosition
    {
        get => Range.X <= 0 ? 0 : Snap(Offset.X / Range.X);
        set => Offset = Offset with { X = value * Range.X };
    }

    public void StopMovement() => velocity = default;

    public virtual bool Takes(PointerKind kind) =>
        kind is PointerKind.BeginDrag or PointerKind.Drag or PointerKind.EndDrag or PointerKind.Scroll;

    public virtual void Handle(PointerKind kind, PointerEvent pointer)
    {
        switch (kind)
        {
            case PointerKind.BeginDrag:
                dragging = true;
                break;
            case PointerKind.Drag:
                Drag(ToUnits(pointer));
                break;
            case PointerKind.EndDrag:
                dragging = false;
                break;
            case PointerKind.Scroll:
                StopMovement();
                var step = pointer.Scroll * WheelSpeed * (WheelStep
                    ?? Math.Max(MinStep, (Vertical ? Object.Height : Object.Width) / 4));
                MoveTo(Vertical ? Offset - new Vector2(0, step) : Offset - new Vector2(step, 0), elastic: false);
                break;
        }
    }

    protected override void OnCreated()
    {
        // Offsets count from the upper left corner.
        ContentObject.Pivot = new Vector2(0, 1);
        ContentObject.SetAnchors(new Vector2(0, 1), new Vector2(Horizontal ? 0 : 1, 1));
        if (!Horizontal) ContentObject.AnchoredPosition = default;
    }

    protected override void OnLateFrame()
    {
        var delta = (float)Clock.Current.RealDelta;
        // A long frame doesn't throw the content far.
        if (!dragging && delta > 0) ContinueMovement(Math.Min(delta, 0.1f));
        // A finger that rests before it lets go throws nothing.
        else if (dragging) velocity *= MathF.Pow(RestingGlide, delta);
        var now = new Vector2(HorizontalPosition, VerticalPosition);
        if (now == lastScrolled) return;
        lastScrolled = now;
        Scrolled.Raise(now);
    }

    private void Drag(Vector2 moved)
    {
        var wanted = Offset + moved;
        var kept = Vector2.Clamp(wanted, Vector2.Zero, Range);
        // Beyond its ends the content resists: each move halves the distance that it has gone too far.
        if (Ends == ScrollEnds.Elastic) wanted = kept + (wanted - kept) * 0.5f;
        var delta = (float)Clock.Current.RealDelta;
        if (delta > 0) velocity = Vector2.Lerp(velocity, moved / delta, 0.5f);
        MoveTo(wanted, elastic: true);
    }

    private void MoveTo(Vector2 wanted, bool elastic) =>
        Offset = Ends == ScrollEnds.Unrestricted || elastic && Ends == ScrollEnds.Elastic
            ? wanted
            : Vector2.Clamp(wanted, Vector2.Zero, Range);

    private void ContinueMovement(float delta)
    {
        var offset = Offset;
        var kept = Ends == ScrollEnds.Unrestricted ? offset : Vector2.Clamp(offset, Vector2.Zero, Range);
        if (velocity == default && offset == kept) return;
        velocity *= MathF.Pow(Glide, delta);
        if (velocity.Length() < MinSpeed) velocity = default;
        if (offset != kept)
        {
            // Content that was dragged beyond an end slides back.
            velocity = default;
            var back = Vector2.Lerp(offset, kept, Ends == ScrollEnds.Clamped ? 1 : 1 - MathF.Pow(ElasticDecay, delta));
            Offset = (back - kept).Length() < 0.5f ? kept : back;
            return;
        }
        MoveTo(offset + velocity * delta, elastic: true);
    }

    private Vector2 ToUnits(PointerEvent pointer)
    {
        var moved = Canvas.PointOn(Object, pointer.Position)
            - Canvas.PointOn(Object, pointer.Position - pointer.Delta);
        return new Vector2(Horizontal ? -moved.X : 0, Vertical ? moved.Y : 0);
    }

    /// <summary>A position a hair from an end counts as that end, since callers test for it.</summary>
    private static float Snap(float position)
    {
        if (position < 0.0005f) return 0;
        return position > 0.9995f ? 1 : position;
    }
}
