/*
 * Checks what the settings of a Material do to a drawn picture, one pixel at a time. The rows of
 * Looks are fed to a theory that turns the text into material values, draws the picture once at
 * the given time and compares one position with the expected colour. A separate test covers
 * additive blending, which depends on the quads drawn before and after.
 */
using System.Globalization;
using System.Numerics;
using Quorvane.Engine;
using static Quorvane.Tests.TestCanvas;

namespace Quorvane.Tests;

[Collection("Window")]
public sealed class LookTests(WindowFixture fixture)
{
    /// <summary>
    /// Values, where to look (each pixel of the picture is ten wide, from 10, 10), what is there, and when.
    /// </summary>
    public static TheoryData<string, int, int, string, double> Looks => new()
    {
        { "_Hue=0.33333", 25, 25, "#00FF00", 0 },
        { "_Hue=0.66667", 25, 25, "#0000FF", 0 },
        { "_Saturation=-1", 25, 25, "#FFFFFF", 0 },
        { "_Brightness=-0.5", 25, 25, "#800000", 0 },
        { "_Contrast=-1", 25, 25, "#808080", 0 },
        { "_Color=0.5,1,1,1", 25, 25, "#800000", 0 },
        { "_MainTex=0.25,0,0,0", 15, 25, "#FF0000", 0 },
        { "_AddColorFade=1", 25, 25, "#FFFFFF", 0 },
        { "_DirectionalAlphaFadeFade=1", 25, 25, "#0A141E", 0 },
        { "_DirectionalAlphaFadeFade=0.5", 35, 35, "#FF0000", 0 },
        { "_InnerOutlineFade=1 _InnerOutlineColor=0,0,1,1", 25, 25, "#0000FF", 0 },
        { "_InnerOutlineFade=1 _InnerOutlineColor=0,0,1,1", 15, 15, "#0A141E", 0 },
        { "_PixelOutlineWidth=1 _PixelOutlineColor=0,0,1,1", 25, 12, "#0000FF", 0 },
        { "_OuterOutlineFade=1 _OuterOutlineWidth=3", 25, 12, "#FFFFFF", 0 },
        { "_OuterOutlineWidth=3", 25, 12, "#0A141E", 0 },
        { "_SineGlowFade=1", 25, 25, "#FF9999", Math.PI / 8 },
        { "_SineGlowFade=1", 25, 25, "#FF0000", Math.PI * 3 / 8 },
        { "_PingPongGlowFade=1 _PingPongGlowTo=0,0,1,1", 25, 25, "#0000FF", 0 },
        { "_PingPongGlowFade=1 _PingPongGlowTo=0,0,1,1", 25, 25, "#FF0000", 1 },
        { "_MetalFade=1", 25, 25, "#585858", 0 },
        { "_ShineOffset=0", 25, 25, "#FF3A3A", 0 },
        { "_ShineFade=1", 25, 25, "#FF0000", 2 },
        { "_RainbowFade=1", 35, 25, "#A6FF4D", 0 },
        { "_FullDistortionFade=1", 25, 25, "#0A141E", 1.244 },
        { "filled _RimColor=0,1,1,1", 15, 15, "#FF8080", 0 },
        { "filled _RimColor=0,1,1,1 _GridFlashFade=1", 15, 15, "#FF0000", Math.PI / 2 + 0.2 },
    };

    /// <summary>
    /// With ten window pixels to a picture pixel, (25, 25) is the red pixel in column 1, row 1, and
    /// (25, 12) the clear one above it, where outlines appear. Shifting _MainTex by 0.25, one of
    /// four columns, brings that red to (15, 25). A row that expects #0A141E wants nothing of the
    /// picture to be seen there.
    /// </summary>
    [Theory]
    [MemberData(nameof(Looks))]
    public void A_look_changes_the_picture_as_intended(string values, int x, int y, string expected, double seconds) =>
        fixture.Do(() =>
        {
            var look = new Material("test");
            // "filled" isn't a setting but picks the picture without clear pixels further down, so
            // it must not reach the parsing, which needs an equals sign.
            foreach (var value in values.Split(' ').Where(v => v != "filled"))
            {
                var (name, numbers) = (value.Split('=')[0],
                    value.Split('=')[1].Split(',').Select(n => float.Parse(n, CultureInfo.InvariantCulture)).ToArray());
                // Four numbers fill the vector; with any other count only the first is used, as X.
                // So "_Hue=0.33333" becomes (0.33333, 0, 0, 0).
                look.Set(name, numbers.Length == 4 ? new Vector4(numbers) : new Vector4(numbers[0], 0, 0, 0));
            }
            // This sets the time on the list the canvas already has, and doesn't replace the list.
            // Looks that move, such as _SineGlowFade, give different colours at different times.
            var canvas = new TestCanvas(fixture) { List = { Seconds = seconds } };
            canvas.Quad(10, 10, 40, Picture(values.StartsWith("filled", StringComparison.Ordinal)), look: look);
            Color.TryParse(expected, out var color);
            Near(color.To32(), canvas.Draw()(x, y));
        });

    [Fact]
    public void An_additive_look_adds_its_light_and_the_next_one_does_not() => fixture.Do(() =>
    {
        var canvas = new TestCanvas(fixture);
        canvas.Quad(10, 10, 40, color: Blue);
        // Red light on the blue quad gives (255, 0, 255); ordinary blending would leave plain red.
        // The green quad has no look, so it shows whether the additive mode was switched off
        // again.
        canvas.Quad(10, 10, 40, Picture(filled: true), look: new Material("light") { IsAdditive = true });
        canvas.Quad(100, 10, 40, color: Green);
        var at = canvas.Draw();
        Near(new(255, 0, 255), at(25, 15));
        Near(Green, at(120, 20));
    });
}
