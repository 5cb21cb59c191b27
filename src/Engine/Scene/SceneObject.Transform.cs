using System.Numerics;

namespace Quorvane.Engine;

// One transform for widgets, rooms and crew alike: anchors place the pivot inside the parent's rectangle, and with
// anchors and pivots in the middle (the start values) the anchored position is simply the local position.
//
// What follows from other objects is worked out when it is read: a stale flag on an object is also set on all below it.
public sealed partial class SceneObject
{
    private static readonly Vector2 Middle = new(0.5f, 0.5f);

    private Vector2 anchored;
    private float depth;
    private Vector3 scale = Vector3.One;
    private float turn;
    private Vector2 anchorMin = Middle;
    private Vector2 anchorMax = Middle;
    private Vector2 pivot = Middle;
    private Transform2D toWorld;
    private bool worldIsStale = true;

    /// <summary>Place of the pivot, seen from the anchors.</summary>
    public Vector2 AnchoredPosition
    {
        get
        {
            world.Layout.Settle(this);
            return anchored;
        }
        set
        {
            if (anchored == value) return;
            anchored = value;
            Moved();
        }
    }

    /// <summary>Place of the pivot, seen from the parent's pivot. Z is depth: smaller is nearer.</summary>
    public Vector3 LocalPosition
    {
        get
        {
            world.Layout.Settle(this);
            var place = anchored + AnchorPoint();
            return new Vector3(place, depth);
        }
        set
        {
            var place = new Vector2(value.X, value.Y) - AnchorPoint();
            if (anchored == place && depth == value.Z) return;
            anchored = place;
            depth = value.Z;
            Moved();
        }
    }

    /// <summary>Place in the world.</summary>
    public Vector3 Position
    {
        get
        {
            ref readonly var m = ref ToWorld;
            return new Vector3(m.X, m.Y, m.Z);
        }
        set
        {
            if (parent == null)
            {
                LocalPosition = value;
                return;
            }
            ref readonly var up = ref parent.ToWorld;
            if (!up.TryInvert(new Vector2(value.X, value.Y), out var local)) local = default;
            LocalPosition = new Vector3(local, up.ScaleZ == 0 ? 0 : (value.Z - up.Z) / up.ScaleZ);
        }
    }

    public float Depth
    {
        get => depth;
        set
        {
            if (depth == value) return;
            depth = value;
            Moved();
        }
    }

    /// <summary>Negative mirrors.</summary>
    public Vector3 LocalScale
    {
        get => scale;
        set
        {
            if (scale == value) return;
            scale = value;
            Moved();
        }
    }

    /// <summary>Degrees, against the clock.</summary>
    public float LocalRotation
    {
        get => turn;
        set
        {
            if (turn == value) return;
            turn = value;
            Moved();
        }
    }

    public Vector3 WorldScale
    {
        get
        {
            var result = scale;
            for (var up = parent; up != null; up = up.parent) result *= up.scale;
            return result;
        }
        set
        {
            var above = parent?.WorldScale ?? Vector3.One;
            LocalScale = new Vector3(
                above.X == 0 ? 1 : value.X / above.X, above.Y == 0 ? 1 : value.Y / above.Y, above.Z == 0 ? 1 : value.Z / above.Z);
        }
    }

    public float WorldRotation
    {
        get
        {
            var result = turn;
            for (var up = parent; up != null; up = up.parent) result = up.scale.X * up.scale.Y < 0 ? up.turn - result : up.turn + result;
            return result;
        }
        set
        {
            // Mirrored parents turn the other way round: undo them from the top down.
            if (parent == null) LocalRotation = value;
            else
            {
                var above = parent.WorldRotation;
                var mirrored = parent.WorldScale is var s && s.X * s.Y < 0;
                LocalRotation = mirrored ? above - value : value - above;
            }
        }
    }

