using static Quorvane.Pictures.EffectPainter;
using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

/// <summary>The flip-books that code and design tables ask for by key.</summary>
public static class EffectSheet
{
    private static readonly Tone Smoke = Stone, Frosty = new(Cyan, Ice, White);

    public static IEnumerable<Sheet> Draw()
    {
        yield return Battle();
        yield return Crew();
        yield return Interface();
    }

    private static Canvas Heart(int alpha)
    {
        var heart = new Canvas(13, 13)
            .Pattern(0, 1,
                ["..AA..AA..", ".AiiAAAAA.", ".AiAAAAAA.", ".AAAAAAAa.", "..AAAAAa..", "...AAAa...", "....Aa...."],
                letter => letter switch { 'A' => Red, 'a' => Wine, 'i' => Rose, _ => Ink.Clear })
            .Outline(Pitch).FinerAs(new Canvas(13, 13).Stamp(Glyph.Draw("heart", 11), 0, 0));
        return heart.Recolor(ink => ink.A == 0 ? ink : ink.Fade(ink.A * alpha / 255));
    }

    /// <summary>A hole in the hull: torn plates around it, and behind them the stars, of which one twinkles.</summary>
    private static Canvas Breach(bool twinkles)
    {
        Shape Tear(double edge) => Poly(edge, 9 + edge, 5 + edge, 7, 4 + edge, 1 + edge, 11, 4 + edge, 15, edge, 20,
            4 + edge, 27 - edge, 1 + edge, 28 - edge, 7, 34 - edge, 9 + edge, 30 - edge, 14,
            33 - edge, 20 - edge, 27 - edge, 20, 25 - edge, 26 - edge, 18, 22 - edge, 12, 26 - edge, 9 + edge, 21,
            1 + edge, 20 - edge, 4 + edge, 14);
        return new Canvas(34, 26).Fill(Tear(0), Pitch).Fill(Tear(1), Hull).Fill(Tear(1) & Box(0, 0, 34, 9), Steel)
            .Fill(Tear(3), Pitch)
            .Fill(Box(11, 9, 1, 1) + Box(23, 16, 1, 1), Frost).Fill(Box(16, 18, 1, 1), Plate)
            .Fill(Box(21, 8, 1, 1), twinkles ? White : Plate)
            .Fill(Box(twinkles ? 20 : 21, 8, twinkles ? 3 : 1, 1) + Box(21, twinkles ? 7 : 8, 1, twinkles ? 3 : 1),
                twinkles ? Frost : Plate);
    }

    private static Sheet Battle()
    {
        var sheet = new Sheet("world/sprites/effects-battle", 1024);
        void Add(string key, int count, int duration, Func<double, Canvas> draw, bool loops = false) =>
            sheet.Frames(key, count, duration, frame => draw(frame / (double)(loops ? count : count - 1)));

        Add("LaserHitExplosion", 6, 12, part => Burst(26, part, Blood));
        Add("MissileHitExplosion", 8, 20, part => Burst(44, part, Fire));
        Add("Skill_Explosion", 8, 20, part => Burst(48, part, Gold));
        Add("ShipDestroy", 12, 40, part => Burst(96, part, Fire));
        Add("Nuke_destroy_animation_type2", 10, 36, part => Burst(80, part, Gold));
        Add("Nuke_destroy_animation_type2_hole_animation", 4, 64, part => Breach(part is 0.5), loops: true);
        Add("EMP_efx", 6, 16, part => Arcs(50, part, Blue));
        Add("EmpWaveAnimation", 8, 24, part => Arcs(96, part, Blue));
        Add("ECMDronePulse", 6, 20, part => Wave(40, part, Magic));
        Add("CraftRecallAnimation", 6, 20, part => Wave(32, 1 - part, Life));
        Add("CraftBeaconAnimation", 6, 20, part => Wave(40, part, Gold));
        Add("CraftBufferAnimation", 6, 20, part => Wave(40, part, Life));
        Add("KingCraftBuff", 6, 20, part => Rise(24, 24, part, Gold), loops: true);
        Add("ShipLaserFireLv1", 5, 10, part => Shot(30, 11, part, Blue));
        Add("RedLaserAnimation", 5, 10, part => Shot(30, 11, part, Blood));
        Add("beam.mining", 6, 12, part => Beam(part, Blue, 7));
        Add("beam.cutting", 6, 14, part => Beam(part, Magic, 5, isDouble: true));
        Add("beam.piercing", 6, 12, part => Beam(part, Fire, 3));
        Add("WarpAnimation", 8, 24, part => Column(60, 96, part, Blue));
        Add("RadiationEffect", 6, 24, part => Cloud(32, part, Life), loops: true);
        Add("SlowEffect", 6, 24, part => Rise(25, 30, 1 - part, Frosty, "down"), loops: true);
        Add("WeakenEffect", 6, 24, part => Rise(25, 30, 1 - part, Magic, "down"), loops: true);
        Add("HackEffect", 6, 24, part => Rise(25, 30, part, Life, "chip"), loops: true);
        Add("BreakEffect", 6, 24, part => Rise(25, 30, part, Fire, "wrench"), loops: true);
        Add("room_invulnerability_frame_Animation", 6, 24,
            part => new Canvas(33, 33).Fill(Box(0, 0, 33, 33, 1) - Box(1, 1, 31, 31), Gold.Base)
                .Fill((Box(0, 0, 33, 33, 1) - Box(1, 1, 31, 31)) & Poly(part * 60 - 20, 33, part * 60, 0, part * 60 + 8,
                    0, part * 60 - 12, 33), White), loops: true);
        Add("FlagAnimation", 4, 20, part => new Canvas(20, 22).Fill(Box(1, 1, 2, 20), Silver)
            .Solid(Poly(3, 2, 10, 2 + Math.Sin(part * Math.Tau) * 2, 18, 3, 18, 11, 10,
                    11 + Math.Sin(part * Math.Tau) * 2, 3, 10), Blue)
            .Outline(Pitch), loops: true);
        Add("Xmas Gift", 4, 16,
            part => new Canvas(20, 22).Stamp(Glyph.Draw("gift", 18), 1, part is 0.25 or 0.5 ? 1 : 3), loops: true);
        return sheet;
    }

