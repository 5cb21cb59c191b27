using static Quorvane.Pictures.EffectPainter;
using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

/// <summary>
/// Faces for lists and conversations, 34 × 34: all share shoulders and head, and each has its own hair or hat.
/// </summary>
public static partial class PortraitPainter
{
    private const int Size = 34;

    private static readonly Shape Face = Oval(8, 7, 19, 20), Mouth = Box(17, 23, 5, 1),
        Shoulders = Poly(3, 34, 4, 28, 10, 25, 24, 25, 30, 28, 31, 34);

    /// <summary>Of faces that are drawn finer.</summary>
    private static readonly Shape Eye = Oval(13.6, 14.3, 2.8, 4.5), Glint = Oval(13.8, 14.8, 1.8, 1.6),
        Smile = Box(17, 23, 1, 0.7) + Box(17.7, 23.3, 3.6, 0.7) + Box(21, 23, 1, 0.7),
        Lips = Box(18, 22.7, 1, 0.3) + Box(20, 22.7, 1, 0.3) + Box(17, 23, 5, 0.7) + Box(17.7, 23.7, 3.6, 0.3)
            + Box(18.3, 24, 2.4, 0.3);

    private static readonly Dictionary<string, Action<Canvas, CrewMember>> Looks = new()
    {
        ["engineer"] = (c, m) => c.Solid(Oval(6, 1, 22, 22) & Box(0, 0, 34, 12), m.Trim, 2)
            .Solid(Box(4, 11, 27, 3, 1), m.Trim).Fill(Box(16, 1, 3, 10), Straw).Solid(Box(20, 5, 5, 4), Snow),
        ["medic"] = (c, m) => c.Solid(Oval(5, 2, 23, 18) - Oval(13, 9, 18, 20) + Poly(5, 9, 12, 9, 11, 29, 4, 30),
            m.Hair, 2).Fill(Box(16, 28, 3, 5) + Box(15, 29, 5, 3), Red),
        ["soldier"] = (c, m) => c.Solid(Oval(5, 2, 24, 26) - Box(14, 21, 20, 10), m.Cloth, 2)
            .Solid(Box(13, 11, 17, 8, 2), Blue).Fill(Box(15, 12, 6, 2), White)
            .Solid(Poly(12, 4, 24, 4, 20, 0, 15, 0), m.Trim),
        ["scientist"] = (c, m) => c.Solid(
            Round(9, 9, 7) + Round(17, 6, 6.5) + Round(25, 9, 6) + Round(6, 15, 4) - Oval(11, 10, 18, 20), m.Hair, 2)
            .Fill(Ring(11.6, 13, 8, 1.2) + Ring(20, 13, 8, 1.2) + Box(19, 16, 2, 1), White),
        ["pilot"] = (c, m) => c.Solid(Oval(7, 3, 21, 18) & Box(0, 0, 34, 11), m.Hair, 2).Fill(Box(6, 9, 23, 3), Umber)
            .Solid(Box(11, 7, 9, 7, 2), Blue).Solid(Box(20, 7, 9, 7, 2), Blue)
            .Fill(Box(13, 8, 3, 1) + Box(22, 8, 3, 1), White).Solid(Poly(6, 26, 28, 26, 26, 31, 8, 31), Blood, 2),
        ["envoy"] = (c, m) => c.Solid(Oval(6, 3, 23, 25), m.Skin, 2)
            .Fill(Line(1.6, 11, 6, 8, 1) + Line(1.6, 24, 6, 27, 1), m.Skin.Base)
            .Fill(Round(8, 2, 1.8) + Round(27, 2, 1.8), Amber)
            .Fill(Oval(10, 12, 7, 8) + Oval(20, 12, 7, 8), Pitch).Fill(Box(12, 13, 2, 2) + Box(22, 13, 2, 2), White,
                finely: Oval(11.6, 12.9, 2.7, 2.4) + Oval(21.6, 12.9, 2.7, 2.4))
            .Fill(Box(15, 23, 7, 1) + Box(14, 22, 1, 1) + Box(22, 22, 1, 1), m.Skin.Dark,
                finely: Line(1, 14, 22.4, 16, 23.6, 21, 23.6, 23, 22.4)),
        ["robot"] = (c, m) => c.Solid(Box(7, 5, 21, 21, 3), m.Skin, 2).Fill(Box(11, 11, 16, 7, 1), Pitch)
            .Fill(Box(13, 13, 4, 3) + Box(21, 13, 4, 3), Cyan).Fill(Box(17, 1, 2, 4), Silver).Fill(Round(18, 2, 2), Red)
            .Fill(Box(13, 21, 12, 1) + Box(13, 23, 12, 1), m.Skin.Dark),
        ["cook"] = (c, m) => c.Solid(Round(11, 6, 5.5) + Round(18, 4.5, 5) + Round(25, 6, 5) + Box(8, 6, 20, 6), Snow,
            2).Solid(Oval(12, 20, 8, 4) + Oval(19, 20, 8, 4), m.Hair),
        ["pirate"] = (c, m) => c.Solid(Oval(6, 2, 23, 20) & Box(0, 0, 34, 11), Blood, 2)
            .Solid(Poly(7, 9, 3, 18, 1, 12), Blood).Fill(Line(1.4, 9, 11, 25, 18), Pitch)
            .Fill(Oval(20, 14, 7, 6), Pitch).Solid(Face & Box(0, 21, 34, 20), m.Hair, 2).Fill(Box(16, 23, 6, 1), Wine),
        ["cadet"] = (c, m) =>
            c.Solid(Poly(7, 15, 7, 7, 12, 3, 17, 0, 18, 3, 24, 2, 28, 9, 20, 9, 13, 10, 10, 16), m.Hair, 2),
        ["crystal"] = (c, m) =>
            c.Solid(Poly(8, 24, 6, 12, 9, 4, 13, 8, 17, 0, 20, 7, 26, 3, 28, 13, 26, 23, 20, 28, 13, 28), m.Skin, 3)
                .Fill(Poly(17, 1, 20, 8, 17, 14, 14, 9), m.Skin.Light)
            .Fill(Box(13, 15, 4, 3) + Box(22, 15, 4, 3), Pitch,
                finely: Oval(12.8, 14.6, 4, 3.8) + Oval(21.8, 14.6, 4, 3.8))
            .Fill(Box(14, 15, 1, 1) + Box(23, 15, 1, 1), White,
                finely: Oval(13.4, 15.1, 1.5, 1.5) + Oval(22.4, 15.1, 1.5, 1.5)),
        ["gardener"] = (c, m) => c.Solid(Oval(5, 8, 9, 20), m.Hair, 2)
            .Solid(Oval(9, 1, 18, 14) & Box(0, 0, 34, 9), m.Trim, 2).Fill(Box(9, 7, 18, 2), Red)
            .Solid(Oval(1, 8, 32, 5), m.Trim, 2),
        ["locksmith"] = (c, m) => c.Solid(Oval(6, 2, 22, 16) & Box(0, 0, 34, 9), m.Trim, 2)
            .Solid(Box(8, 8, 24, 3, 1), m.Trim).Solid(Face & Box(0, 21, 34, 20), m.Hair, 2)
            .Fill(Ring(23, 17, 5, 1.4), Amber).Fill(Round(23, 17, 3.4), Cyan)
            .Fill(Box(22, 15, 3, 4), Pitch, finely: Oval(21.6, 14.2, 3.6, 4.7))
            .Fill(Box(22, 15, 1, 1), White, finely: Glint.Move(8.1, 0)),
        ["stoker"] = (c, m) => c.Solid(Oval(6, 2, 23, 20) & Box(0, 0, 34, 10), Blood, 2)
            .Solid(Poly(7, 8, 2, 16, 0, 10), Blood).Solid(Box(10, 14, 20, 6, 2), Iron)
            .Fill(Box(13, 15, 4, 3) + Box(22, 15, 4, 3), Cyan).Fill(Face & Box(0, 24, 34, 10), m.Hair.Base),
        ["auditor"] = (c, m) => c.Solid(Oval(6, 3, 23, 24), m.Skin, 2).Solid(Box(9, 12, 19, 8, 2), m.Trim)
            .Fill(Box(13, 15, 3, 3) + Box(21, 15, 3, 3), Pitch, finely: Oval(13, 14.2, 3, 4) + Oval(21, 14.2, 3, 4))
            .Fill(Nothing, White, finely: Oval(13.4, 14.7, 1.4, 1.4) + Oval(21.4, 14.7, 1.4, 1.4))
            .Fill(Box(15, 23, 7, 1), m.Skin.Dark),
        ["tuner"] = (c, m) =>
            c.Solid(Poly(8, 25, 6, 13, 7, 1, 11, 8, 17, 0, 22, 8, 27, 1, 28, 13, 26, 24, 17, 28), m.Skin, 3)
                .Fill(Box(13, 15, 3, 4) + Box(21, 15, 3, 4), Pitch,
                    finely: Oval(12.8, 14.4, 3.2, 4.8) + Oval(20.8, 14.4, 3.2, 4.8))
                .Fill(Box(13, 15, 1, 1) + Box(21, 15, 1, 1), White,
                    finely: Oval(13.2, 15, 1.6, 1.6) + Oval(21.2, 15, 1.6, 1.6)),
        ["turner"] = (c, m) => c.Solid(Oval(5, 2, 23, 18) - Oval(12, 9, 18, 20) + Poly(5, 9, 11, 9, 10, 30, 4, 31),
            m.Hair, 2).Fill(Ring(14.6, 17, 4.6, 1.2) + Ring(23, 17, 4.6, 1.2) + Box(18, 17, 2, 1), Pitch,
                finely: Ring(11.6, 13, 7, 1) + Ring(19.8, 13, 7, 1) + Box(18.4, 16, 1.8, 1)),
        ["diver"] = (c, m) => c.Solid(Round(17, 15, 13), m.Trim, 3).Solid(Round(19, 15, 8.5), Blue)
            .Fill(Oval(14, 10, 5, 4), White).Solid(Box(9, 26, 17, 3, 1), m.Trim),
        ["guard"] = (c, m) => c.Solid(Box(7, 6, 21, 20, 2), m.Skin, 2).Fill(Box(10, 11, 18, 6), Pitch)
            .Fill(Box(13, 13, 6, 2), Red).Fill(Box(12, 21, 2, 3) + Box(16, 21, 2, 3) + Box(20, 21, 2, 3), m.Skin.Dark),
        ["ensign"] = (c, m) => c.Fill(Face & Box(0, 0, 11, 22), m.Hair.Base)
            .Solid(Poly(6, 11, 8, 4, 16, 2, 25, 4, 28, 11), m.Trim, 2).Solid(Poly(6, 11, 28, 10, 32, 13, 7, 13), Iron)
            .Fill(Round(18, 7, 1.8), Amber),
    };

