/*
 * Sets one label per sample below the other, saves the picture and checks that no pixel is painted
 * to the right of the width that each label claims. Positions are kept twice: in canvas units
 * counted from the top for placing the labels, and in pixels in "lines" for checking them.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Tests;

/// <summary>Texts as the player sees them. The pictures are in out/text.</summary>
public sealed class SampleTests
{
    /// <summary>
    /// Besides the scripts, the samples cover brackets and signs that aren't tags, several sizes in
    /// one line, an emoji and U+5F123, a letter that no font has.
    /// </summary>
    private static readonly string[] Samples =
    [
        "Repair 1,250 / 3,000 <color=lime>+25</color> <b>bold</b> <i>slanted</i> {}[]()<>@#&%",
        "Français Ünïcödé Tiếng Việt Český Türkçe ğış ßÅ ≤ … – “quoted” €",
        "Русский корабль уровень 12  Ελληνικά",
        "飛船等級 12 修理完成，請稍候。 船をしゅうりする カタカナ",
        "한국어 우주선 수리 12  ภาษาไทยที่นี่ ยานอวกาศ",
        "السلام عليكم، المستوى 12 من 50 (سفينة)  שלום",
        "<color=yellow>Size</color> <size=6>six</size> <size=8>eight</size> <size=14>fourteen</size> <size=18>eighteen</size> 😀 \U0005F123",
    ];

    [Theory]
    [InlineData(1f)]
    [InlineData(1.5f)]
    [InlineData(2f)]
    [InlineData(3f)]
    public void Letters_of_all_scripts_stay_in_their_lines(float scale)
    {
        // The window grows with the scale, so the canvas has 400 by 190 units in each run and the
        // samples keep their places.
        using var game = new TestGame((int)(400 * scale), (int)(190 * scale));
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        canvas.ScaleFactor = scale;
        var picture = new Picture(game.Window.Width, game.Window.Height, new Color32(20, 28, 51));
        var top = 2f;
        var lines = new List<(float Top, float Bottom, float Right)>();
        foreach (var sample in Samples)
        {
            // The canvas has its origin in the middle: -196 is 4 units from the left edge at -200,
            // and 95 is the upper edge. The pivot makes this the label's upper left corner, so the
            // first one starts at (-196, 93).
            var thing = new SceneObject("sample",
                canvas.Object)
            { Pivot = new Vector2(0, 1), AnchoredPosition = new Vector2(-196, 95 - top) };
            var label = thing.Add<Label>();
            label.Wraps = false;
            label.Text = sample;
            lines.Add((top * scale, (top + thing.Height) * scale, (4 + thing.Width) * scale));
            top += thing.Height + 4;
        }
        game.Frame();
        picture.Draw(game.Window.Shown!);
        // Saved before the checks, so that there is a picture to look at when they fail.
        picture.Save(Path.Combine(AppFiles.Folder("out"), "text", $"scripts-{scale:0.0}.png"));

        for (var y = 0; y < picture.Height; y++)
        {
            // A line includes half the space to the next one: some letters hang lower than others.
            var right = lines.Where(l => y >= l.Top - 2 * scale && y < l.Bottom + 2 * scale).Select(l => l.Right + 1)
                .FirstOrDefault();
            // One pixel beyond the claimed width is tolerated. Rows that belong to no line get 0
            // from FirstOrDefault and must be empty from the left edge on.
            for (var x = (int)right; x < picture.Width; x++)
                Assert.True(picture[x, y] == new Color32(20, 28, 51), $"A letter reaches {x}, {y}.");
        }
    }
}
