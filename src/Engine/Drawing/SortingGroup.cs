namespace Quorvane.Engine;

/// <summary>Keeps everything below together: nothing from outside is drawn between.</summary>
public sealed class SortingGroup : PaintComponent
{
    public SortingLayer SortingLayer { get; set; } = SortingLayer.Default;
    public int SortingOrder { get; set; }

    internal override void Paint(Painter painter, ref PaintState state)
    {
        // On a canvas the order of the tree keeps things together by itself.
        if (state.Canvas != null) return;
        var group = painter.NewGroup(canvas: null);
        state.Group.Add(group, DrawGroup.Key(SortingLayer, SortingOrder, Object.ToWorldUnsettled().Z), Object.Layer,
            state);
        state.Group = group;
    }
}
