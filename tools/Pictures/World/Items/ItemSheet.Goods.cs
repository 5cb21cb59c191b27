using static Quorvane.Pictures.EffectPainter;
using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

public static partial class ItemSheet
{
    private static Dictionary<string, Action<Canvas>> Modules => new()
    {
        ["trap"] = c => c.Solid(Box(2, 17, 20, 5, 1), Iron)
            .Solid(Poly(3, 17, 5.5, 8, 8, 17) + Poly(9.5, 17, 12, 6, 14.5, 17) + Poly(16, 17, 18.5, 8, 21, 17), Snow)
            .Fill(Box(10, 19, 4, 1), Red),
        ["armor"] = c => c.Solid(Poly(2, 4, 22, 4, 22, 20, 2, 20), Metal, 2)
            .Fill(Box(5, 7, 2, 2) + Box(17, 7, 2, 2) + Box(5, 15, 2, 2) + Box(17, 15, 2, 2), Frost)
            .Fill(Line(1.5, 8, 20, 18, 5), Plate),
        ["sandbag"] = c => c.Solid(Oval(1, 14, 12, 8), Tan, 2).Solid(Oval(11, 14, 12, 8), Tan, 2)
            .Solid(Oval(6, 7, 12, 8), Tan, 2).Fill(Box(11, 8, 2, 5), Umber),
        ["sandbagTorn"] = c => c.Solid(Oval(1, 14, 12, 8), Tan, 2).Solid(Oval(11, 15, 12, 7), Tan, 2)
            .Fill(Poly(5, 14, 9, 14, 8, 18, 6, 17) + Poly(15, 15, 19, 15, 17, 19), Umber)
            .Solid(Poly(7, 15, 12, 9, 17, 15), Gold),
        ["sprinkler"] = c =>
            Nozzle(c).Fill(Line(1.5, 6, 14, 3, 21) + Line(1.5, 12, 14, 12, 22) + Line(1.5, 18, 14, 21, 21), Cyan),
        ["turret"] = c => Turret(c, 0),
        ["recall"] = c => c.Solid(Oval(2, 15, 20, 7), Metal).Fill(Oval(6, 17, 12, 3), Green)
            .Solid(Poly(12, 14, 6, 7, 10, 7, 10, 2, 14, 2, 14, 7, 18, 7), Life),
        ["bouncer"] = c => c.Solid(Box(3, 18, 18, 4, 1), Iron).Fill(Line(2, 6, 17, 18, 14, 6, 11, 18, 8), Silver)
            .Solid(Box(3, 3, 18, 4, 1), Blood),
        ["empResister"] = c => c.Solid(Poly(12, 1, 21, 4, 21, 12, 12, 22, 3, 12, 3, 4), Iron, 2)
            .Fill(Poly(14, 4, 7, 12, 11, 12, 10, 19, 17, 10.4, 13, 10.4), Cyan),
    };

    private static Canvas Turret(Canvas canvas, int kick) => canvas.Solid(Poly(5, 22, 8, 15, 16, 15, 19, 22), Iron)
        .Solid(Box(14 - kick, 9, 9, 3), Metal).Solid(Box(4, 7, 11, 8, 2), Bright, 2).Fill(Box(7, 10, 3, 2), Red);

    private static Canvas Nozzle(Canvas canvas) =>
        canvas.Solid(Box(10, 2, 4, 6), Blood).Solid(Poly(6, 8, 18, 8, 20, 12, 4, 12), Bright);

