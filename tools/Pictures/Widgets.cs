using static Quorvane.Pictures.Palette;

namespace Quorvane.Pictures;

/// <summary>Frames, buttons and all that panels are made of: dark glass, a bright edge on top, a shadow below.</summary>
public static class Widgets
{
    public static void Draw(string folder)
    {
        var sheet = new Sheet(Path.Combine(folder, "widgets.png"), 256);
        sheet.Add("white", new PixelCanvas(4, 4).Rect(0, 0, 4, 4, White with { R = 255, G = 255, B = 255 }));

        sheet.Add("frame.window", Window(), "9,9,9,16");
        sheet.Add("frame.plain", Glass(20, Night, Steel2, Dusk), "6,6,6,6");
        sheet.Add("frame.card", Glass(16, Dusk, Steel2, Night), "5,5,5,5");
        sheet.Add("frame.inset", Inset(14, Space, Ink, Steel1), "4,4,4,4");
        sheet.Add("frame.tooltip", Glass(14, Ink, Cyan, Night), "4,4,4,4");
        sheet.Add("frame.alert", Glass(20, Night, Amber, AmberDark), "6,6,6,6");
        sheet.Add("frame.select", new PixelCanvas(14, 14).Frame(0, 0, 14, 14, Cyan).Frame(1, 1, 12, 12, CyanLight.Alpha(150)), "4,4,4,4");
        sheet.Add("shade", new PixelCanvas(8, 8).Rect(0, 0, 8, 8, Ink.Alpha(170)));

        foreach (var (name, tone) in new[] { ("green", Greens), ("blue", Blues), ("red", Reds), ("grey", Greys) })
        {
            sheet.Add($"button.{name}", Button(tone, false), "5,6,5,5");
            sheet.Add($"button.{name}.highlighted", Button(new Tone(tone.Dark, Mix(tone.Mid, tone.Light, 0.35), White), false), "5,6,5,5");
            sheet.Add($"button.{name}.pressed", Button(new Tone(Mix(tone.Dark, Ink, 0.4), Mix(tone.Mid, tone.Dark, 0.45), tone.Dark), true), "5,6,5,5");
            sheet.Add($"button.{name}.selected", Button(tone, false, White), "5,6,5,5");
            sheet.Add($"button.{name}.disabled", Button(new Tone(Mix(tone.Dark, Night, 0.75), Mix(tone.Mid, Night, 0.78), Mix(tone.Mid, Night, 0.6)), false), "5,6,5,5");
        }

        sheet.Add("tab", Tab(Night, Steel1, false), "6,3,6,5");
        sheet.Add("tab.highlighted", Tab(Dusk, Steel3, false), "6,3,6,5");
        sheet.Add("tab.selected", Tab(Dusk, Cyan, true), "6,3,6,5");
        sheet.Add("tab.disabled", Tab(Space, GreyDark, false), "6,3,6,5");

        sheet.Add("bar.frame", Inset(10, Ink, Ink, Steel1), "3,3,3,3");
        foreach (var (name, tone) in new[] { ("green", Greens), ("blue", Blues), ("red", Reds), ("amber", Ambers), ("cyan", Cyans), ("violet", Violets), ("grey", Greys) })
        {
            var fill = new PixelCanvas(6, 6).Rect(0, 0, 6, 6, tone.Mid).Rect(0, 0, 6, 1, tone.Light).Rect(0, 5, 6, 1, tone.Dark);
            sheet.Add($"bar.{name}", fill, "2,2,2,2");
        }

        sheet.Add("slider.track", Inset(8, Space, Ink, Steel1), "3,3,3,3");
        sheet.Add("slider.knob", Knob(Steels));
        sheet.Add("slider.knob.highlighted", Knob(new Tone(Steel2, Steel4, White)));
        sheet.Add("slider.knob.pressed", Knob(Cyans));
        sheet.Add("slider.knob.disabled", Knob(Greys));

        foreach (var (state, edge) in new[] { ("", Steel2), (".highlighted", Cyan), (".pressed", CyanLight), (".disabled", GreyDark) })
            sheet.Add("toggle" + state, new PixelCanvas(16, 16).Rect(1, 1, 14, 14, Ink).Frame(1, 1, 14, 14, edge).Rect(3, 3, 10, 10, Space));
        sheet.Add("toggle.mark", new PixelCanvas(16, 16).Pattern(2, 3, CheckMark, ('#', Green), ('o', GreenDark)));

        sheet.Add("field", Inset(14, Space, Ink, Steel2), "4,4,4,4");
        sheet.Add("field.highlighted", Inset(14, Space, Ink, Steel3), "4,4,4,4");
        sheet.Add("field.selected", Inset(14, Night, Ink, Cyan), "4,4,4,4");
        sheet.Add("field.disabled", Inset(14, Ink, Ink, GreyDark), "4,4,4,4");

        sheet.Add("scroll.track", new PixelCanvas(6, 10).Rect(0, 0, 6, 10, Ink.Alpha(160)), "2,2,2,2");
        sheet.Add("scroll.thumb", new PixelCanvas(6, 10).Rect(1, 1, 4, 8, Steel2).Rect(1, 1, 4, 1, Steel4).Rect(1, 8, 4, 1, Steel1), "2,3,2,3");
        sheet.Add("badge", new PixelCanvas(12, 12).Disc(5.5, 5.5, 5, Red).Shade(Reds).Outline());
        sheet.Add("divider", new PixelCanvas(8, 2).Rect(0, 0, 8, 1, Ink).Rect(0, 1, 8, 1, Steel1));
        sheet.Add("glow", Glow());
        for (var i = 0; i < 8; i++) sheet.Add($"spinner.{i}", Spinner(i));
        sheet.Save();
    }

