using System.Numerics;

namespace Quorvane.Engine;

/// <summary>The quads of one graphic in its own units, kept until it changes. Runs of one texture each.</summary>
public sealed class QuadList
{
    internal Vertex[] Vertices = new Vertex[4];
    internal (Texture? Texture, int FirstQuad, int Count)[] Runs = new (Texture?, int, int)[1];
    internal int QuadCount;
    internal int RunCount;
    internal Vector2 Min;
    internal Vector2 Max;

    public void Clear()
    {
        QuadCount = 0;
        RunCount = 0;
        Min = new Vector2(float.MaxValue);
        Max = new Vector2(float.MinValue);
    }

    /// <summary>An upright rectangle; texture places in pixels from the top left.</summary>
    public void Add(Texture? texture, Rect place, Rect source, Color32 color)
    {
        var quad = MakeRoom(texture);
        float top = source.Y, bottom = source.Y + source.Height, left = source.X, right = source.X + source.Width;
        quad[0] = new Vertex { X = place.X, Y = place.Y, U = left, V = bottom, Color = color };
        quad[1] = new Vertex { X = place.XMax, Y = place.Y, U = right, V = bottom, Color = color };
        quad[2] = new Vertex { X = place.XMax, Y = place.YMax, U = right, V = top, Color = color };
        quad[3] = new Vertex { X = place.X, Y = place.YMax, U = left, V = top, Color = color };
        Cover(new Vector2(place.X, place.Y));
        Cover(new Vector2(place.XMax, place.YMax));
    }

    /// <summary>Adds a quad with any four corners: lower left, lower right, upper right, upper left.</summary>
    public void Add(Texture? texture, in Vertex a, in Vertex b, in Vertex c, in Vertex d)
    {
        var quad = MakeRoom(texture);
        quad[0] = a;
        quad[1] = b;
        quad[2] = c;
        quad[3] = d;
        foreach (ref readonly var corner in quad) Cover(new Vector2(corner.X, corner.Y));
    }

    private void Cover(Vector2 point)
    {
        Min = Vector2.Min(Min, point);
        Max = Vector2.Max(Max, point);
    }

    /// <summary>Adds a quad whose corners the caller fills in.</summary>
    private Span<Vertex> MakeRoom(Texture? texture)
    {
        if (RunCount > 0 && Runs[RunCount - 1].Texture == texture) Runs[RunCount - 1].Count++;
        else
        {
            if (RunCount == Runs.Length) Array.Resize(ref Runs, RunCount * 2);
            Runs[RunCount] = (texture, QuadCount, Count: 1);
            RunCount++;
        }
        if ((QuadCount + 1) * 4 > Vertices.Length) Array.Resize(ref Vertices, Vertices.Length * 2);
        var room = Vertices.AsSpan(QuadCount * 4, 4);
        QuadCount++;
        return room;
    }
}
