using System.Runtime.InteropServices;

namespace Quorvane.Engine;

/// <summary>One thing to draw: a graphic, or a group that is kept together.</summary>
internal struct DrawItem
{
    public Graphic? Graphic;
    public DrawGroup? Group;
    public Canvas? Canvas;
    public float Opacity;

    /// <summary>Numbers of the mask and of the shift, as in <see cref="PaintState"/>.</summary>
    public int Clip, Shift;
    public int Layer;
    public bool CatchesPointer;
    public bool Interactable;

    /// <summary>Whether it is a canvas that only another camera sees.</summary>
    public readonly bool IsForAnother(Camera? camera) =>
        Canvas is { Kind: not CanvasKind.Overlay, Camera: { } own } && own.IsAlive() && own != camera;

    public readonly bool IsSeen => Opacity > 0 && Graphic!.Color.A > 0;
}

/// <summary>Items that are drawn together, with their order. Kept, and refilled in every frame.</summary>
internal sealed class DrawGroup
{
    private DrawItem[] items = new DrawItem[16];

    /// <summary>Each item's sort key, followed by its place among the items.</summary>
    private UInt128[] order = new UInt128[16];
    private int count;

    /// <summary>The last frame's order before and after it was sorted: it is usually the same again.</summary>
    private UInt128[] found = [], sorted = [];
    private int foundCount;

    /// <summary>The canvas, where the tree's order holds; null in the world.</summary>
    public Canvas? Canvas;

    public int Count => count;

    public ref DrawItem this[int place] => ref items[(int)(ulong)order[place]];

    public void Clear()
    {
        Array.Clear(items, 0, count);
        count = 0;
    }

    public void Add(Graphic graphic, in PaintState state)
    {
        ref var item = ref Add(
            Canvas != null ? 0 : Key(graphic.SortingLayer, graphic.SortingOrder, graphic.Object.ToWorldUnsettled().Z),
            state);
        item.Graphic = graphic;
        item.Layer = graphic.Object.Layer;
        item.CatchesPointer = state.CatchesPointer && graphic.CatchesPointer;
    }

    public void Add(DrawGroup group, ulong key, int layer, in PaintState state)
    {
        ref var item = ref Add(key, state);
        item.Group = group;
        item.Layer = layer;
        item.Canvas = group.Canvas;
    }

    public static ulong Key(SortingLayer layer, int order, float depth)
    {
        // Far things first: a greater depth must give a smaller number. Adding 0 turns a negative 0 into a plain one.
        var bits = BitConverter.SingleToInt32Bits(depth + 0f);
        var risingDepth = bits < 0 ? ~(uint)bits : (uint)bits | 0x80000000;
        // An order may be negative: half the range lies below 0.
        var risingOrder = (uint)(order + 0x800000 & 0xFFFFFF);
        return (ulong)layer << 56 | (ulong)risingOrder << 32 | ~risingDepth;
    }

    public void Sort()
    {
        var keys = order.AsSpan(0, count);
        if (IsSorted(keys)) return;
        if (MemoryMarshal.AsBytes(keys).SequenceEqual(MemoryMarshal.AsBytes(found.AsSpan(0, foundCount))))
        {
            sorted.AsSpan(0, count).CopyTo(keys);
            return;
        }
        if (found.Length < count)
        {
            found = new UInt128[order.Length];
            sorted = new UInt128[order.Length];
        }
        foundCount = count;
        keys.CopyTo(found);
        keys.Sort();
        keys.CopyTo(sorted);
    }

    private static bool IsSorted(ReadOnlySpan<UInt128> keys)
    {
        for (var i = 1; i < keys.Length; i++)
        {
            if (keys[i] < keys[i - 1]) return false;
        }
        return true;
    }

    private ref DrawItem Add(ulong key, in PaintState state)
    {
        if (count == items.Length)
        {
            Array.Resize(ref items, count * 2);
            Array.Resize(ref order, count * 2);
        }
        order[count] = new UInt128(key, (ulong)count);
        ref var item = ref items[count];
        count++;
        item.Opacity = state.Opacity;
        item.Clip = state.Clip;
        item.Shift = state.Shift;
        item.Interactable = state.Interactable;
        return ref item;
    }
}