    /// <summary>What modules do in a battle, and what is left of them.</summary>
    private static void AtWork(Sheet sheet)
    {
        sheet.Frames("turretShot", 4, 12, frame =>
        {
            var turret = Turret(new Canvas(Size, Size), new[] { 3, 2, 1, 0 }[frame]).Outline(Pitch);
            return frame switch
            {
                0 => turret.Fill(Star(20, 10.5, 4.5, 2, 8), Amber).Fill(Round(20, 10.5, 2), White),
                1 => turret.Fill(Star(21.5, 10.5, 3, 1, 4), Orange),
                _ => turret,
            };
        });
        // As far above the sprinkler as the water falls below it: the picture keeps its middle.
        const int Fall = 11, Side = 6, Drops = 4;
        sheet.Frames("sprinklerWater", 4, 16, frame =>
        {
            var water = new Canvas(Size + 2 * Side, Size + 2 * Fall)
                .Stamp(Nozzle(new Canvas(Size, Size)).Outline(Pitch), Side, Fall);
            for (var jet = -3; jet <= 3; jet++)
                for (var drop = 0; drop < Drops; drop++)
                {
                    var way = (drop + frame / 4.0 + (jet + 3) * 0.37) % Drops / Drops;
                    water.Fill(Box((int)(Side + 12 + jet * (2 + way * 3.4)),
                        (int)(Fall + 13 + way * way * 8 + way * 12), 1, 2), drop % 2 == 0 ? Ice : Cyan);
                }
            return water;
        });
        foreach (var name in Modules.Keys.Where(static name => !name.StartsWith("sandbag", StringComparison.Ordinal)))
            sheet.Add($"item.{name}Broken", Wreck(name));
    }

    /// <summary>Torn and charred. What hangs from the ceiling loses its lower end.</summary>
    private static Canvas Wreck(string name)
    {
        var canvas = new Canvas(Size, Size);
        Modules[name](canvas);
        return canvas.Erase(name == "sprinkler"
            ? Poly(0, 24, 0, 11, 6, 10, 9, 12, 12, 9, 15, 11, 19, 8, 24, 10, 24, 24)
            : Poly(0, 0, 24, 0, 24, 14, 20, 16, 16, 11, 12, 15, 8, 10, 4, 14, 0, 12))
            .Recolor(static ink => ink.Toward(Pitch, 40)).Outline(Pitch);
    }

