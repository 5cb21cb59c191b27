namespace Quorvane.Engine;

/// <summary>
/// Clips everything below its object to the object's rectangle, or to the alpha of a sprite drawn in it.
/// </summary>
public sealed class Mask : PaintComponent
{
    /// <summary>Null clips to the rectangle.</summary>
    public Sprite? Sprite { get; set; }

    /// <summary>Whether a mask with a sprite shows what is outside it.</summary>
    public bool ShowsOutside { get; set; }

    internal override void Paint(Painter painter, ref PaintState state) => state.Clip = painter.AddClip(this, state);
}
