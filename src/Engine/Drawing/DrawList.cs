using System.Numerics;
using System.Runtime.InteropServices;

namespace Quorvane.Engine;

/// <summary>
/// A corner of a quad in window pixels from the lower left, y
/// upwards. U and V are pixels of the texture from its upper left.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vertex
{
    public float X, Y, U, V;
    public Color32 Color;
    public SourcePlace Source;
}

/// <summary>The sprite's place in the texture; looks read nothing beyond it. No width: the whole texture.</summary>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct SourcePlace(ushort X, ushort Y, ushort Width, ushort Height);

/// <summary>Quads that share texture, look, clip and mask, and so go to the device together.</summary>
public struct DrawBatch
{
    public Texture? Texture;
    /// <summary>Null draws plainly: texture times vertex colour.</summary>
    public Material? Look;
    /// <summary>One graphic's values, which override the shared look's.</summary>
    public MaterialValues? OwnValues;
    /// <summary>The parts of the shader that look and mask need.</summary>
    public LookParts Parts;
    public bool IsAdditive;
    public ClipRect Clip;
    public DrawMask? Mask;
    public int FirstQuad;
    public int QuadCount;

    /// <summary>Whether both can go to the device together.</summary>
    public readonly bool GoesWith(in DrawBatch other) =>
        Texture == other.Texture && IsAdditive == other.IsAdditive && Mask == other.Mask && Clip == other.Clip &&
        MaterialValues.Same(Look, other.Look) && MaterialValues.Same(OwnValues, other.OwnValues);
}

/// <summary>A rectangle of window pixels from the lower left.</summary>
public readonly record struct ClipRect(int X, int Y, int Width, int Height)
{
    public static readonly ClipRect None = new(int.MinValue, int.MinValue, int.MaxValue, int.MaxValue);

    public bool Holds(Vector2 pixel) => this == None
        || pixel.X >= X && pixel.Y >= Y && pixel.X < X + Width && pixel.Y < Y + Height;
}

/// <summary>Clips to the alpha of a sprite. The matrix maps window pixels to pixels of the mask's texture.</summary>
public sealed class DrawMask
{
    public required Texture Texture;
    public Matrix3x2 ToTexture;
    public bool ShowsOutside;
    public float AlphaCut = 0.5f;
}

/// <summary>Everything that one frame draws, back to front. The arrays are kept from frame to frame.</summary>
public sealed class DrawList
{
    private Vertex[] vertices = new Vertex[4096];
    private DrawBatch[] batches = new DrawBatch[64];
    private int quadCount;
    private int batchCount;

    /// <summary>The time of this frame, which glowing and moving looks follow.</summary>
    public double Seconds;

    public ReadOnlySpan<Vertex> Vertices => vertices.AsSpan(0, quadCount * 4);
    public ReadOnlySpan<DrawBatch> Batches => batches.AsSpan(0, batchCount);

    public void Clear()
    {
        Array.Clear(batches, 0, batchCount);
        quadCount = 0;
        batchCount = 0;
    }

    /// <summary>
    /// Makes room for more quads of one look: four corners each, in the order lower left, lower right, upper right,
    /// upper left. The caller sets place, texture place and colour of each corner; the source is set here.
    /// </summary>
    public Span<Vertex> Add(int quads, Texture? texture, ClipRect clip, DrawMask? mask,
        Material? look = null, MaterialValues? ownValues = null, Rect source = default)
    {
        var first = quadCount;
        quadCount += quads;
        if (quadCount * 4 > vertices.Length) Array.Resize(ref vertices, Math.Max(quadCount * 4, vertices.Length * 2));

        var additive = look is { IsAdditive: true };
        // At any moment, most materials change nothing: their sprites are batched with the plain ones.
        var parts = look == null ? LookParts.None : look.Parts | (ownValues?.Parts ?? LookParts.None);
        if (parts == LookParts.None) look = null;
        if (look == null) ownValues = null;
        var batch = new DrawBatch
        {
            Texture = texture,
            Look = look,
            OwnValues = ownValues,
            Parts = mask == null ? parts : parts | LookParts.Mask,
            IsAdditive = additive,
            Clip = clip,
            Mask = mask,
            FirstQuad = first,
            QuadCount = quads,
        };
        if (batchCount > 0 && batches[batchCount - 1].GoesWith(batch)) batches[batchCount - 1].QuadCount += quads;
        else
        {
            if (batchCount == batches.Length) Array.Resize(ref batches, batchCount * 2);
            batches[batchCount] = batch;
            batchCount++;
        }

        var corners = vertices.AsSpan(first * 4, quads * 4);
        var place = new SourcePlace((ushort)source.X, (ushort)source.Y, (ushort)source.Width, (ushort)source.Height);
        foreach (ref var corner in corners) corner.Source = place;
        return corners;
    }
}
