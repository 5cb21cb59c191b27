namespace Quorvane.Engine;

/// <summary>
/// A component that the painter meets on its way through the tree: graphics, groups, masks and canvases.
/// </summary>
public abstract class PaintComponent : Component
{
    /// <summary>Adds to the picture or changes how everything below is drawn.</summary>
    internal abstract void Paint(Painter painter, ref PaintState state);
}

/// <summary>Values that hold for an object and everything below it.</summary>
internal struct PaintState
{
    public float Opacity;
    /// <summary>The innermost mask's number; 0 is none.</summary>
    public int Clip;
    /// <summary>The number of the sum of all draw offsets above; 0 is none.</summary>
    public int Shift;
    public DrawGroup Group;
    public Canvas? Canvas;
    public bool CatchesPointer;
    public bool Interactable;
}
