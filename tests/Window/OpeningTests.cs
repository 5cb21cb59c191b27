/*
 * Covers opening the window and its limits: a missing display, a bad icon, a second window and the
 * frame rate. The tests use the fixture's window through fixture.Do, and those that try to open
 * another expect an exception.
 */
using System.Diagnostics;
using Quorvane.Engine;
using Quorvane.Window;

namespace Quorvane.Tests;

[Collection("Window")]
public sealed class OpeningTests(WindowFixture fixture)
{
    [Fact]
    public void Without_a_display_the_game_says_why_and_doesnt_crash() => fixture.Do(() =>
    {
        // On Unix, .NET works on its own copy of the environment, so a native library wouldn't
        // notice a change made through Environment. The old value must come back even if the
        // assertion fails, as the whole process shares it.
        var display = Environment.GetEnvironmentVariable("DISPLAY")!;
        WindowFixture.SetNative("DISPLAY", ":9999");
        try
        {
            Assert.Contains("no display",
                Assert.Throws<NoWindowException>(() => new RaylibWindow("None", 320, 200)).Message);
        }
        finally
        {
            WindowFixture.SetNative("DISPLAY", display);
        }
    });

    /// <summary>The library would read the memory behind the picture.</summary>
    [Fact]
    public void An_icon_beyond_its_picture_is_left_out() => fixture.Do(() =>
    {
        var lines = new List<string>();
        Log.Current.Add(line => lines.Add(line.Text));
        var picture = new Texture("red.jpg", static () => File.ReadAllBytes(WindowFixture.File("red.jpg")));
        // With rows of eight pixels at four bytes each, row 1 << 28 starts at byte 2^33, which
        // wraps to 0 in 32 bits and would then look valid.
        fixture.Window.SetIcon(new Sprite { Name = "far", Texture = picture, Y = 1 << 28, Width = 1, Height = 1 });
        Assert.Equal(["The icon far is broken."], lines);
    });

    [Fact]
    public void A_second_window_leaves_the_first_alone() => fixture.Do(() =>
    {
        Assert.Throws<InvalidOperationException>(static () => new RaylibWindow("Second", 640, 400));
        Assert.Equal((320, 200), (fixture.Window.Width, fixture.Window.Height));
    });

    [Fact]
    public void The_target_rate_is_never_exceeded() => fixture.Do(() =>
    {
        var list = new DrawList();
        // The first frame isn't timed, so the clock starts right behind a finished one. Thirty
        // frames at 60 a second take 0.5 seconds; 0.495 leaves a little for rounding, and 10
        // allows for slow machines.
        fixture.Window.Show(list, default);
        var start = Stopwatch.GetTimestamp();
        for (var i = 0; i < 30; i++) fixture.Window.Show(list, default);
        Assert.InRange(Stopwatch.GetElapsedTime(start).TotalSeconds, 0.495, 10);
    });
}