    private const string CheckMark = """
        ..........#
        .........##
        ........##o
        #......##o.
        ##....##o..
        o##..##o...
        .o####o....
        ..o##o.....
        ...oo......
        """;

    private static Rgba Mix(Rgba a, Rgba b, double t)
    {
        byte One(byte x, byte y) => (byte)(x + (y - x) * t);
        return new(One(a.R, b.R), One(a.G, b.G), One(a.B, b.B));
    }

    private static PixelCanvas CutCorners(PixelCanvas c)
    {
        foreach (var (x, y) in new[] { (0, 0), (c.Width - 1, 0), (0, c.Height - 1), (c.Width - 1, c.Height - 1) }) c.Erase(x, y);
        return c;
    }

    private static PixelCanvas Glass(int size, Rgba fill, Rgba edge, Rgba low)
    {
        var c = new PixelCanvas(size, size).Rect(0, 0, size, size, Ink).Rect(1, 1, size - 2, size - 2, fill);
        c.Frame(1, 1, size - 2, size - 2, Mix(edge, fill, 0.55)).Rect(2, 1, size - 4, 1, edge).Rect(1, size - 2, size - 2, 1, low);
        return CutCorners(c);
    }

    private static PixelCanvas Window()
    {
        const int size = 26;
        var c = new PixelCanvas(size, size).Rect(0, 0, size, size, Ink).Rect(1, 1, size - 2, size - 2, Night);
        c.Rect(1, 1, size - 2, 13, Dusk).Rect(1, 13, size - 2, 1, Space).Rect(1, 14, size - 2, 1, Steel1);
        c.Frame(1, 1, size - 2, size - 2, Steel1).Rect(2, 1, size - 4, 1, Steel3).Rect(1, size - 2, size - 2, 1, Space);
        // Bolts in the corners of the plate.
        foreach (var (x, y) in new[] { (4, size - 6), (size - 6, size - 6) }) c.Rect(x, y, 2, 2, Steel1)[x, y] = Steel2;
        return CutCorners(c);
    }

    private static PixelCanvas Inset(int size, Rgba fill, Rgba top, Rgba low)
    {
        var c = new PixelCanvas(size, size).Rect(0, 0, size, size, low).Rect(1, 1, size - 2, size - 2, fill);
        c.Rect(1, 0, size - 2, 1, top).Rect(1, 1, size - 2, 1, Mix(fill, Ink, 0.5));
        return CutCorners(c);
    }

    private static PixelCanvas Button(Tone tone, bool down, Rgba? rim = null)
    {
        var c = new PixelCanvas(16, 18);
        var top = down ? 1 : 0;
        c.Rect(0, top, 16, 18 - top, Ink).Rect(1, top + 1, 14, 16 - top, tone.Dark);
        var face = down ? 14 : 13;
        c.Rect(1, top + 1, 14, face, tone.Mid).Rect(2, top + 1, 12, 1, tone.Light).Rect(1, top + face, 14, 1, Mix(tone.Mid, tone.Dark, 0.5));
        if (rim is { } color) c.Frame(0, top, 16, 18 - top, color);
        c.Erase(0, top).Erase(15, top).Erase(0, 17).Erase(15, 17);
        return c;
    }

    private static PixelCanvas Tab(Rgba fill, Rgba edge, bool open)
    {
        var c = new PixelCanvas(18, 16).Rect(0, 0, 18, 16, Ink).Rect(1, 1, 16, 15, fill).Rect(2, 1, 14, 1, edge).Rect(1, 2, 1, 14, Mix(edge, fill, 0.6)).Rect(16, 2, 1, 14, Mix(edge, fill, 0.6));
        if (open) c.Rect(2, 2, 14, 1, Mix(edge, fill, 0.5));
        else c.Rect(0, 15, 18, 1, Ink);
        return c.Erase(0, 0).Erase(17, 0);
    }

    private static PixelCanvas Knob(Tone tone) =>
        new PixelCanvas(12, 16).Rect(2, 1, 8, 14, tone.Mid).Rect(1, 2, 10, 12, tone.Mid).Shade(tone).Rect(5, 5, 1, 6, tone.Dark).Rect(7, 5, 1, 6, tone.Dark).Outline();

    private static PixelCanvas Glow()
    {
        var c = new PixelCanvas(32, 32);
        for (var y = 0; y < 32; y++)
        {
            for (var x = 0; x < 32; x++)
            {
                var d = Math.Sqrt((x - 15.5) * (x - 15.5) + (y - 15.5) * (y - 15.5)) / 15.5;
                // Three rings, no soft gradient.
                var alpha = d < 0.35 ? 200 : d < 0.65 ? 110 : d < 1 ? 45 : 0;
                if (alpha > 0) c[x, y] = new Rgba(255, 255, 255, (byte)alpha);
            }
        }
        return c;
    }

    private static PixelCanvas Spinner(int frame)
    {
        var c = new PixelCanvas(16, 16);
        for (var i = 0; i < 8; i++)
        {
            var angle = i * Math.PI / 4;
            var age = (frame - i + 8) % 8;
            var color = age == 0 ? CyanLight : age == 1 ? Cyan : age == 2 ? CyanDark : Steel1;
            int x = (int)Math.Round(7 + Math.Sin(angle) * 5.5), y = (int)Math.Round(7 - Math.Cos(angle) * 5.5);
            c.Rect(x, y, 2, 2, color);
        }
        return c;
    }
}
