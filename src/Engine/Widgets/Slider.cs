namespace Quorvane.Engine;

/// <summary>A value between two ends, dragged by a handle.</summary>
public sealed class Slider : Pressable
{
    private float min;
    private float max = 1;
    private float value;
    private bool isWhole;

    /// <summary>How far from the knob's middle the pointer holds it, as a share of the way.</summary>
    private float grip;

    /// <summary>The part that is stretched from the start to the value.</summary>
    public SceneObject? Fill { get; set; }

    /// <summary>The handle, placed at the value.</summary>
    public SceneObject? Knob { get; set; }

    [TemplateName("change")]
    public Signal<float> Changed { get; } = new();

    public float Min
    {
        get => min;
        set
        {
            min = value;
            Refit();
        }
    }

    public float Max
    {
        get => max;
        set
        {
            max = value;
            Refit();
        }
    }

    public bool IsWhole
    {
        get => isWhole;
        set
        {
            isWhole = value;
            Refit();
        }
    }

    /// <summary>Kept between the ends; with the ends crossed it is <see cref="Min"/>.</summary>
    public float Value
    {
        get => value;
        set
        {
            var now = Fitted(value);
            if (now == this.value)
            {
                ShowValue();
                return;
            }
            // The value is set before the event: a handler that sets the same value again raises no second one.
            this.value = now;
            ShowValue();
            Changed.Raise(now);
        }
    }

    public float Share => max > min ? (value - min) / (max - min) : 0;

    public void SetSilently(float newValue)
    {
        value = Fitted(newValue);
        ShowValue();
    }

    public override bool FollowsAtOnce => true;

    public override bool Takes(PointerKind kind) =>
        base.Takes(kind) || kind is PointerKind.BeginDrag or PointerKind.Drag or PointerKind.EndDrag;

    public override void Handle(PointerKind kind, PointerEvent pointer)
    {
        base.Handle(kind, pointer);
        if (kind is not (PointerKind.Down or PointerKind.Drag) || !IsUsable) return;
        // The slider may be turned or mirrored, so the press is measured along the track of its handle.
        var way = Knob.OrNull()?.Parent ?? Object;
        var rect = way.Rect;
        var local = Canvas.PointOn(way, pointer.Position);
        if (rect.Width <= 0) return;
        var at = (local.X - rect.X) / rect.Width;
        if (kind == PointerKind.Down)
        {
            // A press on the handle only takes hold of it. A press beside it moves it there.
            var isHeld = Knob.IsAlive() && Math.Abs(at - Share) * rect.Width <= Knob.Width / 2;
            grip = isHeld ? at - Share : 0;
            if (isHeld) return;
        }
        Value = min + (max - min) * Math.Clamp(at - grip, 0, 1);
    }

    protected override void OnCreated() => ShowValue();

    /// <summary>Brings the value in line with its ends and steps, which have changed.</summary>
    private void Refit() => Value = value;

    private float Fitted(float wanted)
    {
        if (float.IsNaN(wanted)) wanted = min;
        if (isWhole) wanted = MathF.Round(wanted);
        return max < min ? min : Math.Clamp(wanted, min, max);
    }

    private void ShowValue()
    {
        if (Fill.IsAlive()) Fill.AnchorMax = Fill.AnchorMax with { X = Share };
        if (Knob.IsAlive()) Knob.SetAnchors(Knob.AnchorMin with { X = Share }, Knob.AnchorMax with { X = Share });
    }
}
