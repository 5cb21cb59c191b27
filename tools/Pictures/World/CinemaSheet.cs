using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

/// <summary>The ship's cinema. It shows one film, the credits, and everybody came.</summary>
public static class CinemaSheet
{
    public const int Width = 568, Height = 268;

    private static readonly Ink[] Hair = [Umber, Amber, Violet, Bark, Orange, Silver, Cyan, Clay];

    public static Sheet Draw() =>
        new Sheet("world/sprites/cinema", Width).Add("CreditsBackground", Cinema()).Add("credits.audience", Audience());

    private static Canvas Cinema()
    {
        var hall = new Canvas(Width, Height).Fill(Box(0, 0, Width, Height), Bark.Toward(Pitch, 55));
        for (int x = 0; x < Width; x += 16) hall.Fill(Box(x, 0, 8, Height), Bark.Toward(Pitch, 65));
        hall.Solid(Box(126, 14, 316, 196, 3), Gold.Flat, 1).Fill(Box(128, 16, 312, 192, 2), Pitch)
            .Fill(Box(131, 19, 306, 186), Stage);
        var light = Cyan.Fade(14);
        hall.Fill(Poly(131, 19, 437, 19, 437, 205, 131, 205), light);
        for (int fold = 0; fold < 9; fold++)
        {
            var shade = fold % 3 == 0 ? Wine : fold % 3 == 1 ? Wine.Toward(Red, 35) : Wine.Toward(Pitch, 40);
            hall.Fill(Box(fold * 13, 0, 13, 226).Twin(Width), shade).Fill(Box(fold * 13, 0, 1, 226).Twin(Width),
                Wine.Toward(Pitch, 55));
        }
        for (int x = -8; x < Width; x += 32)
            hall.Fill(Oval(x, -16, 34, 34), Amber).Fill(Oval(x, -19, 34, 34), Wine.Toward(Red, 30))
                .Fill(Oval(x + 4, -19, 26, 26), Wine.Toward(Red, 55));
        return hall;
    }

    /// <summary>It sits in front of the screen, so the names climb out from behind it.</summary>
    private static Canvas Audience()
    {
        var seats = new Canvas(Width, 78);
        Row(seats, 18, 24, 0);
        Row(seats, -6, 46, 5);
        return seats;
    }

    private static void Row(Canvas hall, int left, int top, int who)
    {
        for (int x = left; x < Width; x += 47, who++)
        {
            if (who % 7 != 3) hall.Stamp(Guest(who), x + 6, top - 22);
            hall.Stamp(new Canvas(42, 64)
                .Solid(Box(1, 1, 40, 62, 5), new(Wine.Toward(Pitch, 60), Wine.Toward(Pitch, 25), Red.Toward(Wine, 45)),
                    2)
                .Fill(Box(8, 8, 26, 1), Wine.Toward(Pitch, 50)).Outline(Pitch), x, top);
        }
    }

    /// <summary>Seen from behind.</summary>
    private static Canvas Guest(int who)
    {
        var guest = new Canvas(30, 30);
        var hair = Hair[who * 5 % Hair.Length];
        var tone = new Tone(hair.Toward(Pitch, 45), hair.Toward(Pitch, 15), hair);
        switch (who % 6)
        {
            case 1:
                guest.Solid(Box(5, 9, 20, 18, 2), Metal, 2).Solid(Box(14, 2, 2, 7), Bright)
                .Fill(Box(13, 1, 4, 3), Red).Fill(Box(9, 14, 12, 2) + Box(9, 18, 12, 2), Hull); break;
            case 3:
                guest.Solid(Oval(5, 8, 20, 20), Life, 2).Solid(Line(2, 9, 10, 6, 3) + Line(2, 21, 10, 24, 3), Life)
                .Fill(Oval(4, 1, 4, 4) + Oval(22, 1, 4, 4), Mint); break;
            case 4:
                guest.Solid(Oval(5, 8, 20, 20), tone, 2).Solid(Box(3, 10, 24, 4, 1) + Box(7, 3, 16, 9, 2), Blue, 1);
                break;
            case 5: guest.Solid(Oval(5, 8, 20, 20), tone, 2).Solid(Oval(10, 1, 10, 10), tone, 1); break;
            default: guest.Solid(Oval(5, 8, 20, 20), tone, 2).Fill(Box(3, 16, 3, 5) + Box(24, 16, 3, 5), Skin); break;
        }
        return guest.Outline(Pitch);
    }
}
