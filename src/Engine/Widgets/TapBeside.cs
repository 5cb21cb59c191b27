namespace Quorvane.Engine;

/// <summary>
/// The surroundings of a panel or menu. A tap there closes it, but not the second half of the double click that opened
/// it.
/// </summary>
public sealed class TapBeside : Button
{
    /// <summary>
    /// Seconds for the second click. Long enough for a slow hand, and too short to have read anything.
    /// </summary>
    public const double DoubleClick = 0.6;

    private double openedAt;

    /// <summary>Notes that a panel was opened: the second tap of a double click must not close it.</summary>
    public void NoteOpening() => openedAt = Clock.Current.RealNow;

    public override void Handle(PointerKind kind, PointerEvent pointer)
    {
        if (kind != PointerKind.Click || Clock.Current.RealNow - openedAt > DoubleClick) base.Handle(kind, pointer);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        NoteOpening();
    }
}
