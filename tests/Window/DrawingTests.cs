/*
 * Draws quads through the window and compares the colours that come back. A test usually queues
 * quads on a TestCanvas and calls Draw, which returns a function that gives the colour at a window
 * position. The queue outlives Draw, so a second Draw repeats the earlier quads along with new
 * ones unless the list is cleared. Work on the window goes through fixture.Do, while the batching
 * test looks at the result of DrawOrder without drawing, and the memory test fills a TextureStore
 * of its own.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Kit;
using Quorvane.Window;
using static Quorvane.Tests.TestCanvas;
using Color32 = Quorvane.Engine.Color32;

namespace Quorvane.Tests;

/// <summary>
/// xUnit runs the tests of one collection one after another, which matters because they share the
/// window of the fixture.
/// </summary>
[Collection("Window")]
public sealed class DrawingTests(WindowFixture fixture)
{
    /// <summary>
    /// Two separate objects, so that the batching test has two textures to tell apart although both
    /// are made alike.
    /// </summary>
    private static readonly Texture Row = Picture(), Letters = Picture();

    [Fact]
    public void Quads_textures_clips_and_masks_land_where_they_should() => fixture.Do(() =>
    {
        var canvas = new TestCanvas(fixture);
        canvas.Quad(10, 10, 40, Picture());
        canvas.Quad(100, 10, 40, clip: new ClipRect(100, 10, 20, 40));
        // The matrix takes window positions to picture pixels and turns y over: (220, 30) becomes
        // (20, 20), then (2, -2), then (2, 2), in the opaque middle. (202, 12) ends at (0.2, 3.8),
        // in a clear corner, so the quad is hidden there.
        var inside = new DrawMask
        {
            Texture = Picture(), ToTexture = Matrix3x2.CreateTranslation(-200, -10)
            * Matrix3x2.CreateScale(0.1f, -0.1f) * Matrix3x2.CreateTranslation(0, 4)
        };
        canvas.Quad(200, 10, 40, mask: inside);
        // Moving up by 60 first reuses the same mapping: (220, 90) meets the middle again and
        // (202, 72) the corner. ShowsOutside swaps which of the two stays visible.
        canvas.Quad(200, 70, 40, mask: new DrawMask
        {
            Texture = inside.Texture, ToTexture = Matrix3x2.CreateTranslation(0, -60) * inside.ToTexture,
            ShowsOutside = true
        });
        var at = canvas.Draw();

        Assert.Equal(Back, at(12, 12));
        Assert.Equal(Red, at(25, 25));
        Assert.Equal(Green, at(25, 35));
        Assert.Equal(Color32.White, at(110, 20));
        Assert.Equal(Back, at(130, 20));
        Assert.Equal(Color32.White, at(220, 30));
        Assert.Equal(Back, at(202, 12));
        Assert.Equal(Back, at(220, 90));
        Assert.Equal(Color32.White, at(202, 72));
    });

    [Fact]
    public void Thousands_of_sprites_each_keep_their_place_and_an_idle_frame_allocates_nothing() => fixture.Do(() =>
    {
        var canvas = new TestCanvas(fixture);
        var (one, other) = (Picture(filled: true), Picture(filled: true));
        // The divisors are different primes below 256, so the casts lose nothing and a colour
        // comes back only after 251 * 241 * 239 sprites.
        static Color32 ColorOf(int i) => new((byte)(i % 251), (byte)(i % 241), (byte)(i % 239));
        // Two by two pixels each, 160 in a row, and now and then another texture.
        for (var i = 0; i < 16000; i++)
            canvas.Quad(i % 160 * 2, i / 160 * 2, 2, i % 100 == 0 ? one : null, color: ColorOf(i));
        // Those beyond the first buffer's end are drawn over the first ones.
        for (var i = 16000; i < 20000; i++)
            canvas.Quad(i % 160 * 2, (i - 16000) / 160 * 2, 2, i % 100 == 0 ? other : null, color: ColorOf(i));
        var at = canvas.Draw();
        // With four vertices a quad, sprite 16384 starts at vertex 65536, the first that 16 bits
        // can't number, hence its neighbours here. None of these is a multiple of 100, so they
        // have no texture and keep their exact colour; 4001, 9999 and 15999 lie beyond the 4000
        // places that are drawn over.
        foreach (var i in new[] { 4001, 9999, 15999, 16001, 16383, 16384, 16385, 19999 })
            Assert.Equal(ColorOf(i), at(i % 160 * 2 + 1, (i < 16000 ? i : i - 16000) / 160 * 2 + 1));

        var input = new InputFrame();
        void Run()
        {
            for (var i = 0; i < 5; i++)
            {
                fixture.Window.ReadInput(input);
                fixture.Window.Show(canvas.List, Back);
            }
        }
        // The first run gets one-time allocations out of the way, so that the second measures
        // frames that repeat.
        Run();
        Assert.Equal(0, Memory.AllocatedBy(Run));
    });

    [Fact]
    public void Sprites_drawn_together_cover_each_other_as_if_drawn_one_by_one() => fixture.Do(() =>
    {
        var canvas = new TestCanvas(fixture);
        Texture[] pictures = [Picture(filled: true), Picture(filled: true), Picture(filled: true)];
        var expected = new Color32[320, 200];
        var random = new Random(7);
        for (var i = 0; i < 600; i++)
        {
            // The upper bounds are exclusive, so a quad ends at 299 + 19 = 318 and 179 + 19 = 198
            // at most, within the 320 by 200 array.
            var (x, y, size) = (random.Next(300), random.Next(180), random.Next(2, 20));
            // Black but for its own number, so that the picture's red and green leave it alone.
            var color = new Color32(0, 0, (byte)(1 + i % 255));
            canvas.Quad(x, y, size, null, color: color);
            // The textures take turns, which tempts the batching to move quads past each other. A
            // quad moved past one it overlaps would change a colour below.
            canvas.Quad(x, y, size / 2, pictures[i % 3], color: new Color32(0, 0, 0));
            for (var row = y; row < y + size; row++)
            {
                for (var column = x; column < x + size; column++)
                    expected[column, row] = column < x + size / 2 && row < y + size / 2 ? new Color32(0, 0, 0) : color;
            }
        }
        var at = canvas.Draw();
        for (var x = 0; x < 320; x++)
        {
            for (var y = 0; y < 200; y++)
            {
                // Places that no quad covered still hold the default and aren't compared.
                if (expected[x, y] != default) Assert.Equal(expected[x, y], at(x, y));
            }
        }
    });

    [Fact]
    public void Rows_with_a_picture_and_a_text_take_only_two_draw_calls()
    {
        var list = new TestCanvas(fixture);
        // A letter quad lies within its own row and touches no other, so drawing the 50 rows first
        // and then the 50 letters looks the same. That leaves two batches, and 100 quads of four
        // vertices make 400.
        for (var i = 0; i < 50; i++)
        {
            list.Quad(10, i * 10, 8, Row);
            list.Quad(12, i * 10 + 2, 4, Letters);
        }
        var order = new DrawOrder();
        order.Arrange(list.List);
        Assert.Equal([Row, Letters], order.Batches.ToArray().Select(static batch => batch.Texture));
        Assert.Equal(400, order.Vertices.Length);
    }

    [Fact]
    public void A_broken_picture_is_reported_and_visible_and_one_still_loading_is_neither() => fixture.Do(() =>
    {
        var errors = new List<string>();
        Log.Current.Add(line => errors.Add(line.Text));
        // As long as this is null, the texture counts as still loading: nothing is drawn and
        // nothing logged.
        byte[]? file = null;
        var late = new Texture("late.jpg", () => file);
        var canvas = new TestCanvas(fixture);
        canvas.Quad(10, 10, 40, new Texture("bad.png", () => new byte[100]));
        canvas.Quad(100, 10, 40, late);
        var at = canvas.Draw();
        Assert.NotEqual(Back, at(30, 30));
        Assert.Equal(Back, at(120, 30));
        Assert.Equal(["The picture bad.png is broken."], errors);

        file = File.ReadAllBytes(WindowFixture.File("red.jpg"));
        // Without this call the store isn't told that the bytes have arrived. The quad is still
        // queued, so drawing again is enough.
        late.Changed();
        Near(Red, canvas.Draw()(120, 30));
    });

    [Fact]
    public void A_changed_picture_is_redrawn_and_a_freed_one_is_read_again() => fixture.Do(() =>
    {
        var canvas = new TestCanvas(fixture);
        var page = Picture(filled: true);
        canvas.Quad(10, 10, 40, page);
        Assert.Equal(Red, canvas.Draw()(45, 45));
        Array.Fill(page.Pixels!.Data, Blue);
        page.Changed();
        Assert.Equal(Blue, canvas.Draw()(45, 45));

        var read = new List<string>();
        Texture File(string name) => new(name, () =>
        {
            read.Add(name);
            return System.IO.File.ReadAllBytes(WindowFixture.File("red.jpg"));
        });
        var (shown, hidden, kept) = (File("shown"), File("hidden"), File("kept"));
        // All three are read at the first draw. The next one shows only "shown", so FreeTextures
        // drops "hidden" but spares "kept" because it is persistent, and "hidden" alone is read a
        // second time.
        kept.Persistent = true;
        foreach (var texture in new[] { shown, hidden, kept }) canvas.Quad(10, 10, 40, texture);
        canvas.Draw();
        canvas.List.Clear();
        canvas.Quad(10, 10, 40, shown);
        canvas.Draw();
        fixture.Window.FreeTextures();
        foreach (var texture in new[] { hidden, kept }) canvas.Quad(10, 10, 40, texture);
        canvas.Draw();
        Assert.Equal(["shown", "hidden", "kept", "hidden"], read);
    });

    [Fact]
    public void Pictures_from_files_share_a_limited_amount_of_memory() => fixture.Do(() =>
    {
        var file = File.ReadAllBytes(WindowFixture.File("red.jpg"));
        using var store = new TextureStore(maxPixels: 2 * 8 * 8);
        uint IdOf(byte[] bytes) => store.Get(new Texture("picture", () => bytes)).Id;
        // Empty bytes yield the id that stands for a broken picture. The third copy gets the same
        // id, as it no longer fits into the 128 pixels, while the first two keep their own.
        var broken = IdOf([]);
        Assert.Equal([false, false, true], Enumerable.Range(0, 3).Select(_ => IdOf(file) == broken));
    });
}
