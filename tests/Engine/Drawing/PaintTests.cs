/*
 * Draws small scenes in a headless game and checks the vertices and batches that its window was
 * last shown. Most tests place coloured blocks with Block, and Drawn turns a frame into text that
 * gives each quad's colour and corner in drawing order. The window is 200 by 100 with y upwards,
 * so the middle is at 100,50 and a block of size 10 placed there starts at 95,45. Each test has
 * its own game, disposed of afterwards.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Tests;

public sealed class PaintTests : IDisposable
{
    private readonly TestGame game = new(200, 100);

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Drawn knows a block by its colour alone, so these must differ in more than alpha.
    /// </summary>
    private static readonly Color[] Colors = [new(1, 0, 0), new(0, 1, 0), new(0, 0, 1), new(1, 1, 0)];

    private static Image Block(SceneObject? parent, int color, float x = 0, float y = 0, float depth = 0,
        float size = 10)
    {
        var image = new SceneObject("block " + color,
            parent)
        { LocalPosition = new(x, y, depth), SizeDelta = new(size, size) }.Add<Image>();
        image.Color = Colors[color];
        return image;
    }

    /// <summary>The colours in drawing order with the lower left corners of their quads.</summary>
    private string Drawn()
    {
        game.Frame();
        var vertices = game.Window.Shown!.Vertices;
        var found = new List<string>();
        for (var i = 0; i < vertices.Length; i += 4)
        {
            // Alpha is cleared on both sides so that a faded block is still recognised. A colour
            // that isn't in the list shows up as -1.
            var shown = vertices[i].Color with { A = 0 };
            var color = Array.FindIndex(Colors, c => c.To32() with { A = 0 } == shown);
            found.Add(FormattableString.Invariant($"{color}@{vertices[i].X:0.#},{vertices[i].Y:0.#}"));
        }
        return string.Join(" ", found);
    }

    private static SceneObject AddCamera(bool perspective = false)
    {
        var thing = new SceneObject("camera") { LocalPosition = new(0, 0, -100) };
        var camera = thing.Add<Camera>();
        camera.IsPerspective = perspective;
        // With this angle the view is as high as it is far away. The camera stands 100 off, so at
        // depth 0 it sees 100 units on 100 pixels, and one unit is one pixel.
        camera.FieldOfView = 2 * MathF.Atan(0.5f) * 180 / MathF.PI;
        return thing;
    }

    [Fact]
    public void Between_two_steps_of_the_scale_moving_things_and_their_children_keep_to_whole_pixels()
    {
        var camera = AddCamera().Get<Camera>()!;
        camera.PixelsPerUnit = 1.48f;
        var ship = new SceneObject("ship") { SizeDelta = new(25, 25), SnapsToPixels = true };
        Block(ship, 0, 3);
        var apart = new HashSet<float>();
        foreach (var scale in (float[])[0, 1.48f])
        {
            camera.UnevenScale = scale;
            apart.Clear();
            for (var i = 0; i < 20; i++)
            {
                ship.LocalPosition = new(i * 0.13f, i * 0.07f, 0);
                game.Frame();
                // The ship has no picture, so the first vertex is its child's. Only the part
                // behind the point is kept: it varies when the ship moves freely and stays the
                // same when it moves by whole pixels. It needn't be zero, as the child sits 4.44
                // pixels off.
                apart.Add(MathF.Round(game.Window.Shown!.Vertices[0].X % 1, 3));
            }
            Assert.Equal(scale == 0, apart.Count > 1);
        }
    }

    [Fact]
    public void The_world_is_drawn_by_layer_order_and_depth_and_a_canvas_by_its_tree()
    {
        AddCamera();
        Block(null, 0, depth: -5);
        Block(null, 1, depth: 5);
        Block(null, 2).SortingLayer = SortingLayer.Background;
        Block(null, 3).SortingOrder = 1;
        // The background layer comes first, then order 0 from far to near, with depth 5 before -5,
        // and order 1 last. DrawnAt gives the reverse, the front one first.
        Assert.Equal("2@95,45 1@95,45 0@95,45 3@95,45", Drawn());
        Assert.Equal(["block 3", "block 0", "block 1", "block 2"], FromTheFront());

        var canvas = new SceneObject("canvas");
        canvas.Add<Canvas>().Kind = CanvasKind.World;
        foreach (var top in World.Current.FindAll<Image>()) top.Object.SetParent(canvas);
        // Inside the canvas the layer, order and depth set above no longer count; the order of the
        // children does, as SetLast then shows.
        Assert.Equal("0@95,45 1@95,45 2@95,45 3@95,45", Drawn());
        canvas.Children[0].SetLast();
        Assert.Equal("1@95,45 2@95,45 3@95,45 0@95,45", Drawn());
        Assert.Equal(["block 0", "block 3", "block 2", "block 1"], FromTheFront());

        IEnumerable<string> FromTheFront() => game.Loop.DrawnAt(new(100, 50)).Select(static thing => thing.Name);
    }

    [Fact]
    public void A_perspective_camera_shrinks_distant_things()
    {
        AddCamera(perspective: true);
        Block(null, 0, x: 10, depth: 0, size: 20);
        Block(null, 1, x: 10, depth: 100, size: 20);
        // Block 1 is twice as far off, so its size and its distance from the middle are halved:
        // centre 105 and half a width of 5 give 100. Back at that depth, 10 pixels are 20 units.
        Assert.Equal("1@100,45 0@100,40", Drawn());
        Assert.Equal(20, Camera.Main!.ToWorld(new(110, 50), 100).X, 1e-3);
    }

    [Fact]
    public void A_camera_draws_only_the_layers_that_it_sees()
    {
        AddCamera().Get<Camera>()!.SeesLayers = 1 << 3;
        Block(null, 0);
        Block(null, 1).Object.Layer = 3;
        Assert.Equal("1@95,45", Drawn());
    }

    [Fact]
    public void Draw_offsets_are_seen_by_the_player_only()
    {
        AddCamera();
        var ship = new SceneObject("ship") { LocalPosition = new(20, 0, 0), LocalScale = new(-1, 1, 1) };
        var room = Block(ship, 0, x: 10);
        ship.DrawOffset.Place = new(5, 3);
        // The mirrored ship puts the block at 20 - 10 = 10, thus from 105 to 115 on screen, and
        // the offset adds 5 and 3 unmirrored. The first corner is still the left one despite the
        // negative scale.
        Assert.Equal("0@110,48", Drawn());
        Assert.Equal(new Vector3(10, 0, 0), room.Object.Position);
        Assert.Equal(110, game.Window.Shown!.Vertices[0].X);
    }

    [Fact]
    public void Masks_clip_and_groups_fade()
    {
        var canvas = new SceneObject("canvas");
        canvas.Add<Canvas>();
        var list = new SceneObject("list", canvas) { SizeDelta = new(40, 20) };
        list.Add<Mask>();
        list.Add<OpacityGroup>().Alpha = 0.5f;
        Block(list, 0);
        Block(list, 1, y: 30);
        // The mask spans 40 to 60 in height and block 1 spans 75 to 85, so it isn't drawn at all.
        Assert.Equal("0@95,45", Drawn());
        Assert.Equal(new ClipRect(80, 40, 40, 20), game.Window.Shown!.Batches[0].Clip);
        Assert.Equal(128, game.Window.Shown.Vertices[0].Color.A);
    }

    [Fact]
    public void A_sliced_sprite_keeps_its_corners()
    {
        var canvas = new SceneObject("canvas");
        canvas.Add<Canvas>();
        var image = Block(canvas, 0, size: 30);
        image.Sprite = new Sprite
        {
            Texture = new Texture("frame", () => null), X = 5, Y = 7, Width = 9, Height = 9, Border = new Edges(3)
        };
        image.Kind = ImageKind.Sliced;
        game.Frame();
        var v = game.Window.Shown!.Vertices;
        // Nine parts of four corners. The image covers 85 to 115 and 35 to 65, and its borders
        // stay 3 pixels wide on screen as in the texture. Corner 0 opens the upper left part; 16
        // and 18 are opposite corners of the middle one. V grows downwards, against Y.
        Assert.Equal(36, v.Length);
        Assert.Equal((85f, 62f, 5f, 10f), (v[0].X, v[0].Y, v[0].U, v[0].V));
        Assert.Equal((88f, 38f, 8f, 13f), (v[16].X, v[16].Y, v[16].U, v[16].V));
        Assert.Equal((112f, 62f, 11f, 10f), (v[18].X, v[18].Y, v[18].U, v[18].V));
    }

    /// <summary>In a window of scale 1; the finer picture has three pixels for one.</summary>
    [Theory]
    [InlineData("item.medkit", 2.5f, ImageKind.Simple, 3)]
    [InlineData("item.medkit", 2.4f, ImageKind.Simple, 1)]
    [InlineData("item.medkit", 5, ImageKind.Sliced, 1)]
    [InlineData("item.medkit", 5, ImageKind.Tiled, 1)]
    [InlineData("item.medkit", 5, ImageKind.Simple, 1, CanvasKind.World)]
    [InlineData("item.nobody", 5, ImageKind.Simple, 1)]
    public void Enlarged_images_are_drawn_from_their_finer_picture(string key, float scale, ImageKind kind, int pixels,
        CanvasKind where = CanvasKind.Overlay)
    {
        AddCamera();
        var canvas = new SceneObject("canvas");
        canvas.Add<Canvas>().Kind = where;
        var image = new SceneObject("image", canvas) { LocalScale = new(scale, scale, 1) }.Add<Image>();
        image.Sprite = new Sprite
        {
            Name = key, Texture = new Texture("usual", () => null), Width = 24, Height = 24, Border = new Edges(3)
        };
        image.Kind = kind;
        game.Frame();
        var corners = game.Window.Shown!.Vertices.ToArray();
        // The finer picture spans 72 texture pixels instead of 24, while the size on screen must
        // stay the same.
        Assert.Equal(24 * pixels, corners.Max(static v => v.U) - corners.Min(static v => v.U));
        Assert.Equal(24 * scale, corners.Max(static v => v.X) - corners.Min(static v => v.X), 1f);
        Assert.Equal(pixels == 1, game.Window.Shown.Batches[0].Texture!.Name == "usual");

        image.Object.LocalScale = Vector3.One;
        game.Frame();
        Assert.Equal("usual", game.Window.Shown!.Batches[0].Texture!.Name);
    }

    /// <summary>
    /// By the corners that the shown part reaches: the image goes from 85,35 to 115,65, with y upwards.
    /// </summary>
    [Theory]
    [InlineData(FillMethod.FromLeft, 0.5f, "85..100 35..65", 0.5)]
    [InlineData(FillMethod.FromBelow, 0.5f, "85..115 35..50", 0.5)]
    [InlineData(FillMethod.Clockwise, 0.125f, "100..115 50..65", 0.125)]
    [InlineData(FillMethod.Clockwise, 0.25f, "100..115 50..65", 0.25)]
    [InlineData(FillMethod.Clockwise, 0.5f, "100..115 35..65", 0.5)]
    [InlineData(FillMethod.Clockwise, 1, "85..115 35..65", 1)]
    public void Each_fill_method_shows_its_own_part_of_an_image(FillMethod method, float fill, string reaches,
        double part)
    {
        var canvas = new SceneObject("canvas");
        canvas.Add<Canvas>();
        var image = Block(canvas, 0, size: 30);
        (image.Kind, image.FillMethod, image.Fill) = (ImageKind.Filled, method, fill);
        image.Sprite = new Sprite { Texture = new Texture("ring", () => null), X = 5, Y = 7, Width = 10, Height = 10 };
        game.Frame();
        var corners = game.Window.Shown!.Vertices.ToArray();
        Assert.Equal(reaches,
            $"{corners.Min(static v => v.X):0}..{corners.Max(static v => v.X):0} {corners.Min(static v => v.Y):0}..{corners.Max(static v => v.Y):0}");
        // The reach alone can't tell an eighth from a quarter, as both touch the same corner. So
        // the quads' areas are added up, each by the cross products of its neighbouring corners:
        // an eighth of 900 is 112.5.
        Assert.Equal(part * 900, corners.Chunk(4).Sum(static quad =>
            Math.Abs(quad.Select((v, i) => v.X * quad[(i + 1) % 4].Y - quad[(i + 1) % 4].X * v.Y).Sum()) / 2), 0.5);
        // Ten texture pixels cover 30 on screen, so each corner must lie at three times its
        // texture offset. This fails if a partial fill squeezes the picture instead of cutting it.
        Assert.All(corners, static v => Assert.Equal((v.X, v.Y), (85 + (v.U - 5) * 3, 65 - (v.V - 7) * 3)));
    }

    [Fact]
    public void Graphics_that_look_alike_are_drawn_together()
    {
        AddCamera();
        var blocks = Enumerable.Range(0, 4).Select(i => Block(null, i)).ToArray();
        // Each block gets its own copy, so batches can only be joined by comparing values, not
        // references.
        foreach (var block in blocks) block.Material = Materials.Current.Find("hsbMATERIAL")!.Copy();
        int Batches()
        {
            game.Frame();
            return game.Window.Shown!.Batches.Length;
        }

        Assert.Equal(1, Batches());
        foreach (var block in blocks) block.OwnValues.Set("_PixelOutlineColor", Color.Black);
        // An outline colour without a width changes nothing visible, so it must not cost the batch
        // its plain look.
        Assert.Null(game.Window.Shown!.Batches[0].Look);
        foreach (var block in blocks) block.OwnValues.Set("_PixelOutlineWidth", 1f);
        Assert.Equal(1, Batches());
        Assert.NotNull(game.Window.Shown!.Batches[0].Look);
        blocks[2].Material!.Set("_Hue", 0.5f);
        // The drawing order has to hold, so the odd third block splits the rest into two before it
        // and one after.
        Assert.Equal(3, Batches());
        blocks[2].Material!.Set("_Hue", 0f);
        Assert.Equal(1, Batches());
    }

    [Fact]
    public void An_idle_frame_allocates_nothing()
    {
        AddCamera();
        for (var i = 0; i < 50; i++) Block(null, i % 4, x: i, depth: i % 7);
        // These frames let buffers grow to their size before the measuring starts.
        game.Frames(20);
        Assert.Equal(0, Memory.AllocatedBy(() => game.Frames(50)));
    }
}
