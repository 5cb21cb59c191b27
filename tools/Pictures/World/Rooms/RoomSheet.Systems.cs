/*
 * Supplies the rooms that run the ship, from bridge and reactor to radar and command, as the
 * second of the lists that Draw joins. They are painted inline by delegates that Machine runs on a
 * canvas of their own before stamping the outlined result on the room. Two pairs are drawn as
 * opposites, teleport with antiTeleport and booster with debuffer, and are told apart by colour
 * and sign, so a change to one of a pair usually calls for the same change to its partner.
 */
using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

public static partial class RoomSheet
{
    /// <summary>
    /// Shared by teleport and antiTeleport, so moving either shape moves it in both rooms. The beam
    /// reaches down to 43 while the pad starts at 39; both rooms therefore paint the pad after the
    /// beam, or the light would lie across it. The emitter bar at 13 covers the beam's top in the
    /// same way.
    /// </summary>
    private static readonly Shape Pad = Oval(8, 39, 34, 8), Beam = Box(14, 14, 22, 29);

    /// <summary>
    /// Several outlines come from cutting larger shapes. The shield's rings would run down to 53,
    /// past the floor at 46, so they are cut at 36, where the posts at the sides begin. The radar
    /// dish is one oval minus another, trimmed above 13. The debuffer's arrow is the booster's
    /// turned over by taking y from 46: the tip goes from 14 to 32 and the shoulders from 25 to 21.
    /// Its bar is also half as long, 9 against 18.
    /// </summary>
    private static IEnumerable<Room> Systems =>
    [
        new("bridge", 2, 2, "joystick",
            Machine(c => c.Solid(Box(5, 14, 40, 18, 2), Metal).Fill(Box(7, 16, 36, 14, 1), Pitch)
                .Fill(Box(11, 19, 1, 1) + Box(17, 25, 1, 1) + Box(20, 18, 1, 1) + Box(27, 22, 1, 1) + Box(30, 27, 1, 1)
                        + Box(14, 28, 1, 1), White)
                .Fill(Oval(32, 18, 9, 9), Violet).Fill(Oval(32, 18, 6, 6), Lilac)
                .Solid(Poly(24, 46, 28, 37, 44, 37, 46, 46), Bright, 2).Fill(Box(30, 39, 3, 2), Green)
                .Fill(Box(35, 39, 3, 2), Amber).Fill(Box(40, 39, 2, 2), Red)
                .Solid(Box(9, 34, 3, 10) + Box(9, 41, 10, 3) + Box(13, 44, 3, 2), Blood))),
        new("reactor", 2, 2, "bolt", Machine(c => c.Solid(Box(3, 30, 9, 16, 1), Metal)
            .Solid(Box(38, 30, 9, 16, 1), Metal).Fill((Box(5, 33, 5, 2) + Box(5, 37, 5, 2)).Twin(50), Green)
            .Solid(Box(13, 14, 24, 6, 2), Bright, 2).Solid(Box(13, 40, 24, 6, 2), Bright, 2)
            .Fill(Box(16, 20, 18, 20), Deep).Fill(Box(16, 20, 2, 20), Ice)
            .Solid(Oval(18, 23, 14, 14), Blue, 2).Fill(Oval(22, 27, 6, 6), White)
            .Fill(Box(12, 35, 2, 2).Twin(50), Amber))),
        new("shield", 2, 2, "shield",
            Machine(c => c.Fill((Ring(6, 15, 38, 3) + Ring(12, 21, 26, 2)) & Box(0, 0, 50, 36), Cyan)
                .Fill(Ring(6, 15, 38, 1) & Box(0, 0, 50, 36), Ice)
            .Solid(Poly(14, 46, 18, 38, 32, 38, 36, 46), Metal, 2).Solid(Oval(19, 27, 12, 12), Blue, 2)
            .Fill(Box(22, 30, 2, 2), White).Solid(Box(4, 36, 6, 10).Twin(50), Bright))),
        new("engine", 2, 2, "engine", Machine(c => c.Solid(Box(6, 17, 38, 27, 4), Metal, 2)
            .Solid(Oval(8, 16, 29, 29), Bright, 2).Fill(Oval(12, 20, 21, 21), Pitch)
            .Fill(Star(22.5, 30.5, 10, 4, 6), Steel).Fill(Oval(18, 26, 9, 9), Orange).Fill(Oval(20, 28, 5, 5), Straw)
            .Fill(Box(39, 21, 3, 3), Red).Fill(Box(39, 27, 3, 3), Amber).Fill(Box(39, 33, 3, 3), Green))),
        new("teleport", 2, 2, "teleport", Machine(c => c.Fill(Beam, Cyan.Fade(90))
            .Fill(Box(16, 14, 2, 28) + Box(24, 14, 1, 28) + Box(32, 14, 2, 28), Ice)
            .Solid(Box(10, 13, 30, 4, 1), Metal).Solid(Pad, Metal, 2).Fill(Oval(13, 40, 24, 4), Cyan)
            .Fill(Oval(18, 41, 14, 2), White))),
        new("antiTeleport", 2, 2, "cross",
            Machine(c => c.Fill(Beam, Red.Fade(80)).Fill(Line(3, 16, 18, 34, 36) + Line(3, 34, 18, 16, 36), Red)
                .Solid(Box(10, 13, 30, 4, 1), Metal).Solid(Pad, Metal, 2).Fill(Oval(13, 40, 24, 4), Red))),
        new("radar", 2, 2, "radar", Machine(c => c.Solid(Line(3, 20, 34, 28, 22), Stone)
            .Solid((Oval(4, 12, 30, 26) - Oval(12, 6, 32, 26)) & Box(0, 13, 50, 33), Snow, 2)
            .Fill(Oval(26, 19, 5, 5), Red)
            .Solid(Poly(12, 46, 17, 34, 25, 34, 30, 46), Metal, 2).Solid(Box(33, 30, 13, 16, 1), Metal)
            .Fill(Oval(35, 32, 9, 9), Moss).Fill(Poly(39.5, 36.5, 39.5, 32, 44, 34), Green))),
        new("stealth", 2, 2, "eyeOff", Machine(c => c.Solid(Poly(25, 14, 32, 24, 25, 36, 18, 24), Magic, 3)
            .Fill(Ring(9, 13, 32, 1.5), Lilac.Fade(150)).Solid(Poly(12, 46, 17, 37, 33, 37, 38, 46), Metal, 2)
            .Fill(Box(20, 40, 10, 2), Violet).Solid(Poly(7, 46, 7, 26, 11, 22, 11, 46).Twin(50), Metal))),
        new("booster", 2, 2, "up", Machine(c => c.Solid(Box(8, 34, 34, 12, 2), Metal, 2).Fill(Box(12, 37, 26, 4), Pitch)
            .Fill(Box(13, 38, 18, 2), Green)
            .Solid(Poly(25, 14, 38, 25, 31, 25, 31, 32, 19, 32, 19, 25, 12, 25), Life, 2))),
        new("debuffer", 2, 2, "down", Machine(c => c.Solid(Box(8, 34, 34, 12, 2), Metal, 2)
            .Fill(Box(12, 37, 26, 4), Pitch).Fill(Box(13, 38, 9, 2), Red)
            .Solid(Poly(25, 32, 38, 21, 31, 21, 31, 14, 19, 14, 19, 21, 12, 21), Blood, 2))),
        new("command", 2, 2, "robot", Machine(c => c.Solid(Box(5, 16, 12, 30), Metal, 2)
            .Solid(Box(33, 16, 12, 30), Metal, 2).Solid(Oval(15, 17, 20, 20), Iron, 2).Fill(Oval(19, 21, 12, 12), Deep)
            .Fill(Oval(22, 24, 6, 6), Cyan).Fill(Box(23, 25, 2, 2), White)
            .Fill((Box(8, 19, 6, 1) + Box(8, 23, 6, 1) + Box(8, 27, 6, 1) + Box(8, 31, 6, 1)).Twin(50), Amber)
            .Solid(Box(18, 39, 14, 7), Bright).Fill(Box(20, 41, 10, 1), Pitch))),
    ];
}
