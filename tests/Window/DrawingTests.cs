using System.Numerics;
using Quorvane.Engine;
using Raylib_cs;
using Color32 = Quorvane.Engine.Color32;
using Material = Quorvane.Engine.Material;

namespace Quorvane.Tests;

public sealed class DrawingTests(WindowFixture fixture) : IClassFixture<WindowFixture>
{
    private static readonly Color32 Red = new(255, 0, 0), Green = new(0, 255, 0), Blue = new(0, 0, 255), Back = new(10, 20, 30);

    /// <summary>Four by four pixels: red with a green upper left corner and a clear border of one pixel.</summary>
    private static Engine.Texture Picture()
    {
        var pixels = new PixelBuffer(4, 4);
        foreach (var (x, y) in new[] { (1, 1), (2, 1), (1, 2), (2, 2) }) pixels.Data[y * 4 + x] = Red;
        pixels.Data[5] = Green;
        return Engine.Texture.FromPixels("test", pixels);
    }

    private static void Quad(DrawList list, float x, float y, float size, Engine.Texture? texture = null, ClipRect? clip = null, DrawMask? mask = null, Material? look = null)
    {
        var corners = list.Add(1, texture, clip ?? ClipRect.None, mask, look, null, look == null ? default : new Rect(0, 0, 4, 4));
        (float, float, float, float)[] places = [(x, y, 0, 4), (x + size, y, 4, 4), (x + size, y + size, 4, 0), (x, y + size, 0, 0)];
        for (var i = 0; i < 4; i++)
        {
            ref var corner = ref corners[i];
            (corner.X, corner.Y, corner.U, corner.V) = places[i];
            corner.Color = Color32.White;
        }
    }

    /// <summary>Draws and reads pixels back, counted from the lower left.</summary>
    private Func<int, int, Color32> Draw(DrawList list)
    {
        var file = Path.GetTempFileName() + ".png";
        fixture.Window.Show(list, Back);
        fixture.Window.SavePicture(file);
        var image = Raylib.LoadImage(file);
        File.Delete(file);
        return (x, y) =>
        {
            var c = Raylib.GetImageColor(image, x, image.Height - 1 - y);
            return new Color32(c.R, c.G, c.B, c.A);
        };
    }

    [Fact]
    public void QuadsTexturesClipsAndMasksLandWhereTheyShould() => fixture.Do(() =>
    {
        var list = new DrawList();
        Quad(list, 10, 10, 40, Picture());
        Quad(list, 100, 10, 40, null, new ClipRect(100, 10, 20, 40));
        var inside = new DrawMask { Texture = Picture(), ToTexture = Matrix3x2.CreateTranslation(-200, -10) * Matrix3x2.CreateScale(0.1f, -0.1f) * Matrix3x2.CreateTranslation(0, 4) };
        Quad(list, 200, 10, 40, null, null, inside);
        Quad(list, 200, 70, 40, null, null, new DrawMask { Texture = inside.Texture, ToTexture = Matrix3x2.CreateTranslation(0, -60) * inside.ToTexture, ShowsOutside = true });
        var at = Draw(list);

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

    public static TheoryData<string, float, int, int, Color32> Looks => new()
    {
        { "_Hue", 1 / 3f, 25, 25, Green },
        { "_Hue", 2 / 3f, 25, 25, Blue },
        { "_Saturation", -1, 25, 25, Color32.White },
        { "_AddColorFade", 1, 25, 25, Color32.White },
        { "_PixelOutlineWidth", 1, 25, 12, Color32.White },
        { "_OuterOutlineFade", 1, 25, 12, Color32.White },
        { "_DirectionalAlphaFadeFade", 1, 25, 25, Back },
    };

    [Theory]
    [MemberData(nameof(Looks))]
    public void ALookChangesThePicture(string property, float value, int x, int y, Color32 expected) => fixture.Do(() =>
    {
        var look = new Material("test");
        look.Set(property, value);
        var list = new DrawList();
        Quad(list, 10, 10, 40, Picture(), null, null, look);
        var found = Draw(list)(x, y);
        Assert.True(Math.Abs(found.R - expected.R) < 4 && Math.Abs(found.G - expected.G) < 4 && Math.Abs(found.B - expected.B) < 4, $"{found}, not {expected}");
    });

    [Fact]
    public void ABrokenPictureIsToldAndSeenAndOneOnItsWayIsNot() => fixture.Do(() =>
    {
        var errors = new List<string>();
        Log.Current.Add(line => errors.Add(line.Text));
        byte[]? file = null;
        var late = new Engine.Texture("late.png", () => file);
        var list = new DrawList();
        Quad(list, 10, 10, 40, new Engine.Texture("bad.png", () => new byte[100]));
        Quad(list, 100, 10, 40, late);
        var at = Draw(list);
        Assert.NotEqual(Back, at(30, 30));
        Assert.Equal(Back, at(120, 30));
        Assert.Equal(["The picture bad.png is broken."], errors);

        var image = Raylib.GenImageColor(4, 4, Raylib_cs.Color.Green);
        var path = Path.GetTempFileName() + ".png";
        Raylib.ExportImage(image, path);
        file = File.ReadAllBytes(path);
        File.Delete(path);
        late.Changed();
        Assert.True(Draw(list)(120, 30).G > 200);
    });
}
