/*
 * Checks labels in a running TestGame, by the pixels they leave and by the work they cause. Make
 * puts a label on the shared canvas, which has a scale of 2 unless a test changes it; Draw runs
 * one frame and paints the window's draw list into a Picture. Tests about caching compare the
 * layout's identity or the memory allocated instead of looking at pixels.
 */
using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Tests;

public sealed class LabelTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly Canvas canvas = new SceneObject("Canvas").Add<Canvas>();

    public LabelTests() => canvas.ScaleFactor = 2;

    public void Dispose() => game.Dispose();

    private Label Make(string text)
    {
        var label = new SceneObject("label", canvas.Object).Add<Label>();
        label.Text = text;
        return label;
    }

    /// <summary>
    /// The frame has to run first, because Shown is read right after it. The background is black,
    /// so a pixel with another colour belongs to a letter.
    /// </summary>
    private Picture Draw()
    {
        game.Frame();
        var picture = new Picture(game.Window.Width, game.Window.Height, new Color32(0, 0, 0));
        picture.Draw(game.Window.Shown!);
        return picture;
    }

    [Fact]
    public void A_label_keeps_its_key_and_measures_what_it_shows()
    {
        Label.Translator = key => key + " (de)";
        var panel = new SceneObject("panel") { Width = 60 };
        panel.Add<Column>();
        // The panel is 60 wide and has a Column, which makes the label wrap and the panel follow
        // the label's height.
        var label = new SceneObject("label", panel).Add<Label>();
        label.Key = "Ship";
        // Reading the key must give "Ship" and not the translated text, or this line would turn
        // the label into "Ship (de) (de)".
        label.Key = label.Key;
        Assert.Equal("Ship (de)", label.Text);
        var one = label.Object.Height;
        label.Text = "Many more words than fit into one line";
        // No frame has run since the text was set: the height must be up to date as soon as it is
        // read.
        Assert.True(label.Object.Height > one * 2);
        Assert.Equal(label.Object.Height, label.Layout.Size.Y);
        Assert.Equal(panel.Height, label.Object.Height);
    }

    [Fact]
    public void Tagged_letters_have_their_own_colour_and_others_the_labels_colour()
    {
        var label = Make("I<color=lime>I</color>");
        // With two label colours in turn, the first letter has to change while the tagged one
        // stays lime. A blended pixel at an edge would add a third colour and fail the test, too.
        foreach (var color in new[] { new Color32(0, 0, 255), new Color32(200, 0, 0) })
        {
            label.Color = new Color(color.R / 255f, color.G / 255f, color.B / 255f);
            var colors = Seen(Draw());
            Assert.Equal([color, new Color32(0, 255, 0)], colors);
        }

        // The columns are searched from left to right and Distinct keeps the order of first sight,
        // so the colour of the left letter comes first.
        static List<Color32> Seen(Picture picture) =>
            (from x in Enumerable.Range(0, picture.Width) from y in Enumerable.Range(0, picture.Height)
             let p = picture[x, y] where p != new Color32(0, 0,
                 0) select p).Distinct().ToList();
    }

    [Fact]
    public void Pixel_letters_are_never_blurred()
    {
        Fonts.Current = new Fonts([]);
        Make("Repair <size=6>12</size> <size=14>Ünï</size>").Wraps = false;
        // Scales that aren't whole numbers are the hard case, since the pixels of a letter don't
        // fall evenly on those of the window. Blurring would show as a red between 0 and 255.
        foreach (var scale in new[] { 1, 1.5f, 2, 3 })
        {
            canvas.ScaleFactor = scale;
            var picture = Draw();
            for (var i = 0; i < picture.Width * picture.Height; i++)
                Assert.True(picture[i % picture.Width, i / picture.Width].R is 0 or 255);
        }
    }

    /// <summary>
    /// The look also draws what is near a letter on its page: another letter close beside it would show, too.
    /// </summary>
    [Fact]
    public void An_outline_has_room_around_each_letter()
    {
        var label = Make("HP: 11.5");
        label.Object.AnchoredPosition = new(100, 100);
        // The order matters: a tuple is evaluated from left to right, so Bounds reads the vertices
        // of the frame that Draw has just shown.
        var (plain, narrow) = (Draw(), Bounds());
        label.Material = new Material("outlined");
        label.Material.Set("_OuterOutlineFade", 1f);
        label.Material.Set("_OuterOutlineWidth", 1f);
        var outlined = Draw();
        Assert.Equal(narrow.Wider(1), Bounds());
        // Picture knows nothing of materials and paints just texture and colour. The widened quads
        // must therefore give the same pixels as before, which holds only if the added border is
        // empty on the page.
        for (var i = 0; i < plain.Width * plain.Height; i++)
            Assert.Equal(plain[i % plain.Width, i / plain.Width], outlined[i % plain.Width, i / plain.Width]);

        Rect Bounds()
        {
            var corners = game.Window.Shown!.Vertices.ToArray();
            return Rect.Between(new(corners.Min(static c => c.X), corners.Min(static c => c.Y)),
                new(corners.Max(static c => c.X), corners.Max(static c => c.Y)));
        }
    }

    [Fact]
    public void A_moving_camera_neither_wraps_the_text_nor_lays_it_out_again()
    {
        // This label has no canvas above it and is seen by the camera alone, so its size on the
        // screen changes with OrthographicSize.
        var eye = new SceneObject("eye") { LocalPosition = new(0, 0, -100) }.Add<Camera>();
        var label = new SceneObject("name").Add<Label>();
        label.Text = "Engine room";
        game.Frame();
        var layout = label.Layout;
        // Growing by a tenth from 100 to below 800 gives 22 sizes. Assert.Same fails even for a
        // new layout with equal contents.
        for (var size = 100f; size < 800; size *= 1.1f)
        {
            eye.OrthographicSize = size;
            game.Frame();
            Assert.Same(layout, label.Layout);
        }
        Assert.Equal(1, layout.LineCount);
    }

    [Fact]
    public void Unchanged_text_costs_nothing()
    {
        // The texts are built before the measurement, so that only the work of labels and frames
        // is counted. Each label is asked for two widths in turn, and neither answer may push out
        // the other at the price of an allocation.
        var labels = Enumerable.Range(0, 20).Select(i => Make($"Crew member <color=lime>{i}</color>")).ToArray();
        void Run()
        {
            for (var i = 0; i < 10; i++)
            {
                foreach (var label in labels)
                {
                    label.Text = label.Text;
                    _ = (label.Layout, label.NaturalSize(500), label.NaturalSize(30));
                }
                game.Frame();
            }
        }
        // The first run may allocate, as it lays out the texts and fills what is kept for later.
        // Only the second is measured.
        Run();
        Assert.Equal(0, Memory.AllocatedBy(Run));
    }
}
