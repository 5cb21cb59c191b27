namespace Quorvane.Engine;

/// <summary>Changes the corners of the graphic on its object, each time they are rebuilt.</summary>
public abstract class MeshEffect : Component
{
    /// <summary>Gets the corners in the object's own units, and its rectangle.</summary>
    public abstract void ModifyMesh(Span<Vertex> vertices, Rect place);

    protected void Redraw() => Object?.Get<Graphic>()?.Redraw();
}
