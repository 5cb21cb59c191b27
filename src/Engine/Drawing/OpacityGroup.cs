namespace Quorvane.Engine;

/// <summary>Sets how opaque an object and everything below it are, and whether they can be used and touched.</summary>
public sealed class OpacityGroup : PaintComponent
{
    public float Alpha { get; set; } = 1;

    /// <summary>Off: buttons below can't be used; their own flags stay.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Off: nothing below receives pointer events.</summary>
    public bool CatchesPointer { get; set; } = true;

    /// <summary>Ignores the values of groups above.</summary>
    public bool IgnoresParents { get; set; }

    internal override void Paint(Painter painter, ref PaintState state)
    {
        if (IgnoresParents)
        {
            state.Opacity = 1;
            state.Interactable = true;
            state.CatchesPointer = true;
        }
        state.Opacity *= Math.Clamp(Alpha, 0, 1);
        state.Interactable &= Interactable;
        state.CatchesPointer &= CatchesPointer;
    }
}
