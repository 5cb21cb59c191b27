/*
 * Paints small gun and room exteriors, 300 × 200 hull patterns, stickers and numbered badges, and
 * gathers them in one sheet. Draw runs Guns and Skins on the same sheet and adds stickers and
 * badges itself. In Guns a drawing function takes a frame number, with -1 for the room at rest,
 * and Broken darkens a freshly drawn picture. In Skins a full pattern goes through the local Add,
 * which also stores its rolled-up form, so a pattern must be finished before it is added.
 */
using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

/// <summary>
/// What can be seen of a ship's rooms, paint and pride from outside: guns, hull skins, stickers, fleet badges.
/// </summary>
public static class OutsideSheet
{
    public static Sheet Draw()
    {
        var sheet = new Sheet("world/sprites/outside", 1024);
        Guns(sheet);
        Skins(sheet);
        foreach (var (name, glyph) in new[] { ("skull", "skull"), ("star",
            "star"), ("bolt", "bolt"), ("heart", "heart"), ("flame", "fire"), ("alien", "alien"), ("crown", "crown") })
            sheet.Add($"sticker.{name}", Glyph.Draw(glyph, 32));
        // The leans make a loop: upright, 2 pixels one way, 1 the other way, 1 back.
        sheet.Frames("sticker.flame", 4, 24, frame => Flicker(Glyph.Draw("fire", 32), new[] { 0, 2, -1, 1 }[frame]));
        // Goes up inside the name, and C# evaluates arguments from left to right, so ToneOfBadge
        // already sees the new value. Star becomes badge 1 and fire badge 10; a glyph put in the
        // middle of the list renumbers those after it.
        int number = 0;
        foreach (string glyph in new[]
        {
            "star", "skull", "planet", "swords", "crown", "bolt", "shield", "alien", "rocket", "fire"
        })
            sheet.Add($"fleet.badge.{++number}", Badge(glyph, ToneOfBadge(number)));
        return sheet;
    }

    /// <summary>
    /// Tones repeat every five badges: 1 gives Blood, 4 gives Life, 5 and 10 give Blue. A negative
    /// number would index outside the array.
    /// </summary>
    internal static Tone ToneOfBadge(int number) => new[] { Blue, Blood, Magic, Fire, Life }[number % 5];

    /// <summary>
    /// Each turret stands in the middle of its room and points ahead.
    /// It kicks when it fires, and hangs its barrel when it is broken.
    /// </summary>
    private static void Guns(Sheet sheet)
    {
        // Barrel paints on the canvas it is handed, Muzzle is the height at which the flash is
        // centred, and Fire gives the flash its colour.
        var guns = new Dictionary<string, (Action<Canvas> Barrel, double Muzzle, Tone Fire)>
        {
            // Barrels start at x = 24 while the round base reaches to 30, so their root stays
            // hidden at rest and when kicked back by up to 4 pixels.
            ["laser"] = (c => c.Solid(Box(24, 23, 20, 6), Bright).Fill(Box(42, 23, 3, 6), Red), 26, Blood),
            ["cannon"] = (c => c.Solid(Box(24, 20, 18, 12), Bright, 2).Solid(Box(40, 18, 6, 16), Metal), 26, Fire),
            ["antiCraft"] = (c => c.Solid(Box(24, 19, 18, 4), Bright).Solid(Box(24, 29, 18, 4), Bright), 26, Gold),
            ["superWeapon"] = (c =>
                c.Solid(Poly(24, 20, 47, 14, 47, 38, 24, 32), Gold, 2).Fill(Box(44, 16, 3, 20), Orange), 26, Gold),
        };
        // The flash shrinks as the barrel returns: its outer star has radii 6, 4.3, 2.6 and 0.9
        // over the four frames. It is filled after Turret has drawn the outline, so it gets no
        // dark edge.
        foreach (var (name, gun) in guns)
            sheet.Add($"room.{name}.exterior", Turret(gun.Barrel, 0))
                .Add($"room.{name}.exterior.destroyed", Broken(Turret(gun.Barrel, 0)))
                .Frames($"room.{name}.exterior.act", 4, 12, frame => Turret(gun.Barrel, new[] { 3, 4, 2, 1 }[frame])
                    .Fill(Star(44, gun.Muzzle, 6 - frame * 1.7, 3 - frame * 0.7, 8), gun.Fire.Base)
                    .Fill(Star(44, gun.Muzzle, 4 - frame, 2 - frame * 0.5, 8), White));
        // These four take the frame themselves: -1 gives the resting picture, also used for the
        // wreck, and 0 to 3 give the action.
        foreach (var (name, draw) in new (string, Func<int, Canvas>)[]
        {
            ("missile", Tubes), ("shield", Emitter), ("radar", Dish), ("hangar", Gate)
        })
            sheet.Add($"room.{name}.exterior", draw(-1)).Add($"room.{name}.exterior.destroyed", Broken(draw(-1)))
                .Frames($"room.{name}.exterior.act", 4, 12, draw);
    }

