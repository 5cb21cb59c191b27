/*
 * Finds what lies under a window pixel, using the sorted groups, shifts and clips that the last
 * Paint left behind. Groups are read backwards, because what is drawn last is in front. Pick tries
 * overlays, then widgets on canvases seen by cameras, then colliders, which aren't in the groups
 * and are compared by depth. DrawnAt goes through the same groups but gathers every hit, whether
 * or not it receives the pointer.
 */
using System.Numerics;

namespace Quorvane.Engine;

internal sealed partial class Painter
{
    /// <summary>
    /// The frontmost thing that receives pointer events, as the last frame showed it: widgets first, then the world.
    /// </summary>
    public SceneObject? Pick(Vector2 pixel)
    {
        // Nothing has been painted yet, so there are no groups to search.
        if (Overlays == null) return null;
        if (PickWidget(Overlays, pixel, View.Flat, camera: null) is { } overlay) return overlay;
        // Paint draws the cameras in list order, so the last one is in front.
        for (var i = Camera.Shown.Count - 1; i >= 0; i--)
        {
            if (PickWidget(Things, pixel, Camera.Shown[i].View, Camera.Shown[i]) is { } widget) return widget;
        }
        // A loop of its own, so that a widget of any camera comes before the colliders of all of
        // them.
        for (var i = Camera.Shown.Count - 1; i >= 0; i--)
        {
            if (PickCollider(pixel, Camera.Shown[i]) is { } thing) return thing;
        }
        return null;
    }

    /// <summary>Everything that the last frame drew at a pixel, from front to back.</summary>
    public List<SceneObject> DrawnAt(Vector2 pixel)
    {
        var drawn = new List<SceneObject>();
        if (Overlays == null) return drawn;
        AddDrawn(Overlays, pixel, View.Flat, camera: null, drawn);
        for (var i = Camera.Shown.Count - 1; i >= 0; i--)
            AddDrawn(Things, pixel, Camera.Shown[i].View, Camera.Shown[i], drawn);
        return drawn;
    }

    private void AddDrawn(DrawGroup group, Vector2 pixel, in View view, Camera? camera, List<SceneObject> drawn)
    {
        for (var i = group.Count - 1; i >= 0; i--)
        {
            ref var item = ref group[i];
            // The same test as in Emit: layers count for things outside a canvas, while a canvas
            // is matched to its camera as a whole.
            if (camera != null && group.Canvas == null && !camera.Sees(item.Layer)) continue;
            if (item.Group == null)
            {
                // The graphic may have been destroyed since the frame was painted, so it is
                // checked before its object is used.
                if (item.IsSeen && item.Graphic!.IsAlive() && Holds(item, pixel, view)) drawn.Add(item.Graphic.Object);
            }
            else if (!item.IsForAnother(camera)) AddDrawn(item.Group, pixel, view, camera, drawn);
        }
    }

    private SceneObject? PickWidget(DrawGroup group, Vector2 pixel, in View view, Camera? camera)
    {
        for (var i = group.Count - 1; i >= 0; i--)
        {
            ref var item = ref group[i];
            if (item.Group != null)
            {
                if (item.IsForAnother(camera)) continue;
                if (PickWidget(item.Group, pixel, view, camera) is { } found) return found;
                continue;
            }
            // Graphics outside a canvas are passed over here; in the world it is colliders that
            // receive the pointer.
            if (group.Canvas == null || !item.CatchesPointer || !item.Graphic!.IsRunning || item.Graphic.IsDestroyed)
                continue;
            if (Holds(item, pixel, view)) return item.Graphic.Object;
        }
        return null;
    }

    private bool Holds(in DrawItem item, Vector2 pixel, in View view)
    {
        // Masks count by their rectangles here; the alpha of their sprites isn't looked at.
        if (!Clip(item.Clip, view).Clip.Holds(pixel)) return false;
        var thing = item.Graphic!.Object;
        var matrix = Matrix(thing.ToWorld);
        if (item.Shift != 0) matrix *= shifts[item.Shift];
        matrix *= view.MatrixAt(thing.ToWorld.Z);
        // Takes the pixel back into the object's own units, so turned and skewed objects are
        // tested exactly. An object scaled to nothing has no inverse and holds no pixel.
        return Matrix3x2.Invert(matrix, out var back) && thing.Rect.Contains(Vector2.Transform(pixel, back));
    }

    /// <summary>
    /// Finds the nearest thing under the pointer. Of several that are equally near, such as crew in one room, it picks
    /// the one whose middle appears closest to the pointer.
    /// </summary>
    private static SceneObject? PickCollider(Vector2 pixel, Camera camera)
    {
        SceneObject? nearest = null;
        var nearestFront = 0f;
        var minAway = 0f;
        foreach (var collider in BoxCollider.All)
        {
            if (collider.IsDestroyed || !camera.Sees(collider.Object.Layer)) continue;
            var front = collider.Front;
            // A smaller front is nearer. Equal ones stay in the race and are decided by their
            // distance below.
            var isBehind = nearest != null && front > nearestFront;
            if (isBehind || camera.View.ScaleAt(front) == 0 || !ReceivesPointer(collider.Object)) continue;
            // With perspective the same pixel meets different world points at different depths, so
            // each collider gets its own.
            var point = camera.ToWorld(pixel, front);
            if (!collider.Holds(Unshifted(collider.Object, new Vector2(point.X, point.Y)), out var away)) continue;
            // At the same front, a thing 0.2 away replaces one 0.4 away. On an exact tie the later
            // collider wins.
            var isFartherAway = nearest != null && front == nearestFront && away > minAway;
            if (isFartherAway) continue;
            nearest = collider.Object;
            nearestFront = front;
            minAway = away;
        }
        return nearest;
    }

    /// <summary>Where a visible point would be without any draw offsets.</summary>
    private static Vector2 Unshifted(SceneObject thing, Vector2 point)
    {
        // Offsets were applied from the object outwards, so they are undone from the outermost
        // inwards.
        if (thing.Parent is { } above) point = Unshifted(above, point);
        if (thing.offset is not { IsSet: true } offset) return point;
        var toWorld = Matrix(thing.ToWorld);
        // Undoes the offset in the object's own units, as AddShift applied it: with an offset of 5
        // to the right on an unscaled, unturned object, a point seen at 12 becomes 7. Without an
        // inverse the point stays.
        return Matrix3x2.Invert(toWorld, out var back) && Matrix3x2.Invert(offset.Matrix, out var unshifted)
            ? Vector2.Transform(point, back * unshifted * toWorld)
            : point;
    }

    /// <summary>
    /// Gives colliders the rule that OpacityGroup applies while painting. A group's own flag is
    /// read before IgnoresParents ends the climb, so a group that ignores its parents still blocks
    /// the pointer when its own flag is off.
    /// </summary>
    private static bool ReceivesPointer(SceneObject thing)
    {
        for (var up = thing; up != null; up = up.Parent)
        {
            if (up.Get<OpacityGroup>() is not { IsRunning: true } group) continue;
            if (!group.CatchesPointer) return false;
            if (group.IgnoresParents) return true;
        }
        return true;
    }
}