    private static Dictionary<string, Action<Canvas>> Goods => new()
    {
        ["crate"] = c => Chest(c, Tan, Wood, Amber),
        ["crateSteel"] = c => Chest(c, Bright, Metal, Cyan),
        ["crateGold"] = c => Chest(c, Gold, Fire, White),
        ["crateMagic"] = c => Chest(c, Magic, new(Pitch, Plum, Violet), Straw),
        ["aiBook"] = c => c.Solid(Poly(3, 4, 18, 2, 21, 4, 21, 20, 6, 22, 3, 20), Magic, 2)
            .Fill(Box(6, 20, 15, 1), White).Solid(Box(8, 7, 9, 8, 1), Iron).Fill(Box(10, 9, 5, 4), Cyan),
        ["blueprint"] = c => c.Solid(Box(3, 3, 18, 18), Blue, 2).Fill(Box(4, 4, 16, 16), Deep)
            .Fill((Box(6, 8, 9, 8) - Box(7, 9, 7, 6)) + Poly(15, 8, 19, 12, 15, 16) - Box(12, 10, 1, 4), Ice)
            .Solid(Oval(1, 2, 5, 20), Blue),
        ["repairKit"] = c => c.Solid(Box(8, 3, 8, 4), Stone).Solid(Box(2, 7, 20, 14, 1), Blood, 2)
            .Fill(Line(2.4, 8, 17, 15, 10) + Round(15.5, 10, 2.5), White),
        ["alloy"] = c => c.Solid(Poly(2, 20, 5, 14, 13, 14, 10, 20), Bright)
            .Solid(Poly(11, 20, 14, 14, 22, 14, 19, 20), Bright).Solid(Poly(6, 13, 9, 7, 18, 7, 15, 13), Gold),
        ["circuit"] = c => c.Solid(Box(3, 4, 18, 16), Life, 2).Fill(Box(4, 5, 16, 14), Moss)
            .Solid(Box(8, 8, 8, 8), Iron).Fill(Box(10, 10, 4, 4), Amber)
            .Fill(Box(5, 7, 2, 1) + Box(5, 10, 2, 1) + Box(17, 9, 2, 1) + Box(17, 13, 2, 1) + Box(5, 15, 2, 1), Green),
        ["cell"] = c => c.Solid(Box(8, 2, 8, 3) + Box(5, 4, 14, 18, 1), Stone, 2).Fill(Box(8, 7, 8, 12), Pitch)
            .Fill(Poly(13, 7, 8, 13.5, 11.5, 13.5, 10.5, 19, 16, 11.5, 12.6, 11.5), Straw),
        ["crystal"] = c => c.Solid(Poly(4, 21, 2, 12, 7, 8, 10, 21), Magic, 2)
            .Solid(Poly(8, 21, 9, 5, 13, 2, 17, 7, 16, 21), Magic, 3)
            .Solid(Poly(15, 21, 19, 12, 22, 15, 20, 21), Magic, 2),
        ["spice"] = c => c.Solid(Box(6, 2, 12, 4, 1), Wood).Solid(Box(4, 6, 16, 16, 3), Snow, 2)
            .Fill(Box(6, 12, 12, 8, 1), Orange).Fill(Box(6, 12, 12, 1), Amber),
        ["paint"] = c => c.Solid(Box(4, 7, 16, 15, 1), Bright, 2).Fill(Box(4, 7, 16, 3), Violet)
            .Fill(Box(7, 10, 3, 5) + Box(12, 10, 2, 3), Violet).Fill((Ring(4, 0, 16, 1.4)) & Box(0, 0, 24, 7), Silver),
        ["sticker"] = c => c.Solid(Poly(2, 2, 22, 2, 22, 16, 16, 22, 2, 22), Snow, 2)
            .Fill(Poly(22, 16, 16, 16, 16, 22), Plate).Fill(Star(11, 11, 7, 3, 5), Red),
        ["egg"] = c =>
            c.Solid(Oval(4, 2, 16, 20), Snow, 3).Fill(Round(9, 10, 2) + Round(14, 14, 2.4) + Round(13, 7, 1.2), Violet),
        ["food"] = c => c.Solid(Oval(2, 3, 20, 12), Tan, 2).Fill(Box(2, 11, 20, 2), Green).Fill(Box(2, 13, 20, 2), Red)
            .Solid(Box(2, 15, 20, 5, 2), Tan).Fill(Box(7, 6, 2, 1) + Box(12, 5, 2, 1) + Box(16, 7, 2, 1), Peach),
        ["stardust"] = c => c.Solid(Box(8, 2, 8, 4), Wood).Solid(Oval(3, 6, 18, 16), new(Plum, Hull, Plate), 2)
            .Fill(Oval(5, 12, 14, 8), Violet)
            .Fill(Star(9, 14, 3, 1, 4) + Star(15, 11, 2.6, 1, 4) + Star(14, 17, 2.2, 1, 4), Straw),
        ["bar"] = c => c.Solid(Poly(2, 14, 17, 4, 22, 10, 7, 20), Wood, 2)
            .Solid(Poly(2, 14, 9, 9.4, 14, 15.4, 7, 20), Blue, 2).Fill(Line(1.2, 5, 14, 9, 17), White),
        ["coffee"] = c => c.Solid(Ring(12, 9, 9, 2.2), Snow).Solid(Box(3, 8, 14, 13, 3), Snow, 2)
            .Fill(Oval(5, 8, 10, 4), Umber).Fill(Line(1.2, 8, 6, 7, 4, 9, 2) + Line(1.2, 12, 6, 11, 4, 13, 2), Frost),
        ["lamp"] = c => c.Solid(Box(10, 1, 4, 4), Stone).Solid(Poly(9, 5, 15, 5, 21, 13, 3, 13), Blood, 2)
            .Fill(Oval(8, 11, 8, 5), Straw)
            .Fill(Line(1.4, 6, 17, 4, 21) + Line(1.4, 12, 18, 12, 22) + Line(1.4, 18, 17, 20, 21), Amber),
        ["slate"] = c => c.Solid(Box(2, 4, 20, 16, 1), Wood, 2).Fill(Box(4, 6, 16, 12), Coal)
            .Fill(Line(1.2, 6, 15, 10, 9), Ash).Solid(Box(13, 14, 7, 3, 1), Snow),
        ["wind"] = c => c.Solid(Box(9, 1, 6, 4), Wood).Solid(Box(5, 5, 14, 17, 4), new(Deep, Hull, Plate), 2)
            .Fill(Line(1.4, 7, 11, 14, 11, 15, 9) + Line(1.4, 7, 14, 17, 14) + Line(1.4, 7, 17, 13, 17, 15, 19), Ice),
        ["sketch"] = c => c.Solid(Poly(3, 2, 17, 2, 21, 6, 21, 22, 3, 22), Snow, 2)
            .Fill(Poly(17, 2, 17, 6, 21, 6), Plate).Fill(Box(6, 9, 12, 9) - Box(7, 10, 10, 7) + Box(12, 10, 1, 4), Deep)
            .Fill(Box(6, 5, 7, 1), Steel),
        ["diary"] = c => c.Solid(Poly(3, 4, 18, 2, 21, 4, 21, 20, 6, 22, 3, 20), Blood, 2)
            .Fill(Box(6, 20, 15, 1), White).Fill(Star(13, 11, 5, 2, 5), Amber).Fill(Box(16, 3, 2, 17), Wine),
        ["flag"] = c =>
            c.Solid(Box(3, 2, 3, 20, 1), Wood).Solid(Poly(6, 3, 13, 4, 22, 3, 19, 9, 22, 15, 13, 15, 6, 14), Snow, 2),
        ["gene"] = c => c.Solid(Line(2.6, 5, 2, 17, 9, 6, 16, 17, 22), Blue)
            .Solid(Line(2.6, 19, 2, 7, 9, 18, 16, 7, 22), Magic)
            .Fill(Box(9, 4, 6, 1) + Box(9, 12, 6, 1) + Box(9, 20, 6, 1), White),
        ["trophy"] = c => c.Stamp(Glyph.Draw("trophy", Size), 0, 0),
    };

