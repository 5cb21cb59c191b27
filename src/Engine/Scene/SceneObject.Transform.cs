using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Quorvane.Engine;

// One transform for widgets, rooms and crew alike: anchors place the pivot inside the parent's rectangle, and with
// anchors and pivots in the middle (the defaults) the anchored position is simply the local position. A place in the
// world is worked out when it is read. An object with children that moves only raises the world's count of moves. An
// object that is read later compares this count, and looks up its parents once if it has risen.
public sealed partial class SceneObject
{
    private static readonly Vector2 Middle = new(0.5f, 0.5f);

    /// <summary>Values that a step of a battle reads and writes, side by side in memory.</summary>
    [StructLayout(LayoutKind.Sequential)]
    private struct Spot
    {
        public Vector2 Anchored;
        public float Depth, Turn;
        public Vector3 Scale;
        /// <summary>Always 1: pads the scale to four numbers.</summary>
        public float One;
        /// <summary>Both anchors are in the parent's middle, where most things have them.</summary>
        public bool IsCentered;
        public bool PivotIsMiddle;
        public bool IsShown;
        public bool HasMoved;

        /// <summary>
        /// How often the place in the world was worked out; the parent's count when this object last followed it; and
        /// the world's count of moves at the last check.
        /// </summary>
        public int Version, SeenParent, CheckedAtMove;
        public Transform2D World;
    }

    private Spot at = new()
    {
        Scale = Vector3.One, One = 1, IsCentered = true, PivotIsMiddle = true, HasMoved = true,
    };
    private Vector2 anchorMin = Middle;
    private Vector2 anchorMax = Middle;
    private Vector2 pivot = Middle;

    /// <summary>Place of the pivot, seen from the anchors.</summary>
    public Vector2 AnchoredPosition
    {
        get
        {
            world.Layout.Settle(this);
            return at.Anchored;
        }
        set
        {
            if (at.Anchored == value) return;
            at.Anchored = value;
            Moved();
        }
    }

