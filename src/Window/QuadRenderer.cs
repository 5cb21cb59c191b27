/*
 * Turns one draw list into graphics calls. Draw lets the arranger put vertices and batches in
 * order, Upload copies the vertices into fixed-size buffers, and DrawQuads then draws each batch
 * by its place in that same order. Shader, blend mode and clip are tracked in locals during the
 * loop, so they are switched where a batch differs from the one before. Buffers and shaders are
 * made when first needed and kept for later frames until Dispose. Everything here needs the
 * window's open graphics context.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Quorvane.Engine;
using Raylib_cs;

namespace Quorvane.Window;

/// <summary>Sends a draw list to the graphics card: the corners once a frame, then one call a batch.</summary>
internal sealed unsafe class QuadRenderer : IDisposable
{
    // Indices are 16 bits wide, so corners go into buffers of at most 65,536.
    private const int QuadsInBuffer = 16384;
    private const int UnsignedShort = 0x1403;

    /// <summary>
    /// Entry n holds the quads from n * 16,384 on. Upload adds entries and DrawQuads finds them by
    /// that division, so their order must not change.
    /// </summary>
    private readonly List<(uint Array, uint Buffer)> buffers = [];
    private readonly TextureStore textures = new();
    private readonly DrawOrder order = new();

    /// <summary>A shader for each combination of parts, of which Scroll is the last.</summary>
    private readonly LookShader?[] shaders = new LookShader?[2 * (int)LookParts.Scroll];
    /// <summary>
    /// One index buffer serves every vertex array, since the numbers in it count from the start of
    /// whichever vertex buffer it is used with.
    /// </summary>
    private readonly uint indices;

    /// <summary>The corners of the two triangles that make a quad.</summary>
    private static ReadOnlySpan<int> Triangles => [0, 1, 2, 0, 2, 3];

    public QuadRenderer()
    {
        var corners = new ushort[QuadsInBuffer * Triangles.Length];
        for (var i = 0; i < corners.Length; i++)
        {
            var quad = i / Triangles.Length;
            // For i = 11, quad is 1 and the last entry of Triangles is 3, which gives corner 7.
            // The largest number is 16,383 * 4 + 3 = 65,535, just within a ushort.
            corners[i] = (ushort)(quad * 4 + Triangles[i % Triangles.Length]);
        }
        fixed (ushort* data = corners) indices =
            Rlgl.LoadVertexBufferElement(data, corners.Length * sizeof(ushort), dynamic: false);
    }

    public void Draw(DrawList picture, Vector2 window)
    {
        textures.BeginFrame();
        order.Arrange(picture);
        // The batches' quad numbers refer to the arranged vertices, so these must be uploaded
        // before the first batch is drawn.
        Upload(order.Vertices);
        // Quads count whichever way their corners turn, and without a depth test a later batch
        // covers an earlier one.
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableDepthTest();
        Rlgl.EnableColorBlend();

        // A float is too coarse for the seconds of a long game. Once an hour they start again from 0, and a glow may
        // jump.
        var seconds = (float)(picture.Seconds % 3600);
        // Null makes the first batch enable its shader, which also hands over this frame's window
        // size and time.
        LookShader? shader = null;
        var clip = ClipRect.None;
        var additive = false;
        Rlgl.SetBlendMode(BlendMode.Alpha);
        foreach (ref readonly var batch in order.Batches)
        {
            var texture = textures.Get(batch.Texture);
            if (additive != batch.IsAdditive)
            {
                // Another blend mode switches the library's own shader on.
                additive = batch.IsAdditive;
                Rlgl.SetBlendMode(additive ? BlendMode.Additive : BlendMode.Alpha);
                shader = null;
            }
            // The ref points at the array's slot, so the assignment below stores the new shader
            // there for later batches and frames.
            ref var needed = ref shaders[(int)batch.Parts];
            needed ??= new LookShader(batch.Parts);
            if (needed != shader)
            {
                shader = needed;
                shader.Enable(window, seconds);
            }
            // The clip starts as None because the scissor test is off between frames; the end of
            // this method sees to that.
            if (batch.Clip != clip)
            {
                clip = batch.Clip;
                SetClip(clip);
            }
            shader.SetTexture(texture);
            if (batch.Look != null) shader.SetValues(batch.Look, batch.OwnValues);
            if (batch.Mask is { } mask) shader.SetMask(mask, textures.Get(mask.Texture));
            DrawQuads(batch.FirstQuad, batch.QuadCount);
        }
        if (clip != ClipRect.None) Rlgl.DisableScissorTest();
        if (additive) Rlgl.SetBlendMode(BlendMode.Alpha);
        // Unbinds what the batches left behind, so that the library's own drawing doesn't run into
        // it. Slot 0 is made active first because DisableTexture works on the active slot.
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.ActiveTextureSlot(0);
        Rlgl.DisableTexture();
    }

    public void FreeTextures() => textures.FreeUnused();

    /// <summary>
    /// Must run before the window closes, while the graphics context still exists.
    /// </summary>
    public void Dispose()
    {
        textures.Dispose();
        foreach (var (array, buffer) in buffers)
        {
            Rlgl.UnloadVertexArray(array);
            Rlgl.UnloadVertexBuffer(buffer);
        }
        Rlgl.UnloadVertexBuffer(indices);
        foreach (var shader in shaders) shader?.Dispose();
    }

    private static void SetClip(ClipRect clip)
    {
        if (clip == ClipRect.None)
        {
            Rlgl.DisableScissorTest();
            return;
        }
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(clip.X, clip.Y, clip.Width, clip.Height);
    }

    private void Upload(ReadOnlySpan<Vertex> corners)
    {
        // With 100,000 corners the first part takes 65,536 and the second 34,464. Without corners
        // the loop doesn't run.
        for (int part = 0, first = 0; first < corners.Length; part++, first += QuadsInBuffer * 4)
        {
            // The part number grows by one a pass, so one new buffer is enough here.
            if (part == buffers.Count) buffers.Add(NewBuffer());
            var some = MemoryMarshal.AsBytes(corners[first..Math.Min(corners.Length, first + QuadsInBuffer * 4)]);
            fixed (byte* data = some) Rlgl.UpdateVertexBuffer(buffers[part].Buffer, data, some.Length,
                offset: 0);
        }
    }

    /// <summary>
    /// Splits a batch that crosses from one buffer into the next. With first = 16,380 and count =
    /// 10 it draws 4 quads from the end of buffer 0, then 6 from the start of buffer 1.
    /// </summary>
    private void DrawQuads(int first, int count)
    {
        while (count > 0)
        {
            var start = first % QuadsInBuffer;
            var some = Math.Min(count, QuadsInBuffer - start);
            Rlgl.EnableVertexArray(buffers[first / QuadsInBuffer].Array);
            Rlgl.DrawVertexArrayElements(start * Triangles.Length, some * Triangles.Length, buffer: null);
            first += some;
            count -= some;
        }
    }

    private (uint, uint) NewBuffer()
    {
        var array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        // Reserves room for 65,536 corners without filling it. The offsets below must match the
        // layout of Vertex.
        var buffer = Rlgl.LoadVertexBuffer(buffer: null, QuadsInBuffer * 4 * sizeof(Vertex), dynamic: true);
        // The fields of a corner, with their places in it: its own place, that in the texture, colour and source.
        Rlgl.SetVertexAttribute(0, 2, Rlgl.FLOAT, normalized: false, sizeof(Vertex), 0);
        Rlgl.EnableVertexAttribute(0);
        Rlgl.SetVertexAttribute(1, 2, Rlgl.FLOAT, normalized: false, sizeof(Vertex), 8);
        Rlgl.EnableVertexAttribute(1);
        Rlgl.SetVertexAttribute(2, 4, Rlgl.UNSIGNED_BYTE, normalized: true, sizeof(Vertex), 16);
        Rlgl.EnableVertexAttribute(2);
        Rlgl.SetVertexAttribute(3, 4, UnsignedShort, normalized: false, sizeof(Vertex), 20);
        Rlgl.EnableVertexAttribute(3);
        // The vertex array remembers the index buffer bound while it is active, so this must come
        // before DisableVertexArray.
        Rlgl.EnableVertexBufferElement(indices);
        Rlgl.DisableVertexArray();
        return (array, buffer);
    }
}
