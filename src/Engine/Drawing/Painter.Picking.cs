using System.Numerics;

namespace Quorvane.Engine;

internal sealed partial class Painter
{
    /// <summary>The frontmost thing that feels the pointer, as the last frame showed it: widgets first, then the world.</summary>
    public SceneObject? Pick(Vector2 pixel)
    {
        if (Overlays == null) return null;
        if (PickWidget(Overlays, pixel, View.Flat, null) is { } overlay) return overlay;
        for (var i = Camera.Shown.Count - 1; i >= 0; i--)
        {
            if (PickWidget(Things, pixel, Camera.Shown[i].View, Camera.Shown[i]) is { } widget) return widget;
        }
        for (var i = Camera.Shown.Count - 1; i >= 0; i--)
        {
            if (PickCollider(pixel, Camera.Shown[i]) is { } thing) return thing;
        }
        return null;
    }

    private SceneObject? PickWidget(DrawGroup group, Vector2 pixel, in View view, Camera? camera)
    {
        for (var i = group.Count - 1; i >= 0; i--)
        {
            ref var item = ref group[i];
            if (item.Group != null)
            {
                if (item.Canvas is { Kind: not CanvasKind.Overlay, Camera: { } own } && own.IsAlive() && own != camera) continue;
                if (PickWidget(item.Group, pixel, view, camera) is { } found) return found;
                continue;
            }
            if (group.Canvas == null || !item.CatchesPointer || !item.Graphic!.IsRunning || item.Graphic.IsDestroyed) continue;
            if (Holds(item, pixel, view)) return item.Graphic.Object;
        }
        return null;
    }

    private bool Holds(in DrawItem item, Vector2 pixel, in View view)
    {
        if (item.Clip != 0)
        {
            var clip = Clip(item.Clip, view).Clip;
            if (clip != ClipRect.None &&
                (pixel.X < clip.X || pixel.Y < clip.Y || pixel.X >= clip.X + clip.Width || pixel.Y >= clip.Y + clip.Height)) return false;
        }
        var thing = item.Graphic!.Object;
        var matrix = Matrix(thing.ToWorld);
        if (item.Shift != 0) matrix *= shifts[item.Shift];
        matrix *= view.MatrixAt(thing.ToWorld.Z);
        return Matrix3x2.Invert(matrix, out var back) && thing.Rect.Contains(Vector2.Transform(pixel, back));
    }

    private static SceneObject? PickCollider(Vector2 pixel, Camera camera)
    {
        BoxCollider? nearest = null;
        foreach (var collider in BoxCollider.All)
        {
            if (collider.IsDestroyed || !camera.Sees(collider.Object.Layer) || nearest != null && collider.Front > nearest.Front) continue;
            var front = collider.Front;
            if (camera.View.ScaleAt(front) == 0 || !FeelsPointer(collider.Object)) continue;
            var point = camera.ToWorld(pixel, front);
            if (collider.Holds(new Vector2(point.X, point.Y))) nearest = collider;
        }
        return nearest?.Object;
    }

    private static bool FeelsPointer(SceneObject thing)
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
