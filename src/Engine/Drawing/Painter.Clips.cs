/*
 * Works out which window pixels each mask leaves visible. While walking the tree, AddClip only
 * records a mask with the numbers of its surroundings; Clip resolves it when a view first needs
 * it, for drawing as well as for picking. Collect empties the records each frame and puts a blank
 * one at 0, which stands for no mask.
 */
using System.Numerics;

namespace Quorvane.Engine;

internal sealed partial class Painter
{
    private readonly List<ClipFrame> clips = [];
    /// <summary>
    /// Kept from frame to frame for reuse; masksUsed tells how many the current frame has taken.
    /// </summary>
    private readonly List<DrawMask> masks = [];
    private int masksUsed;

    /// <summary>A mask met on the way; its pixels depend on the view.</summary>
    private struct ClipFrame
    {
        public Mask Mask;

        /// <summary>Numbers of the mask around it and of its shift, as in <see cref="PaintState"/>.</summary>
        public int Above, Shift;
        /// <summary>
        /// Only the latest view's result is kept; null until the first.
        /// </summary>
        public View? ResolvedFor;
        public ClipRect Rect;
        public DrawMask? Alpha;
    }

    /// <summary>
    /// The mask around it was added earlier and has a smaller number, so resolving outwards ends at
    /// 0.
    /// </summary>
    public int AddClip(Mask mask, in PaintState state)
    {
        clips.Add(new ClipFrame { Mask = mask, Above = state.Clip, Shift = state.Shift });
        return clips.Count - 1;
    }

    private (ClipRect Clip, DrawMask? Mask) Clip(int number, in View view)
    {
        if (number == 0) return (ClipRect.None, null);
        var frame = clips[number];
        if (frame.ResolvedFor != view)
        {
            Resolve(ref frame, view);
            // The frame is a struct and was copied out of the list, so the result must be written
            // back.
            clips[number] = frame;
        }
        return (frame.Rect, frame.Alpha);
    }

    private void Resolve(ref ClipFrame frame, in View view)
    {
        var (above, alphaAbove) = Clip(frame.Above, view);
        var mask = frame.Mask;
        var rect = mask.Object.Rect;
        // Applied from left to right: object to world, then the draw offsets, then the view at the
        // object's depth.
        var toPixels = Matrix(mask.Object.ToWorldUnsettled()) * shifts[frame.Shift] * view.MatrixAt(
            mask.Object.ToWorldUnsettled().Z);

        frame.ResolvedFor = view;
        // Of nested masks with sprites only the innermost clips by its alpha; those around it clip by their rectangles.
        frame.Alpha = alphaAbove;
        if (mask.Sprite is { Texture: { } texture } sprite && rect is { Width: > 0, Height: > 0 }
            && Matrix3x2.Invert(toPixels, out var back))
        {
            if (masksUsed == masks.Count) masks.Add(new DrawMask { Texture = texture });
            // Each resolving takes another entry, so a second camera doesn't overwrite what the
            // picture already holds for the first.
            frame.Alpha = masks[masksUsed];
            masksUsed++;
            frame.Alpha.Texture = texture;
            frame.Alpha.ShowsOutside = mask.ShowsOutside;
            // From window pixel back to the object, then from its top left corner to sprite pixels
            // with Y turned round. With a sprite 50 high on 100 units, a point 20 below the top
            // lands on row 10.
            frame.Alpha.ToTexture = back * Matrix3x2.CreateTranslation(-rect.X, -rect.YMax) *
                Matrix3x2.CreateScale(sprite.Width / rect.Width, -sprite.Height / rect.Height) *
                Matrix3x2.CreateTranslation(sprite.X, sprite.Y);
        }
        // A mask that shows its outside can't cut to its own rectangle, so only the one around it
        // counts.
        frame.Rect = mask.ShowsOutside ? above : Both(above, Around(rect, toPixels));
    }

    /// <summary>
    /// The upright box around all four corners; a square of 100 turned by 45 degrees gives about
    /// 141.
    /// </summary>
    private static ClipRect Around(Rect rect, in Matrix3x2 m)
    {
        var a = Vector2.Transform(new Vector2(rect.X, rect.Y), m);
        var b = Vector2.Transform(new Vector2(rect.XMax, rect.Y), m);
        var c = Vector2.Transform(new Vector2(rect.XMax, rect.YMax), m);
        var d = Vector2.Transform(new Vector2(rect.X, rect.YMax), m);
        var min = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d));
        var max = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
        // Rounds the edges and not the size: 10.4 to 20.6 becomes 10 to 21, so neighbours that
        // share an edge still meet.
        int x = Whole(min.X), y = Whole(min.Y);
        return new ClipRect(x, y, Whole(max.X) - x, Whole(max.Y) - y);
    }

    private static int Whole(float value) => (int)MathF.Floor(Math.Clamp(value, -100000, 100000) + 0.5f);

    private static ClipRect Both(ClipRect a, ClipRect b)
    {
        if (a == ClipRect.None) return b;
        int x = Math.Max(a.X, b.X), y = Math.Max(a.Y, b.Y);
        // Rectangles that don't overlap give a size of 0, never a negative one.
        return new ClipRect(x, y,
            Math.Max(0, Math.Min(a.X + a.Width, b.X + b.Width) - x),
            Math.Max(0, Math.Min(a.Y + a.Height, b.Y + b.Height) - y));
    }
}
