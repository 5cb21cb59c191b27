using System.Numerics;

namespace Quorvane.Engine;

/// <summary>Layers of the world, from back to front.</summary>
public enum SortingLayer
{
    Background, ShipInterior, Grid, RoomInner, LiftContainer, CharacterParts, RoomOuter, Text, Default, Outside, UI,
}

/// <summary>
/// Something that is drawn in its object's rectangle, in the world and on a canvas alike. On a canvas, the order of the
/// tree decides what is in front; in the world, layer, order and depth do.
/// </summary>
public abstract class Graphic : PaintComponent, IMeasured
{
    private readonly QuadList quads = new();
    private Color color = Color.White;
    private MaterialValues? ownValues;
    private float margin;
    private Vector2 builtSize, builtPivot;
    private float builtScale;
    private Color builtColor;
    private bool isStale = true;

    public Color Color
    {
        get => color;
        set => color = value;
    }

    public float Alpha
    {
        get => color.A;
        set => color = color with { A = value };
    }

    /// <summary>A shared look; null draws plainly.</summary>
    public Material? Material { get; set; }

    /// <summary>Values of this graphic alone, which override the shared material's.</summary>
    public MaterialValues OwnValues => ownValues ??= new MaterialValues();

    public SortingLayer SortingLayer { get; set; } = SortingLayer.Default;
    public int SortingOrder { get; set; }

    /// <summary>Whether it keeps the pointer from what is under it on a canvas.</summary>
    public bool CatchesPointer { get; set; } = true;

    /// <summary>The size that the graphic takes when none is set and this much width is available.</summary>
    public abstract Vector2 NaturalSize(float width);

    public virtual bool Stretches => false;
    public virtual float SmallestWidth => Stretches ? 0 : NaturalSize(float.PositiveInfinity).X;
    public virtual float SmallestHeight(float width) => NaturalSize(width).Y;

    /// <summary>
    /// Fills in the quads, in units seen from the pivot. Called again after <see cref="Redraw"/> or a new size.
    /// </summary>
    protected abstract void Build(QuadList quads, Rect place, float pixelsPerUnit);

    internal MaterialValues? OwnValuesOrNull => ownValues;

    /// <summary>Where in the texture the picture is, for looks that reach beyond it.</summary>
    internal virtual Rect Source => default;

    /// <summary>Pixels that the look draws around the sprite.</summary>
    protected float Margin => margin;

    /// <summary>Text is rebuilt for each pixel size, so that it stays crisp.</summary>
    protected internal virtual bool FollowsPixelSize => false;

    /// <summary>
    /// The graphic's quads hold their final colours, and only the alpha is added when they are drawn.
    /// </summary>
    protected internal virtual bool HasOwnColors => false;

    protected internal void Redraw()
    {
        isStale = true;
        OnChanged();
    }

    /// <summary>Called when a value has changed, to drop what was worked out from it.</summary>
    protected virtual void OnChanged() { }

    protected void NaturalSizeChanged()
    {
        Redraw();
        if (Object != null) Object.ContentChanged();
    }

    internal QuadList Quads(float pixelsPerUnit)
    {
        var size = Object.Size;
        var needed = Material.Margin(Material, ownValues);
        if (needed != margin)
        {
            margin = needed;
            isStale = true;
        }
        if (IsBuiltFor(size, pixelsPerUnit)) return quads;
        isStale = false;
        builtSize = size;
        builtPivot = Object.Pivot;
        builtScale = pixelsPerUnit;
        builtColor = color.WithAlpha(1);
        quads.Clear();
        Build(quads, Object.Rect, pixelsPerUnit);
        Object.Get<MeshEffect>()?.ModifyMesh(quads.Vertices.AsSpan(0, quads.QuadCount * 4), Object.Rect);
        return quads;
    }

    private bool IsBuiltFor(Vector2 size, float pixelsPerUnit)
    {
        if (isStale || size != builtSize || Object.Pivot != builtPivot) return false;
        if (FollowsPixelSize && builtScale != pixelsPerUnit) return false;
        return !HasOwnColors || builtColor == color.WithAlpha(1);
    }

    internal override void Paint(Painter painter, ref PaintState state) => state.Group.Add(this, state);
}
