using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

public static partial class Frame
{
    /// <summary>Darker than the tone itself, so that white text reads on it.</summary>
    public static Tone Lit(Tone tone) =>
        new(tone.Dark.Toward(Pitch, 35), tone.Dark.Toward(tone.Base, 35), tone.Base.Toward(tone.Light, 40));

    /// <summary>A key with a lip below it; pressing sinks it by two pixels, so all states share one size.</summary>
    public static Canvas Key(int width, int height, Tone tone, string state, string[]? sign = null)
    {
        if (state == ".disabled") tone = new(Pitch, Coal.Toward(Navy, 40), Coal.Toward(Ash, 30));
        if (state == ".highlighted")
            tone = new(tone.Dark, tone.Base.Toward(tone.Light, 35), tone.Light.Toward(White, 55));
        bool pressed = state == ".pressed", selected = state == ".selected";
        if (pressed) tone = new(tone.Dark, tone.Base.Toward(tone.Dark, 35), tone.Base);
        int top = pressed ? 2 : 0, face = height - 3;
        var canvas = new Canvas(width, height)
            .Fill(Box(0, top, width, height - top, 2), selected ? White : Pitch)
            .Fill(Box(1, top + 1, width - 2, height - top - 2, 2), tone.Dark)
            .Fill(Box(1, top + 1, width - 2, face - 1, 2), tone.Base)
            .Fill(Box(3, top + 1, width - 6, 1), tone.Light)
            .Fill(Box(2, top + 2, width - 4, 1), tone.Base.Toward(tone.Light, 30));
        if (sign is not null)
        {
            var ink = state == ".disabled" ? Ash : White;
            var drawn = new Canvas(sign[0].Length, sign.Length).Pattern(0, 0, sign);
            int left = (width - drawn.Width) / 2, down = top + 1 + (face - drawn.Height) / 2;
            canvas.Stamp(drawn.Copy().Recolor(_ => tone.Dark), left, down + 1).Stamp(drawn.Recolor(_ => ink), left,
                down);
        }
        return canvas;
    }

    public static Canvas Tab(Ink face, Ink edge, string state)
    {
        bool open = edge == Cyan;
        if (state == ".highlighted") (face, edge) = (Dusk, Steel);
        if (state == ".pressed") (face, edge) = (Pitch, Dusk);
        if (state == ".selected") (face, edge) = (Hull, Cyan);
        if (state == ".disabled") (face, edge) = (Navy, Dusk);
        int top = open || state == ".selected" ? 0 : 2;
        return new Canvas(24, 20)
            .Fill(Box(0, top, 24, 30, 3), Pitch)
            .Fill(Box(1, top + 1, 22, 30, 3), face)
            .Fill(Box(4, top + 1, 16, open || state == ".selected" ? 2 : 1), edge);
    }
}
