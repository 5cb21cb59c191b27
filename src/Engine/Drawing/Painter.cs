using System.Numerics;
using System.Runtime.Intrinsics;

namespace Quorvane.Engine;

/// <summary>
/// Walks the shown tree once a frame, orders what it finds, and turns it into quads of window pixels. The order also
/// serves the pointer: what the player sees in front is what they touch.
/// </summary>
internal sealed partial class Painter
{
    /// <summary>A hair more, so that anything halfway between two pixels always goes to the same one.</summary>
    private const float Half = 0.51f, Epsilon = 0.01f;

    private readonly List<DrawGroup> pool = [];
    private readonly List<Matrix3x2> shifts = [];
    private int groupsUsed;
    private int width, height;

    /// <summary>How many window pixels one of a picture's own must cover for its finer picture to be drawn.</summary>
    private float large;

    /// <summary>View of the camera whose scale isn't whole.</summary>
    private View? uneven;

    public DrawGroup Things { get; private set; } = null!;
    public DrawGroup Overlays { get; private set; } = null!;

    public void Paint(World world, DrawList picture)
    {
        width = Screen.Current.Width;
        height = Screen.Current.Height;
        large = 2.5f * Canvas.ScaleFor(Screen.Current.Size);
        Collect(world);
        foreach (var camera in Camera.Shown) Emit(Things, camera.View, camera, picture);
        Emit(Overlays, View.Flat, camera: null, picture);
    }

    public DrawGroup NewGroup(Canvas? canvas)
    {
        if (groupsUsed == pool.Count) pool.Add(new DrawGroup());
        var group = pool[groupsUsed];
        groupsUsed++;
        group.Clear();
        group.Canvas = canvas;
        return group;
    }

    private void Collect(World world)
    {
        groupsUsed = 0;
        masksUsed = 0;
        uneven = Camera.Uneven?.View;
        shifts.Clear();
        shifts.Add(Matrix3x2.Identity);
        clips.Clear();
        clips.Add(default);
        Things = NewGroup(canvas: null);
        Overlays = NewGroup(canvas: null);
        var state = new PaintState { Opacity = 1, Group = Things, CatchesPointer = true, Interactable = true };
        Visit(world.SceneRoot, state);
        Visit(world.PersistentRoot, state);
        for (var i = 0; i < groupsUsed; i++) pool[i].Sort();
    }

    private void Visit(SceneObject thing, PaintState state)
    {
        if (thing.offset is { IsSet: true } offset) state.Shift = AddShift(thing, offset, state.Shift);
        if (thing.SnapsToPixels && uneven is { } view && state.Canvas == null)
            state.Shift = AddPixelShift(thing, view, state.Shift);
        if (thing.painted is { } components)
        {
            foreach (var component in components)
            {
                if (component.IsRunning) component.Paint(this, ref state);
            }
        }
        for (var i = 0; i < thing.childCount; i++)
        {
            if (thing.children[i].IsShown) Visit(thing.children[i], state);
        }
    }

    /// <summary>Adds an object's draw offset to the one above it, and returns the number of the sum.</summary>
    private int AddShift(SceneObject thing, DrawOffset offset, int above)
    {
        var toWorld = Matrix(thing.ToWorldUnsettled());
        if (!Matrix3x2.Invert(toWorld, out var back)) return above;
        shifts.Add(back * offset.Matrix * toWorld * shifts[above]);
        return shifts.Count - 1;
    }

    /// <summary>Shifts an object so that its lower left corner is on a whole window pixel.</summary>
    private int AddPixelShift(SceneObject thing, in View view, int above)
    {
        ref readonly var place = ref thing.ToWorldUnsettled();
        var (rect, scale) = (thing.Rect, view.ScaleAt(place.Z));
        if (scale == 0) return above;
        var at = Vector2.Transform(new Vector2(rect.X, rect.Y), Matrix(place) * shifts[above] * view.MatrixAt(place.Z));
        var away = new Vector2(MathF.Floor(at.X + Half), MathF.Floor(at.Y + Half)) - at;
        shifts.Add(shifts[above] * Matrix3x2.CreateTranslation((away + new Vector2(Epsilon)) / scale));
        return shifts.Count - 1;
    }

    private void Emit(DrawGroup group, in View view, Camera? camera, DrawList picture)
    {
        for (var i = 0; i < group.Count; i++)
        {
            ref var item = ref group[i];
            if (camera != null && group.Canvas == null && !camera.Sees(item.Layer)) continue;
            if (item.Group != null)
            {
                if (item.IsForAnother(camera)) continue;
                Emit(item.Group, view, camera, picture);
            }
            else if (item.IsSeen)
                Emit(item, view, group.Canvas is { Kind: CanvasKind.Overlay }, picture);
        }
    }

