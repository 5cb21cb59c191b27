/*
 * Flips a switch on a click while it is usable, and shows the mark that matches. Clicks go through
 * IsOn, which raises Changed only for a new value; SetSilently skips the event.
 */
namespace Quorvane.Engine;

/// <summary>A switch with a mark that shows while it is on.</summary>
public sealed class Toggle : Pressable
{
    private bool isOn;

    public SceneObject? Mark { get; set; }

    /// <summary>Shown while it is off.</summary>
    public SceneObject? OffMark { get; set; }

    [TemplateName("change")]
    public Signal<bool> Changed { get; } = new();

    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value) return;
            SetSilently(value);
            // Raised last, so that a handler already sees the new state and marks.
            Changed.Raise(value);
        }
    }

    public void SetSilently(bool value)
    {
        isOn = value;
        ShowMark();
    }

    public override void Handle(PointerKind kind, PointerEvent pointer)
    {
        base.Handle(kind, pointer);
        if (kind == PointerKind.Click && IsUsable) IsOn = !IsOn;
    }

    /// <summary>
    /// A switch that starts off needs this: setting IsOn to false returns early and wouldn't touch
    /// the marks.
    /// </summary>
    protected override void OnCreated() => ShowMark();

    private void ShowMark()
    {
        if (Mark.IsAlive()) Mark.Active = isOn;
        if (OffMark.IsAlive()) OffMark.Active = !isOn;
    }
}