    private static Canvas Turret(Action<Canvas> barrel, int kick)
    {
        // The barrel gets a canvas of its own so that it can be shifted left by the kick while the
        // base, drawn over it, stays put.
        var gun = new Canvas(50, 50);
        barrel(gun);
        return new Canvas(50, 50).Stamp(gun, -kick, 0).Solid(Oval(12, 17, 18, 18), Metal, 2)
            .Fill(Oval(17, 22, 8, 8), Hull).Fill(Box(19, 24, 3, 3), Amber).Outline(Pitch);
    }

    private static Canvas Tubes(int lit)
    {
        var canvas = new Canvas(50, 50).Solid(Box(10, 14, 30, 24, 2), Metal, 2);
        for (int tube = 0; tube < 4; tube++)
        {
            // Two by two: the remainder picks the column and the whole quotient the row, so tube 1
            // sits at 27, 17 and tube 2 at 14, 27. Only tube 1 fires.
            int x = 14 + tube % 2 * 13, y = 17 + tube / 2 * 10;
            canvas.Fill(Oval(x, y, 8, 8), tube == 1 && lit >= 0 ? lit < 2 ? Straw : Orange : Pitch)
                .Fill(Oval(x + 2, y + 2, 4, 4), tube == 1 && lit >= 0 ? lit < 3 ? White : Rust : Red);
        }
        return canvas.Outline(Pitch);
    }

    /// <summary>Where the shield comes from.</summary>
    private static Canvas Emitter(int frame)
    {
        var canvas = new Canvas(50, 50).Solid(Poly(25, 15, 34, 20, 34, 31, 25, 36, 16, 31, 16, 20), Metal, 2)
            .Fill(Oval(19, 19.5, 12, 12), Pitch).Solid(Oval(20, 20.5, 10, 10), Blue, 2).Outline(Pitch);
        // The ring starts 4 pixels further up and left in each frame and grows by 8, so its centre
        // stays at 25, 25.5 while it widens from 18 to 42 and fades from 230 to 95.
        return frame < 0
            ? canvas
            : canvas.Fill(Ring(16 - frame * 4, 16.5 - frame * 4, 18 + frame * 8, 2), (frame < 2 ? White : Ice).Fade(
                230 - frame * 45)).Fill(EffectPainter.Round(25, 25.5, 4 - frame * 0.6), White);
    }

    private static Canvas Dish(int frame)
    {
        var canvas = new Canvas(50, 50).Solid(Box(22, 28, 7, 10), Metal)
            .Solid((Oval(12, 10, 24, 22) - Oval(19, 5, 26, 20)) & Box(0, 8, 50, 30), Snow, 2)
            .Solid(Line(2, 23, 24, 31, 15), Stone).Fill(Oval(29, 12, 4, 4), Red).Outline(Pitch);
        // Moving by 3 and growing by 6 keeps the wave centred on the red tip of the dish at 31,
        // 14.
        return frame < 0 ? canvas : canvas.Fill(Ring(29 - frame * 3, 12 - frame * 3, 4 + frame * 6, 1.4), Mint);
    }

    /// <summary>The gate of a hangar slides up for what flies out.</summary>
    private static Canvas Gate(int frame)
    {
        // Pixels the door is raised. It is 22 high, so even at 20 a strip of 2 remains; a value
        // above 22 would give it a negative height.
        int open = frame < 0 ? 0 : new[] { 8, 20, 20, 9 }[frame];
        var canvas = new Canvas(100, 50).Solid(Box(14, 11, 72, 30, 3), Metal, 2).Fill(Box(18, 15, 64, 22), Pitch);
        // The lit floor goes in before the door, which then covers whatever is not yet open.
        if (open > 0)
            canvas.Fill(Box(20, 35, 60, 1), Amber).Fill(Box(30, 33, 3, 1) + Box(50, 33, 3, 1) + Box(68, 33, 3, 1),
                Straw);
        canvas.Solid(Box(18, 15, 64, 22 - open), Iron);
        // Slats stop short of the door's lower edge: a closed door has them at 19, 24, 29 and 34,
        // one raised by 8 at 19 and 24, one raised by 20 none.
        for (int y = 19; y < 36 - open; y += 5) canvas.Fill(Box(18, y, 64, 1), Dusk);
        for (int x = 20; x < 76; x += 10)
            canvas.Fill(Poly(x, 36 - open, x + 5, 36 - open, x + 8, 33 - open, x + 3, 33 - open), Amber);
        return canvas.Outline(Pitch);
    }