    public static Canvas Draw(CrewMember member, int zoom = 1) =>
        Head(new Canvas(Size * zoom, Size * zoom) { Zoom = zoom }.Solid(Shoulders, member.Cloth, 2), member)
            .Outline(Pitch);

    /// <summary>Without shoulders, as figures wear it.</summary>
    public static Canvas Head(Canvas canvas, CrewMember member)
    {
        var skin = member.Skin;
        canvas.Solid(Box(14, 23, 8, 5), new(skin.Dark, skin.Dark, skin.Base))
            .Fill(Nothing, skin.Dark, finely: Box(14, 23, 8, 5)).Solid(Face, skin, 2)
            .Fill(Box(14, 15, 2, 4) + Box(22, 15, 2, 4), Pitch, finely: Eye + Eye.Move(8, 0))
            .Fill(Box(14, 15, 1, 1) + Box(22, 15, 1, 1), White, finely: Glint + Glint.Move(8, 0))
            .Fill(Box(19, 18, 1, 3), skin.Dark, finely: Box(19, 17, 1, 4) + Box(18, 20, 1, 1))
            .Fill(Mouth, skin.Dark, finely: Smile);
        if (Specialists.TryGetValue(member.Name, out var look) || Looks.TryGetValue(member.Look, out look))
            look(canvas, member);
        else Captain(canvas, member);
        return canvas;
    }