    /// <summary>Place of the pivot, seen from the parent's pivot. Z is the depth: smaller is nearer.</summary>
    public Vector3 LocalPosition
    {
        get
        {
            world.Layout.Settle(this);
            var place = at.Anchored + AnchorPoint();
            return new Vector3(place, at.Depth);
        }
        set
        {
            var place = new Vector2(value.X, value.Y) - AnchorPoint();
            if (at.Anchored == place && at.Depth == value.Z) return;
            at.Anchored = place;
            at.Depth = value.Z;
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
        get => at.Depth;
        set
        {
            if (at.Depth == value) return;
            at.Depth = value;
            Moved();
        }
    }

    /// <summary>Negative mirrors.</summary>
    public Vector3 LocalScale
    {
        get => at.Scale;
        set
        {
            if (at.Scale == value) return;
            at.Scale = value;
            Moved();
        }
    }

    /// <summary>Degrees, anticlockwise.</summary>
    public float LocalRotation
    {
        get => at.Turn;
        set
        {
            if (at.Turn == value) return;
            at.Turn = value;
            Moved();
        }
    }

    public Vector3 WorldScale
    {
        get
        {
            var result = at.Scale;
            for (var up = parent; up != null; up = up.parent) result *= up.at.Scale;
            return result;
        }
        set
        {
            var above = parent?.WorldScale ?? Vector3.One;
            LocalScale = new Vector3(
                above.X == 0 ? 1 : value.X / above.X, above.Y == 0 ? 1 : value.Y / above.Y,
                above.Z == 0 ? 1 : value.Z / above.Z);
        }
    }

    public float WorldRotation
    {
        get
        {
            var result = at.Turn;
            for (var up = parent; up != null; up = up.parent)
                result = up.at.Scale.X * up.at.Scale.Y < 0 ? up.at.Turn - result : up.at.Turn + result;
            return result;
        }
        set
        {
            // Below parents that mirror, an object turns the other way round.
            if (parent == null) LocalRotation = value;
            else
            {
                var above = parent.WorldRotation;
                var scale = parent.WorldScale;
                LocalRotation = scale.X * scale.Y < 0 ? above - value : value - above;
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
            at.PivotIsMiddle = value == Middle;
            Moved();
            RectangleChanged(resized: false);
        }
    }

    /// <summary>Its own rectangle, seen from the pivot.</summary>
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

    /// <summary>Maps this object's own points to the world's.</summary>
    public ref readonly Transform2D ToWorld
    {
        get
        {
            var own = world;
            if (at.HasMoved || at.CheckedAtMove != own.MovesAbove)
            {
                if (own.LayoutIsWaiting || !at.IsShown) own.Layout.Settle(this);
                UpdateWorld(own.MovesAbove);
            }
            return ref at.World;
        }
    }

    public Vector3 ToWorldPoint(Vector3 local) => ToWorld.Apply(local);

    /// <summary>Turns a point of the world into one seen from the pivot; 0 when the object is flat.</summary>
    public Vector2 ToLocalPoint(Vector2 point) => ToWorld.TryInvert(point, out var local) ? local : default;

    public void SetAnchors(Vector2 min, Vector2 max)
    {
        if (anchorMin == min && anchorMax == max) return;
        anchorMin = min;
        anchorMax = max;
        at.IsCentered = min == Middle && max == Middle;
        Moved();
        InvalidateSize();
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
        Source = source.Source;
        Tag = source.Tag;
        Layer = source.Layer;
        active = source.active;
        at.Anchored = source.at.Anchored;
        at.Depth = source.at.Depth;
        at.Scale = source.at.Scale;
        at.Turn = source.at.Turn;
        anchorMin = source.anchorMin;
        anchorMax = source.anchorMax;
        pivot = source.pivot;
        sizeDelta = source.sizeDelta;
        widthIsSet = source.widthIsSet;
        heightIsSet = source.heightIsSet;
        at.IsCentered = source.at.IsCentered;
        at.PivotIsMiddle = source.at.PivotIsMiddle;
    }

    internal ref readonly Transform2D ToWorldUnsettled()
    {
        if (at.HasMoved || at.CheckedAtMove != world.MovesAbove) UpdateWorld(world.MovesAbove);
        return ref at.World;
    }

    private void UpdateWorld(int moves)
    {
        var above = parent;
        if (above == null)
        {
            if (at.HasMoved)
            {
                Transform2D.Combine(Transform2D.Identity, at.Anchored.X, at.Anchored.Y, at.Depth, at.Turn, at.Scale,
                    out at.World);
                at.Version++;
            }
        }
        else
        {
            if (above.at.HasMoved || above.at.CheckedAtMove != moves) above.UpdateWorld(moves);
            if (at.HasMoved || at.SeenParent != above.at.Version) Follow(above);
        }
        at.HasMoved = false;
        at.CheckedAtMove = moves;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private void Follow(SceneObject above)
    {
        at.SeenParent = above.at.Version;
        at.Version++;
        ref readonly var up = ref above.at.World;
        if (at.Turn == 0 && at.IsCentered && above.at.PivotIsMiddle && up.M12 == 0 && up.M21 == 0)
        {
            // Nearly all objects in ships and panels are upright and centred. Place, depth and the turn of 0 are side
            // by side in memory, so one vector operation is enough.
            Transform2D.Follow(up, Unsafe.As<Vector2, Vector4>(ref at.Anchored),
                Unsafe.As<Vector3, Vector4>(ref at.Scale), ref at.World);
            return;
        }
        var place = at.Anchored + AnchorPoint();
        Transform2D.Combine(up, place.X, place.Y, at.Depth, at.Turn, at.Scale, out at.World);
    }

    /// <summary>Where the anchors put the pivot, seen from the parent's pivot.</summary>
    private Vector2 AnchorPoint()
    {
        if (parent == null || at.IsCentered && parent.at.PivotIsMiddle) return default;
        return (anchorMin + (anchorMax - anchorMin) * pivot - parent.pivot) * parent.SizeUnsettled();
    }

    private Vector2 ParentSize() => parent?.SizeUnsettled() ?? default;

    private void Moved()
    {
        at.HasMoved = true;
        if (childCount > 0) world.MovesAbove++;
    }
}
