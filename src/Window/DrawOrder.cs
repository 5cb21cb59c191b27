using System.Runtime.Intrinsics;
using Quorvane.Engine;

namespace Quorvane.Window;

/// <summary>
/// Groups quads that share texture and look, so that a frame takes few calls to the graphics card. Quads that overlap
/// keep their order, so the picture stays the same to the last pixel.
/// </summary>
internal sealed class DrawOrder
{
    /// <summary>
    /// Quads of one batch this near to each other, in window pixels, count as one piece: letters of a text.
    /// </summary>
    private const int Near = 4;

    /// <summary>In place of the next piece's number, after a group's last one.</summary>
    private const int None = -1;

    private Piece[] pieces = new Piece[1024];
    private DrawBatch[] batches = new DrawBatch[64];
    private Group[] groups = new Group[64];
    private Vertex[] vertices = new Vertex[4096];
    private int pieceCount, groupCount, quadCount;

    public ReadOnlySpan<Vertex> Vertices => vertices.AsSpan(0, quadCount * 4);
    public ReadOnlySpan<DrawBatch> Batches => batches.AsSpan(0, groupCount);

    public void Arrange(DrawList picture)
    {
        Array.Clear(batches, 0, groupCount);
        pieceCount = 0;
        groupCount = 0;
        quadCount = 0;
        foreach (ref readonly var batch in picture.Batches) Add(batch, picture.Vertices);
        Copy(picture.Vertices);
    }

    private void Add(in DrawBatch batch, ReadOnlySpan<Vertex> corners)
    {
        var end = batch.FirstQuad + batch.QuadCount;
        var piece = new Piece(BoxOf(corners, batch.FirstQuad), batch.FirstQuad);
        for (var quad = batch.FirstQuad + 1; quad < end; quad++)
        {
            var box = BoxOf(corners, quad);
            if (piece.Box.Grown(Near).Overlaps(box)) piece.Box = piece.Box.With(box);
            else
            {
                Place(piece, quad, batch);
                piece = new Piece(box, quad);
            }
        }
        Place(piece, end, batch);
    }

    /// <summary>Puts a piece into the last group of its look, unless it covers something in between.</summary>
    private void Place(Piece piece, int end, in DrawBatch batch)
    {
        piece.Count = end - piece.First;
        piece.Next = None;
        if (pieceCount == pieces.Length) Array.Resize(ref pieces, pieceCount * 2);
        pieces[pieceCount] = piece;
        for (var i = groupCount - 1; i >= 0; i--)
        {
            if (batches[i].GoesWith(batch))
            {
                ref var group = ref groups[i];
                pieces[group.Last].Next = pieceCount;
                group.Last = pieceCount;
                pieceCount++;
                group.Box = group.Box.With(piece.Box);
                batches[i].QuadCount += piece.Count;
                return;
            }
            if (Covers(piece.Box, groups[i])) break;
        }
        if (groupCount == groups.Length)
        {
            Array.Resize(ref groups, groupCount * 2);
            Array.Resize(ref batches, groupCount * 2);
        }
        groups[groupCount] = new Group { Box = piece.Box, First = pieceCount, Last = pieceCount };
        batches[groupCount] = batch;
        batches[groupCount].QuadCount = piece.Count;
        groupCount++;
        pieceCount++;
    }

    private bool Covers(Box box, in Group group)
    {
        if (!group.Box.Overlaps(box)) return false;
        for (var i = group.First; i != None; i = pieces[i].Next)
        {
            if (pieces[i].Box.Overlaps(box)) return true;
        }
        return false;
    }

    private void Copy(ReadOnlySpan<Vertex> from)
    {
        if (vertices.Length < from.Length) vertices = new Vertex[Math.Max(from.Length, vertices.Length * 2)];
        for (var i = 0; i < groupCount; i++)
        {
            batches[i].FirstQuad = quadCount;
            for (var next = groups[i].First; next != None; next = pieces[next].Next)
            {
                ref readonly var piece = ref pieces[next];
                from.Slice(piece.First * 4, piece.Count * 4).CopyTo(vertices.AsSpan(quadCount * 4));
                quadCount += piece.Count;
            }
        }
    }

    private static Box BoxOf(ReadOnlySpan<Vertex> corners, int quad)
    {
        var a = Vector128.LoadUnsafe(in corners[quad * 4].X);
        var b = Vector128.LoadUnsafe(in corners[quad * 4 + 1].X);
        var c = Vector128.LoadUnsafe(in corners[quad * 4 + 2].X);
        var d = Vector128.LoadUnsafe(in corners[quad * 4 + 3].X);
        var min = Vector128.Floor(Vector128.Min(Vector128.Min(a, b), Vector128.Min(c, d)));
        var max = Vector128.Ceiling(Vector128.Max(Vector128.Max(a, b), Vector128.Max(c, d)));
        return new Box(min[0], min[1], max[0], max[1]);
    }

    /// <summary>A rectangle of whole window pixels: two that only share an edge cover nothing of each other.</summary>
    private readonly record struct Box(float Left, float Bottom, float Right, float Top)
    {
        public bool Overlaps(Box other) =>
            Left < other.Right && other.Left < Right && Bottom < other.Top && other.Bottom < Top;
        public Box Grown(float by) => new(Left - by, Bottom - by, Right + by, Top + by);
        public Box With(Box o) =>
            new(Math.Min(Left, o.Left), Math.Min(Bottom, o.Bottom), Math.Max(Right, o.Right), Math.Max(Top, o.Top));
    }

    /// <summary>Neighbouring quads of one batch, and the number of the next piece in their group.</summary>
    private struct Piece(Box box, int first)
    {
        public Box Box = box;
        public int First = first, Count, Next;
    }

    private struct Group
    {
        public Box Box;
        public int First, Last;
    }
}