    /// <summary>Closes the eyes, if they have lids.</summary>
    public static Canvas Blink(Canvas head, CrewMember member)
    {
        var skin = member.Skin.Base;
        var (lids, ink) = (Specialists.ContainsKey(member.Name) ? member.Name : member.Look) switch
        {
            "soldier" or "stoker" or "diver" or "beekeeper" or "mattressTester" or "fuseCollector" or "houseGhost" =>
                (null, skin),
            "envoy" or "herbalist" => ((Oval(10, 12, 7, 8) + Oval(20, 12, 7, 8)) & Box(0, 0, 34, 18), skin),
            "crystal" => (Box(13, 15, 4, 2) + Box(22, 15, 4, 2), skin),
            "tuner" => (Box(13, 15, 3, 3) + Box(21, 15, 3, 3), skin),
            "turner" => (Box(14, 15, 2, 2) + Box(22, 15, 2, 2), skin),
            "hypnotist" => (Box(14, 15, 2, 3) + Box(22, 15, 3, 3), skin),
            "pirate" or "locksmith" or "garnet" => (Box(14, 15, 2, 3), skin),
            "understudy" => (Box(22, 15, 2, 3), skin),
            "auditor" => (Box(13, 15, 3, 2) + Box(21, 15, 3, 2), member.Trim.Base),
            "pickpocket" => (Box(13, 14, 4, 1) + Box(21, 14, 4, 1), Coal),
            "robot" => (Box(13, 13, 4, 2) + Box(21, 13, 4, 2), Pitch),
            "tinker" => (Box(12, 14, 5, 2) + Box(20, 14, 5, 2), Pitch),
            "guard" => (Box(13, 13, 3, 2), Pitch),
            _ => ((Shape?)(Box(14, 15, 2, 3) + Box(22, 15, 2, 3)), skin),
        };
        return lids is null ? head : head.Fill(lids, ink);
    }
}
