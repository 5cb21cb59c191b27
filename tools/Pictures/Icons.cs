/*
 * Paints small signs on a pixel grid and gathers them on one sheet in the given folder. Draw holds
 * the whole table: each call of its local Add makes a canvas, lets the sign's function paint on
 * it, shades and outlines the result, and puts it on the sheet under a key with the prefix
 * "icon.". Later forms in a chain cover earlier ones, so their order is part of the drawing. The
 * middle of the grid is 7.5, halfway between pixels 7 and 8.
 */
using static Quorvane.Pictures.Palette;

namespace Quorvane.Pictures;

/// <summary>Signs for buttons and lists, 16 by 16 pixels, that read on dark and on light.</summary>
public static class Icons
{
    public static void Draw(string folder)
    {
        var sheet = new Sheet(Path.Combine(folder, "icons.png"), 256);
        void Add(string name, Tone tone, Action<PixelCanvas> draw)
        {
            // The canvas is new for each sign, so nothing carries over from the one before. Shade
            // and Outline run after the drawing, so they work on its final form, erased holes
            // included.
            var c = new PixelCanvas(16, 16);
            draw(c);
            sheet.Add("icon." + name, c.Shade(tone).Outline());
        }

        // The functions below capture this ink, so a change here recolours the plain steel signs
        // together.
        var s = Steels.Mid;
        Add("close", Reds, c => c.Line(4, 4, 11, 11, Red, 2.6).Line(11, 4, 4, 11, Red, 2.6));
        Add("back", Steels, c => c.Polygon(s, (2, 8), (8, 2), (8, 14)).Rect(8, 6, 6, 4, s));
        Add("check", Greens, c => c.Line(3, 8, 6, 11, Green, 2.6).Line(6, 11, 12, 4, Green, 2.6));
        Add("left", Steels, c => c.Polygon(s, (3, 8), (11, 2), (11, 14)));
        Add("right", Steels, c => c.Polygon(s, (13, 8), (5, 2), (5, 14)));
        Add("up", Steels, c => c.Polygon(s, (8, 3), (14, 12), (2, 12)));
        Add("down", Steels, c => c.Polygon(s, (8, 13), (14, 4), (2, 4)));
        Add("plus", Greens, c => c.Rect(6, 2, 4, 12, Green).Rect(2, 6, 12, 4, Green));
        Add("minus", Reds, c => c.Rect(2, 6, 12, 4, Red));
        Add("settings", Steels, c =>
        {
            // Eight spokes, 45 degrees apart, start at the middle: for i = 0 the end is (13.1,
            // 7.5), for i = 1 about (11.5, 11.5).
            for (var i = 0; i < 8; i++)
            {
                var a = i * Math.PI / 4;
                c.Line(7.5, 7.5, 7.5 + Math.Cos(a) * 5.6, 7.5 + Math.Sin(a) * 5.6, s, 2.4);
            }
            // Covers the inner part of the spokes, so that just their ends stand out as teeth.
            c.Disc(7.5, 7.5, 4.4, s);
            // Pixels 6 to 9 both ways lie evenly around 7.5. The hole has to come last, or the
            // disc would fill it.
            for (var y = 6; y < 10; y++) for (var x = 6; x < 10; x++) c.Erase(x, y);
        });
        Add("chat", Steels, c => c.Rect(2, 3, 12, 8, s).Polygon(s, (4, 10), (9, 10), (4, 14)).Rect(4, 6, 2, 2, Ink).Rect(7, 6, 2, 2, Ink).Rect(10, 6, 2, 2, Ink));
        Add("mail", Steels, c => c.Rect(2, 4, 12, 9, s).Line(2, 4, 8, 9, Steel1).Line(13, 4, 8, 9, Steel1));
        Add("friends", Blues, c => c.Disc(5, 5, 2.4, Blue).Disc(11, 5, 2.4, Blue).Ellipse(5, 12, 3.6, 3.4, Blue).Ellipse(11, 12, 3.2, 3.4, Blue));
        Add("star", Ambers, c => c.Polygon(Amber, (7.5, 1), (9.6, 5.6), (14.5, 6), (10.8, 9.4), (12, 14.3), (7.5, 11.6), (3, 14.3), (4.2, 9.4), (0.6, 6), (5.4, 5.6)));
        // The ring is painted whole, and the body that follows hides its lower part from row 7 on.
        Add("lock", Ambers, c => c.Ring(7.5, 6, 4, 2, Steel3).Rect(3, 7, 10, 7, Amber).Rect(7, 9, 2, 3, Ink));
        Add("search", Steels, c => c.Ring(6.5, 6.5, 4.6, 2.4, s).Line(10, 10, 13, 13, s, 2.6));
        Add("info", Blues, c => c.Disc(7.5, 7.5, 6, Blue).Rect(7, 4, 2, 2, White).Rect(7, 7, 2, 5, White));
        // The bar ends in row 9 and the dot starts in row 11, which keeps one row between them.
        Add("warning", Ambers, c => c.Polygon(Amber, (7.5, 1), (15, 14), (0.5, 14)).Rect(7, 5, 2, 5, Ink).Rect(7, 11, 2, 2, Ink));
        // Both waves are centred on 7.5, as the speaker is: rows 6 to 9, then rows 4 to 11.
        Add("sound", Steels, c => c.Rect(2, 6, 3, 4, s).Polygon(s, (4, 7.5), (9, 2), (9, 14)).Rect(11, 6, 1, 4, Steel4).Rect(13, 4, 1, 8, Steel4));
        Add("trophy", Ambers, c => c.Rect(4, 2, 8, 6, Amber).Ellipse(7.5, 8, 3.8, 2.6, Amber).Rect(7, 9, 2, 4, Amber).Rect(4, 13, 8, 2, Amber).Rect(2, 3, 2, 3, Amber).Rect(12, 3, 2, 3, Amber));
        Add("ship", Steels, c => c.Polygon(s, (15, 8), (8, 4), (2, 4), (1, 8), (2, 12), (8, 12)).Rect(9, 7, 3, 2, Cyan).Rect(0, 6, 2, 1, Amber).Rect(0, 9, 2, 1, Amber));
        Add("crew", Skins, c => c.Disc(7.5, 5, 3.2, Skin).Rect(4, 2, 7, 2, Brown).Rect(4, 9, 8, 5, Blue).Rect(3, 10, 10, 4, Blue));
        Add("room", Steels, c => c.Rect(2, 3, 12, 10, s).Rect(4, 5, 8, 6, Space).Rect(5, 8, 3, 3, Amber).Rect(9, 6, 2, 2, Cyan));
        Add("home", Steels, c => c.Polygon(s, (7.5, 1), (15, 8), (0.5, 8)).Rect(3, 8, 10, 6, s).Rect(7, 10, 2, 4, Ink));
        Add("galaxy", Violets, c => c.Ellipse(7.5, 7.5, 6.5, 3, Violet).Disc(7.5, 7.5, 2, VioletLight));
        Add("refresh", Steels, c =>
        {
            c.Ring(7.5, 8, 5, 3, s);
            // Opens the ring at the upper right, in columns 9 to 13 and rows 3 to 6.
            for (var x = 9; x < 14; x++) for (var y = 3; y < 7; y++) c.Erase(x, y);
            // Painted after the gap, because the arrowhead reaches into the erased pixels.
            c.Polygon(s, (8, 0), (13, 4), (8, 7));
        });
        Add("trash", Reds, c => c.Rect(4, 5, 8, 9, Red).Rect(3, 3, 10, 2, Red).Rect(6, 2, 4, 1, Red).Rect(6, 7, 1, 5, Ink).Rect(9, 7, 1, 5, Ink));
        Add("play", Greens, c => c.Polygon(Green, (4, 2), (14, 8), (4, 14)));
        Add("pause", Steels, c => c.Rect(4, 3, 3, 10, s).Rect(9, 3, 3, 10, s));
        Add("menu", Steels, c => c.Rect(3, 3, 10, 2, s).Rect(3, 7, 10, 2, s).Rect(3, 11, 10, 2, s));
        Add("globe", Blues, c => c.Disc(7.5, 7.5, 6, Blue).Rect(7, 2, 1, 12, BlueLight).Rect(2, 7, 12, 1, BlueLight).Ring(7.5, 7.5, 3, 2, BlueLight));
        Add("heart", Reds, c => c.Disc(5, 5.5, 2.8, Red).Disc(10, 5.5, 2.8, Red).Polygon(Red, (1.8, 7), (13.4, 7), (7.5, 14)));
        Add("clock", Steels, c => c.Disc(7.5, 7.5, 6, Steel4).Rect(7, 4, 1, 4, Ink).Rect(7, 7, 4, 1, Ink));
        Add("sword", Steels, c => c.Line(13, 2, 6, 9, Steel3, 2).Line(3, 7, 8, 12, Amber, 1.6).Line(5, 10, 2, 13, Brown, 2));
        Add("copy", Steels, c => c.Rect(2, 2, 8, 9, Steel1).Rect(5, 5, 8, 9, s));
        Add("eye", Steels, c => c.Ellipse(7.5, 7.5, 6.4, 3.6, White).Disc(7.5, 7.5, 2.4, Blue).Rect(7, 7, 2, 2, Ink));
        // Signs must be added above this call, as it writes what the sheet has gathered so far.
        sheet.Save();
    }
}
