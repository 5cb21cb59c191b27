using System.Numerics;

namespace Quorvane.Engine;

public enum CanvasKind
{
    /// <summary>Over everything; one world unit is one window pixel.</summary>
    Overlay,
    /// <summary>Fills a camera's view at a distance.</summary>
    Camera,
    /// <summary>In the world, where its object is.</summary>
    World,
}

/// <summary>A surface for widgets: everything below it is drawn together, in the order of the tree.</summary>
public sealed class Canvas : PaintComponent
{
    /// <summary>The smallest canvas, in units, that every panel fits on.</summary>
    private static readonly Vector2 MinCanvasSize = new(600, 330);

    private float scaleFactor = 1;
    private float shownScale = 1;
    private Vector2? reference;

    public CanvasKind Kind { get; set; }

    /// <summary>The camera that sees it; null for any that sees its layer.</summary>
    public Camera? Camera { get; set; }

    /// <summary>Distance from the camera, for a canvas that fills its view.</summary>
    public float PlaneDistance { get; set; } = 100;

    public SortingLayer SortingLayer { get; set; } = SortingLayer.UI;
    public int SortingOrder { get; set; }

    /// <summary>Off: nothing on it receives pointer events.</summary>
    public bool CatchesPointer { get; set; } = true;

    /// <summary>Pixels per unit. Setting it cancels the reference size.</summary>
    public float ScaleFactor
    {
        get => scaleFactor;
        set
        {
            reference = null;
            scaleFactor = Math.Max(value, 0.001f);
            Fit();
        }
    }

    /// <summary>The size in units that always fits into the window. Setting it determines the scale factor.</summary>
    public Vector2 ReferenceSize
    {
        get => reference ?? Screen.Current.Size / scaleFactor;
        set
        {
            reference = Vector2.Max(value, Vector2.One);
            Fit();
        }
    }

    /// <summary>
    /// The scale that suits a window's width: half steps up to 2, then whole ones, so that pixels stay pixels.
    /// </summary>
    public static float ScaleFor(float windowWidth)
    {
        // 480 pixels have the scale 1, and each 480 more add a half.
        var wanted = 1 + 0.5f * (windowWidth - 480) / 480;
        var scale = wanted < 2
            ? MathF.Round(wanted * 2, MidpointRounding.AwayFromZero) / 2
            : MathF.Round(wanted, MidpointRounding.AwayFromZero);
        return Math.Max(1, scale);
    }

    /// <summary>The scale that suits a whole window: a smaller one where a panel would otherwise be cut off.</summary>
    public static float ScaleFor(Vector2 window) => Lowered(ScaleFor(window.X), window);

    /// <summary>This scale, or the next smaller step at which each panel fits into a window.</summary>
    public static float Lowered(float scale, Vector2 window)
    {
        while (scale > 1 && (window.X / scale < MinCanvasSize.X || window.Y / scale < MinCanvasSize.Y))
            scale -= scale > 2 ? 1 : 0.5f;
        return scale;
    }

    /// <summary>The outermost canvas on or above an object.</summary>
    public static Canvas? RootOf(SceneObject thing)
    {
        Canvas? found = null;
        for (var up = thing; up != null; up = up.Parent) found = up.Get<Canvas>() ?? found;
        return found;
    }

    /// <summary>The point of this canvas (from its middle) under a window pixel.</summary>
    public Vector2 FromScreen(Vector2 pixel) => Object.ToLocalPoint(ToWorld(pixel));

    /// <summary>The point of a widget under a window pixel, seen from its pivot.</summary>
    internal static Vector2 PointOn(SceneObject widget, Vector2 pixel) =>
        widget.ToLocalPoint(RootOf(widget)?.ToWorld(pixel) ?? pixel);

    /// <summary>Where a point of a camera's world shows on this canvas.</summary>
    public Vector2 FromWorld(Camera camera, Vector3 point) => FromScreen(camera.ToScreen(point));

    internal Camera? SeenBy => Kind == CanvasKind.Overlay ? null : Camera.OrNull() ?? Engine.Camera.Main;

    internal Vector2 ToWorld(Vector2 pixel)
    {
        if (SeenBy is not { } camera) return pixel;
        var point = camera.ToWorld(pixel, Object.Position.Z);
        return new Vector2(point.X, point.Y);
    }

    /// <summary>Brings place, scale and size of the object in line with window and camera.</summary>
    internal void Fit()
    {
        if (Object == null || Kind == CanvasKind.World || Object.Parent?.GetAbove<Canvas>() != null) return;
        var window = Screen.Current.Size;
        if (reference is { } wanted) scaleFactor = Math.Min(window.X / wanted.X, window.Y / wanted.Y);
        Object.SizeDelta = window / scaleFactor;
        if (shownScale != scaleFactor)
        {
            // Pixel letters come in steps, so a text's size changes with the scale.
            foreach (var label in Object.GetAll<Label>()) label.ScaleChanged();
            shownScale = scaleFactor;
        }
        if (Kind == CanvasKind.Overlay)
        {
            Object.Position = new Vector3(window / 2, 0);
            Object.LocalScale = new Vector3(scaleFactor, scaleFactor, 1);
        }
        else if (SeenBy is { } camera)
        {
            var eye = camera.Object.Position;
            Object.Position = eye with { Z = eye.Z + PlaneDistance };
            var unit = scaleFactor / Math.Max(camera.View.ScaleAt(eye.Z + PlaneDistance), 1e-6f);
            Object.LocalScale = new Vector3(unit, unit, 1);
        }
    }

    protected override void OnCreated() => Fit();
    protected override void OnEnabled()
    {
        Object.world.Canvases.Add(this);
        Fit();
    }

    protected override void OnDisabled() => Object.world.Canvases.Remove(this);

    internal override void Paint(Painter painter, ref PaintState state)
    {
        if (state.Canvas != null && SortingOrder == 0)
        {
            // A canvas within another one, without an order of its own, is drawn as part of it. It only decides whether
            // the pointer reaches what it holds.
            state.CatchesPointer &= CatchesPointer;
            return;
        }
        var group = painter.NewGroup(this);
        var key = DrawGroup.Key(SortingLayer, SortingOrder, Object.ToWorldUnsettled().Z);
        if (Kind == CanvasKind.Overlay && state.Canvas == null) painter.Overlays.Add(group, key, Object.Layer, state);
        // Things on a canvas have the key 0: another canvas on it, with an order of its own, is drawn over them.
        else state.Group.Add(group, state.Canvas != null ? (ulong)SortingOrder : key, Object.Layer, state);
        state.Group = group;
        state.Canvas = this;
        state.CatchesPointer &= CatchesPointer;
    }
}