    private void Emit(in DrawItem item, in View view, bool wholePixels, DrawList picture)
    {
        var graphic = item.Graphic!;
        ref readonly var place = ref graphic.Object.ToWorldUnsettled();
        var matrix = Matrix(place);
        if (item.Shift != 0) matrix *= shifts[item.Shift];
        matrix *= view.MatrixAt(place.Z);

        if (wholePixels && graphic is Image image)
        {
            // The longer side shows the scale: a card that is being turned over gets narrower, but stays as tall.
            var scale = MathF.Sqrt(MathF.Max(matrix.M11 * matrix.M11 + matrix.M12 * matrix.M12,
                matrix.M21 * matrix.M21 + matrix.M22 * matrix.M22));
            image.ShowFiner(large / scale);
        }
        var quads = graphic.Quads(graphic.FollowsPixelSize ? MathF.Sqrt(MathF.Abs(matrix.GetDeterminant())) : 1);
        if (quads.QuadCount == 0) return;
        var (clip, mask) = Clip(item.Clip, view);
        if (!Touches(matrix, quads, clip)) return;

        var upright = matrix.M12 == 0 && matrix.M21 == 0;
        if (upright && graphic.FollowsPixelSize)
        {
            // Letters are whole pixels apart: if the first is on a whole pixel, all are. Texts with the same edge begin
            // at the same pixel.
            ref readonly var first = ref quads.Vertices[0];
            var (x, y) = (first.X * matrix.M11 + matrix.M31, first.Y * matrix.M22 + matrix.M32);
            matrix.M31 += MathF.Floor(x + Half) - x;
            matrix.M32 += MathF.Floor(y + Half) - y;
        }
        wholePixels &= upright;
        var tint = graphic.HasOwnColors ? Color.White.WithAlpha(graphic.Alpha) : graphic.Color;
        tint = tint with { A = tint.A * item.Opacity };
        var plain = tint.To32();
        for (var r = 0; r < quads.RunCount; r++)
        {
            var (texture, first, count) = quads.Runs[r];
            var corners = graphic.Material == null ? picture.Add(count, texture, clip, mask)
                : picture.Add(count, texture, clip, mask, graphic.Material, graphic.OwnValuesOrNull, graphic.Source);
            Place(quads.Vertices.AsSpan(first * 4, count * 4), corners, matrix, plain, wholePixels);
        }
    }

    private static void Place(ReadOnlySpan<Vertex> from, Span<Vertex> to, in Matrix3x2 m, Color32 tint,
        bool wholePixels)
    {
        // A corner's place and texture place at once: only the first two numbers are moved.
        var first = Vector128.Create(m.M11, m.M12, 1, 1);
        var second = Vector128.Create(m.M21, m.M22, 0, 0);
        var third = Vector128.Create(m.M31, m.M32, 0, 0);
        var rounded = wholePixels ? Vector128.Create(-1, -1, 0, 0).AsSingle() : default;
        for (var i = 0; i < to.Length; i++)
        {
            ref readonly var source = ref from[i];
            ref var corner = ref to[i];
            var read = Vector128.LoadUnsafe(in source.X);
            var moved = Vector128.Shuffle(read, Vector128.Create(0, 0, 2, 3)) * first
                + Vector128.Shuffle(read, Vector128.Create(1, 1, 2, 3)) * second + third;
            Vector128.ConditionalSelect(rounded, Vector128.Floor(moved + Vector128.Create(0.5f)), moved)
                .StoreUnsafe(ref corner.X);
            corner.Color = source.Color == Color32.White ? tint : source.Color * tint;
        }
    }

    private bool Touches(in Matrix3x2 m, QuadList quads, ClipRect clip)
    {
        var half = (quads.Max - quads.Min) / 2;
        var middle = Vector2.Transform(quads.Min + half, m);
        var x = MathF.Abs(half.X * m.M11) + MathF.Abs(half.Y * m.M21);
        var y = MathF.Abs(half.X * m.M12) + MathF.Abs(half.Y * m.M22);
        float left = Math.Max(clip.X, 0), bottom = Math.Max(clip.Y, 0);
        float right = width, top = height;
        if (clip != ClipRect.None)
        {
            right = Math.Min(right, clip.X + clip.Width);
            top = Math.Min(top, clip.Y + clip.Height);
        }
        return middle.X + x > left && middle.X - x < right && middle.Y + y > bottom && middle.Y - y < top;
    }

    private static Matrix3x2 Matrix(in Transform2D t) => new(t.M11, t.M12, t.M21, t.M22, t.X, t.Y);
}