    /// <summary>
    /// The embers are filled after the darkening, or they would be dulled with the rest. The hole
    /// has fixed coordinates, so on the 100-pixel hangar it lies left of the middle.
    /// </summary>
    private static Canvas Broken(Canvas gun) =>
        gun.Recolor(ink => ink.Toward(Pitch, 58)).Fill(Star(22, 26, 7, 3, 6, 0.05), Pitch)
            .Fill(Box(20, 24, 1, 1) + Box(25, 28, 1, 1), Orange).Fill(Box(23, 22, 1, 1), Amber);

    /// <summary>Drawn over the whole ship and cut to its hull.</summary>
    private static void Skins(Sheet sheet)
    {
        const int width = 300, height = 200;
        Shape all = Box(0, 0, width, height);
        var stripes = new Canvas(width, height);
        // Bands lean by the full height, so the first must start at -200 for its top to reach the
        // left corner. Of each 48 pixels 22 are red, 4 white and 22 stay clear.
        for (int x = -height; x < width; x += 48)
            stripes.Fill(Poly(x, height, x + 22, height, x + 22 + height, 0, x + height, 0), Red)
                .Fill(Poly(x + 22, height, x + 26, height, x + 26 + height, 0, x + 22 + height, 0), White);
        Add("skin.stripes", stripes);

        Canvas Spots(int seed, double size, params Ink[] tones)
        {
            var canvas = new Canvas(width, height);
            var land = new Noise(seed);
            // Stretches noise from 0.25 to 0.75 over all the tones and clamps the rest. With four
            // tones, 0.5 gives index 2, and 0.8 gives 4, cut to 3. A larger size makes broader
            // patches.
            for (int y = 0; y < height; y++)
                for (int x = 0; x < width; x++)
                    canvas[x, y] = tones[Math.Clamp((int)((land.At(x / size, y / size, 64) - 0.25) * 2 * tones.Length),
                        0, tones.Length - 1)];
            return canvas;
        }
        Add("skin.camouflage",
            Spots(5, 40, Moss, Umber.Toward(Moss, 50), Clay.Toward(Moss, 40), Moss.Toward(Pitch, 40)));
        // Bark is listed twice to take two fifths of the stretched range, so dark crust covers
        // more than any other tone's share.
        Add("skin.lava", Spots(9, 30, Amber, Orange, Wine, Bark, Bark));
        Add("skin.ice", Spots(14, 36, White, Ice, Cyan, Deep.Toward(Cyan, 50)));

        // As painted on fast cars: tongues that wave as they run back from the nose.
        Canvas Flames(double sway)
        {
            var (flames, hills) = (new Canvas(width, height).Fill(all, Coal), new Noise(8));
            for (int y = 0; y < height; y++)
                for (int x = 0; x < width; x++)
                {
                    // Each tongue is 33 pixels high. Adding 40 keeps wave positive, so its whole
                    // part can number the tongue and its fraction run from 0 to 1; tongue is 0 at
                    // both edges and 1 in the middle. Heat counts from the nose at the right: with
                    // Dot at 0.5 the middle reaches 60 + 30 + 150 = 240 pixels, so x = 65 has heat
                    // 5 and is Straw, x = 150 has 90 and is Orange.
                    double wave = (y + Math.Sin(x / 17.0 + sway) * 7 + Math.Sin(x / 41.0 + 2) * 9) / 33 + 40,
                        tongue = 1 - Math.Abs(wave % 1 * 2 - 1),
                        reach = 60 + hills.Dot((int)wave, 3) * 60 + Math.Pow(tongue, 1.7) * 150,
                        heat = reach - (width - x);
                    if (heat > 0) flames[x, y] = heat < 9 ? Straw : heat < 60 ? Red : heat < 115 ? Orange : Amber;
                }
            return flames;
        }
        Add("skin.flames", Flames(0));
        // Sway shifts only the shorter wave, there and back, so the loop closes; frames 0 and 2
        // equal the still skin.
        sheet.Frames("skin.flames", 4, 32, frame => Flames(new[] { 0, 0.5, 0, -0.5 }[frame]));

        var galaxy = Spots(21, 60, Pitch, Navy, Plum.Toward(Navy, 50), Plum, Violet.Toward(Plum, 50));
        var dots = new Noise(77);
        // Stars must be set before Add, since the roll is sampled from the same canvas. The second
        // argument of Dot keeps the series apart: 0 and 1 place these stars, 2 and 3 the drifting
        // ones.
        for (int star = 0; star < 160; star++)
            galaxy[(int)(dots.Dot(star, 0) * width), (int)(dots.Dot(star, 1) * height)] = star % 3 == 0 ? Ice : White;
        Add("QVS_Galaxy_Skin", galaxy);

        // What drifts, falls and flashes over skins.
        var stars = new Canvas(width, height);
        for (int star = 0; star < 70; star++)
        {
            // The margin of 4 leaves room for the crosses, which are 3 pixels wide and high.
            var (x, y) = ((int)(dots.Dot(star, 2) * (width - 4)), (int)(dots.Dot(star, 3) * (height - 4)));
            stars.Fill(star % 4 == 0 ? Box(x, y + 1, 3, 1) + Box(x + 1, y, 1, 3) : Box(x, y, 1, 1),
                star % 3 == 0 ? Cyan : White);
        }
        sheet.Add("skin.stars", stars)
            .Add("skin.flake", new Canvas(7, 7).Fill(Box(3, 0, 1, 7) + Box(0, 3, 7, 1) + Box(1, 1, 1, 1)
                + Box(5, 1, 1, 1) + Box(1, 5, 1, 1) + Box(5, 5, 1, 1), White))
            .Add("skin.spark", new Canvas(5, 5).Fill(Box(2, 0, 1, 5) + Box(0, 2, 5, 1), White))
            .Add("skin.drop",
                new Canvas(5, 7).Fill(Box(2, 0, 1, 2) + Box(1, 2, 3, 1) + Box(0, 3, 5, 3) + Box(1, 6, 3, 1), White))
            .Add("skin.ball", new Canvas(6, 6).Fill(Oval(0, 0, 6, 6), White));

        // Roll reads every seventh pixel, from about 110, 24 to 215, 136, so a skin must be at
        // least that large. Where the skin is clear, as between stripes, the roll shows Hull.
        void Add(string name, Canvas skin) => sheet.Add(name, skin).Add(name + ".roll", Roll(skin));
    }