    private static Sheet Crew()
    {
        var sheet = new Sheet("world/sprites/effects-crew", 512);
        void Add(string key, int count, int duration, Func<double, Canvas> draw, bool loops = true) =>
            sheet.Frames(key, count, duration, frame => draw(frame / (double)(loops ? count : count - 1)));

        foreach (var (key, width, height) in new[]
        {
            ("Fire1", 18, 22), ("Fire2", 25, 28), ("FireSpot01", 12, 14), ("FireSpot02", 14, 18)
        })
            Add(key, 6, 24, part => Flame(width, height, part, Fire));
        Add("PoisonGas", 6, 36, part => Cloud(30, part, Life));
        Add("Skill_LethalGas", 6, 36, part => Cloud(44, part, Magic));
        Add("Skill_Fizzy", 6, 24, part => Cloud(26, part, Frosty));
        Add("TeleportAnimationSent", 7, 20, part => Column(22, 36, part, Blue), false);
        Add("TeleportAnimationArrived", 7, 20, part => Column(22, 36, 1 - part, Blue), false);
        Add("ResurrectionAnimation", 8, 32, part => Column(26, 40, part < 0.5 ? 1 - part * 2 : part * 2 - 1, Gold),
            false);
        Add("CrewDeath", 7, 24, part => new Canvas(22, 30).Stamp(Burst(22, part, Smoke), 0, 8)
            .Stamp(Glyph.Draw("skull", 12), 5, (int)((1 - part) * 10)), false);
        Add("GymStrengthAnimation", 6, 24, part => Rise(22, 30, part, Gold, "training"));
        Add("GainStatAnimation", 6, 24, part => Rise(22, 30, part, Life, "up"));
        Add("blood-lust-animation", 6, 24, part => Rise(22, 26, part, Blood));
        Add("SuperPower_Efx", 6, 20, part => Wave(34, part, Magic).Stamp(Rise(26, 34, part, Magic), 4, 0));
        Add("self_invulnerability_Animation", 6, 24, part => new Canvas(26, 30).Fill(Oval(0, 0, 26, 30), Amber.Fade(60))
            .Fill(Oval(0, 0, 26, 30) - Oval(2, 2, 22, 26), Straw.Fade(150 + (int)(Math.Sin(part * Math.Tau) * 90))));
        Add("iceEffectAnimation", 4, 28, part => new Canvas(20, 26).Fill(Box(0, 2, 20, 24, 4), Ice.Fade(120))
            .Fill(Box(0, 2, 20, 24, 4) - Box(2, 4, 16, 20, 3), Cyan.Fade(200))
            .Fill(Star(4 + part * 12, 7, 3, 1, 4) + Star(15 - part * 8, 19, 2.4, 0.8, 4), White));
        Add("stun_animation", 6, 24, part =>
        {
            var canvas = new Canvas(20, 10);
            for (int star = 0; star < 3; star++)
                canvas.Fill(Star(10 + Math.Cos((part + star / 3.0) * Math.Tau) * 7,
                    5 + Math.Sin((part + star / 3.0) * Math.Tau) * 2.4, 2.8, 1.2, 5), star == 0 ? Straw : Amber);
            return canvas.Outline(Pitch);
        });
        Add("MeleeAttackAnimation", 5, 12, part => new Canvas(20, 20)
            .Fill((Oval(0, 0, 20, 20) - Oval(-5, 1, 20, 18)) & Box(0, (int)(part * 9), 20, 11), White), false);
        Add("CharacterShootsLaser", 4, 8, part => Shot(16, 7, part, Blue), false);
        Add("BlasterAnimation_middile", 4, 8, part => Shot(22, 7, part, Life), false);
        Add("Character-combine-animation1", 10, 40,
            part => new Canvas(40, 60).Stamp(Heart((int)(255 * Math.Min(1, (1 - part) * 2))),
                13 + (int)(Math.Sin(part * 9) * 6), (int)(44 - part * 42)),
            false);
        Add("characters-combine-animation2", 8, 32, part => Burst(56, part, Magic), false);
        return sheet;
    }

    private static Sheet Interface()
    {
        var sheet = new Sheet("world/sprites/effects-panels", 512);
        void Add(string key, int count, int duration, Func<double, Canvas> draw) =>
            sheet.Frames(key, count, duration, frame => draw(frame / (double)count));
        sheet.Frames("LoadingAnimation", 8, 32, WidgetSheet.Spinner);
        Add("PVP_Button_Animation", 6, 40, part => Shine(34, 34, part));
        Add("GxyPVPButtonShine", 6, 40, part => Shine(48, 24, part));
        Add("PVP-UI-Shine-animation", 6, 40, part => Shine(60, 24, part));
        Add("GalaxyEvent-Button-animation", 6, 40, part => Shine(34, 34, part));
        Add("Event-UI-animation", 6, 40, part => Shine(60, 30, part));
        Add("AI-battle-collect_Animation", 6, 24, part => Rise(34, 34, part, Gold));
        return sheet;
    }
}