    public Vector2 AnchorMin { get => anchorMin; set => SetAnchors(value, anchorMax); }
    public Vector2 AnchorMax { get => anchorMax; set => SetAnchors(anchorMin, value); }

    public Vector2 Pivot
    {
        get => pivot;
        set
        {
            if (pivot == value) return;
            pivot = value;
            Moved();
            RectangleChanged(resized: false);
        }
    }

    /// <summary>The own rectangle, seen from the pivot.</summary>
    public Rect Rect
    {
        get
        {
            var own = Size;
            return new Rect(-pivot.X * own.X, -pivot.Y * own.Y, own.X, own.Y);
        }
    }

    /// <summary>Lower left corner, seen from the lower left anchor.</summary>
    public Vector2 OffsetMin
    {
        get => AnchoredPosition - SizeDelta * pivot;
        set
        {
            var change = value - OffsetMin;
            SizeDelta -= change;
            AnchoredPosition += change * (Vector2.One - pivot);
        }
    }

    /// <summary>Upper right corner, seen from the upper right anchor.</summary>
    public Vector2 OffsetMax
    {
        get => AnchoredPosition + SizeDelta * (Vector2.One - pivot);
        set
        {
            var change = value - OffsetMax;
            SizeDelta += change;
            AnchoredPosition += change * pivot;
        }
    }

    /// <summary>Leads from this object's own points to the world's.</summary>
    public ref readonly Transform2D ToWorld
    {
        get
        {
            world.Layout.Settle(this);
            return ref ToWorldUnsettled();
        }
    }

    public Vector3 ToWorldPoint(Vector3 local) => ToWorld.Apply(local);

    /// <summary>None (0) when the object is flat.</summary>
    public Vector2 ToLocalPoint(Vector2 point) => ToWorld.TryInvert(point, out var local) ? local : default;

    public void SetAnchors(Vector2 min, Vector2 max)
    {
        if (anchorMin == min && anchorMax == max) return;
        anchorMin = min;
        anchorMax = max;
        Moved();
        SizeMayDiffer();
    }

    /// <summary>Fills the parent, less a margin on each side.</summary>
    public void Fill(float left = 0, float bottom = 0, float right = 0, float top = 0)
    {
        SetAnchors(Vector2.Zero, Vector2.One);
        SizeDelta = new Vector2(-left - right, -bottom - top);
        AnchoredPosition = new Vector2(left, bottom) * (Vector2.One - pivot) - new Vector2(right, top) * pivot;
    }

    internal void CopyFrom(SceneObject source)
    {
        (Tag, Layer, active) = (source.Tag, source.Layer, source.active);
        (anchored, depth, scale, turn) = (source.anchored, source.depth, source.scale, source.turn);
        (anchorMin, anchorMax, pivot, sizeDelta) = (source.anchorMin, source.anchorMax, source.pivot, source.sizeDelta);
        (widthIsSet, heightIsSet) = (source.widthIsSet, source.heightIsSet);
    }

    internal ref readonly Transform2D ToWorldUnsettled()
    {
        if (worldIsStale)
        {
            var place = anchored + AnchorPoint();
            ref readonly var up = ref parent == null ? ref Transform2D.Identity : ref parent.ToWorldUnsettled();
            Transform2D.Combine(up, place.X, place.Y, depth, turn, scale, out toWorld);
            worldIsStale = false;
        }
        return ref toWorld;
    }

    /// <summary>Where the anchors put the pivot, seen from the parent's pivot.</summary>
    private Vector2 AnchorPoint()
    {
        if (parent == null) return default;
        var share = anchorMin + (anchorMax - anchorMin) * pivot - parent.pivot;
        return share == default ? default : share * parent.SizeUnsettled();
    }

    private Vector2 ParentSize() => parent?.SizeUnsettled() ?? default;

    private void Moved()
    {
        if (worldIsStale) return;
        worldIsStale = true;
        for (var i = 0; i < childCount; i++) children[i].Moved();
    }
}