    /// <summary>Leans what is drawn to one side, the tip the farthest.</summary>
    private static Canvas Flicker(Canvas still, int lean)
    {
        var canvas = new Canvas(still.Width, still.Height);
        // Moves one row at a time. In a picture 32 high with lean 2, the top row moves 2 pixels,
        // row 16 moves 1 and row 24 none, so the foot stays in place.
        for (int y = 0; y < still.Height; y++)
            canvas.Stamp(still.Crop(0, y, still.Width, 1),
                (int)Math.Round(lean * Math.Pow(1 - y / (double)still.Height, 1.5)), y);
        return canvas;
    }

    /// <summary>A skin as it lies in the inventory: a roll of its pattern.</summary>
    private static Canvas Roll(Canvas skin) => new Canvas(24, 24)
        .Dots((x, y) => x is < 1.5 or > 16.5 || y is < 3.5 or > 19.5 ? Ink.Clear
            : skin[(int)(100 + x * 7), (int)(y * 7)] is { A: > 0 } ink ? ink
            : Hull)
        .Solid(Box(16, 3, 6, 18, 1), Metal).Fill(Box(18, 5, 2, 14), Hull).Outline(Pitch);

    /// <summary>
    /// The glyph is stamped after the outline, so the badge's own edge is not drawn around it.
    /// </summary>
    private static Canvas Badge(string glyph, Tone tone) =>
        new Canvas(36, 36).Solid(Poly(18, 1, 33, 6, 33, 20, 18, 35, 3, 20, 3, 6), tone, 2)
            .Fill(Poly(18, 5, 30, 9, 30, 19, 18, 31, 6, 19, 6, 9), tone.Dark.Toward(Pitch, 35)).Outline(Pitch)
            .Stamp(Glyph.Draw(glyph, 20), 8, 6);
}