    /// <summary>A paper that is good for something.</summary>
    private static Canvas Slip(string promise) =>
        new Canvas(Size, Size).Solid(Box(2, 3, 20, 18, 1) - Oval(0, 10, 4, 4) - Oval(20, 10, 4, 4), Snow, 2)
            .Fill(Box(4, 5, 16, 1) + Box(4, 18, 16, 1), Amber).Outline(Pitch).Stamp(Glyph.Draw(promise, 12), 6, 6);

    private static void Chest(Canvas canvas, Tone lid, Tone body, Ink clasp) => canvas
        .Solid(Box(2, 10, 20, 11), body, 2).Solid(Box(2, 4, 20, 8, 2), lid, 2)
            .Fill(Box(5, 5, 2, 16) + Box(17, 5, 2, 16), body.Dark).Fill(Box(10, 9, 4, 6), clasp)
            .Fill(Box(11, 11, 2, 2), Pitch);

    /// <summary>Weapons and tools as they lie in a hand.</summary>
    private static void Held(Sheet sheet) => sheet
        .Add("CharacterWeapons_IronLaserGun", new Canvas(11, 8).Solid(Box(1, 1, 8, 3), Bright)
            .Solid(Box(1, 4, 3, 3), Wood).Fill(Box(9, 2, 1, 1), Cyan).Outline(Pitch))
        .Add("gauntlet_lv1", new Canvas(9, 8).Solid(Box(1, 1, 7, 6, 1), Blood)
            .Fill(Box(3, 1, 1, 3) + Box(5, 1, 1, 3), Wine).Outline(Pitch))
        .Add("powerDrill", new Canvas(13, 9).Solid(Box(1, 1, 7, 4), Gold).Solid(Box(2, 5, 3, 3), Iron)
            .Solid(Poly(8, 1.5, 12, 3, 8, 4.5), Snow).Outline(Pitch))
        .Add("extinguisher", new Canvas(11, 12).Solid(Box(2, 4, 5, 7, 1), Blood).Fill(Box(3, 2, 3, 2), Silver)
            .Fill(Box(6, 2, 4, 1), Coal).Outline(Pitch));
}
