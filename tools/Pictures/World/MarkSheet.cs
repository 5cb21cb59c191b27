using static Quorvane.Pictures.EffectPainter;
using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

/// <summary>Badges, map markers and other single pictures with keys of their own.</summary>
public static partial class MarkSheet
{
    private static readonly (string Name, Tone Tone)[] Metals =
        [("bronze", Tan), ("silver", Snow), ("gold", Gold), ("cyan", Blue), ("violet", Magic), ("legend", Blood)];

    public static Sheet Draw()
    {
        var sheet = new Sheet("world/sprites/marks", 512);
        Badges(sheet);
        People(sheet);
        Awards(sheet);
        Banners(sheet);
        Moods(sheet);
        Markers(sheet);
        Results(sheet);
        return sheet;
    }

    private static void Badges(Sheet sheet)
    {
        for (int league = 0; league < Metals.Length; league++)
            sheet.Add($"league.{league + 1}", League(league, Metals[league].Tone));
        foreach (var (name, tone, stars) in new[] { ("Bronze", Tan, 1), ("Silver", Snow, 2), ("Gold", Gold, 3) })
        {
            var badge = new Canvas(15, 12).Solid(Poly(1, 1, 14, 1, 14, 7, 7.5, 11, 1, 7), tone);
            for (int star = 0; star < stars; star++) badge.Fill(Box(7 - stars * 2 + star * 4 + 1, 4, 2, 2), Pitch);
            sheet.Add($"Merge{name}Badge", badge.Outline(Pitch));
        }
        sheet.Add("CharacterRarityLevelIcon", Glyph.Draw("star", 12))
            .Add("CharacterRarityLevelIcon_2", Recolored("star", 12, Gold, Magic))
            .Add("LegendaryCharactersBadge", Glyph.Draw("crown", 16))
            .Add("RedDotNumber", new Canvas(13, 13).Fill(Box(0, 0, 13, 13, 3), Pitch).Fill(Box(1, 1, 11, 11, 2), Red))
            .Add("CircleFull_8x8", new Canvas(8, 8).Fill(Oval(0, 0, 8, 8), Cyan).Fill(Box(2, 2, 2, 1), White))
            .Add("CircleEmpty_8x8", new Canvas(8, 8).Fill(Ring(0, 0, 8, 1), Steel))
            .Add("DivoGlowIcon", new Canvas(24, 24).Fill(Star(12, 12, 12, 3, 4), Straw.Fade(120))
                .Fill(Star(12, 12, 8, 2, 4, 0.125), White.Fade(170)).Stamp(Glyph.Draw("gem", 16), 4, 4));
    }

    private static Canvas League(int rank, Tone tone)
    {
        var badge = new Canvas(40, 40);
        if (rank > 2)
            badge.Solid(Poly(1, 8, 14, 14, 14, 30, 6, 24).Twin(40),
                new(tone.Dark, tone.Dark.Toward(tone.Base, 50), tone.Base), 2);
        badge.Solid(Poly(20, 2, 33, 7, 33, 21, 20, 37, 7, 21, 7, 7), tone, 3)
            .Fill(Poly(20, 7, 29, 10, 29, 20, 20, 31, 11, 20, 11, 10), Navy)
            .Fill(Poly(20, 7, 29, 10, 29, 20, 20, 31), Pitch);
        for (int star = 0; star <= rank % 3; star++)
            badge.Fill(Star(20 + (star - rank % 3 / 2.0) * 7, 18 - star % 2 * 3, 4.2, 1.9, 5), tone.Light);
        if (rank == 5) badge.Stamp(Glyph.Draw("crown", 16), 12, 0);
        return badge.Outline(Pitch);
    }

    /// <summary>From wide awake to worn out.</summary>
    private static void Moods(Sheet sheet)
    {
        for (int mood = 0; mood <= 10; mood++)
        {
            var tone = mood < 4 ? Life : mood < 7 ? Gold : mood < 9 ? Fire : Blood;
            int lid = mood / 4, smile = mood < 3 ? 1 : mood < 6 ? 0 : -1;
            sheet.Add($"Character_fatigue_emoji_{mood:00}", new Canvas(13, 13).Solid(Oval(1, 1, 11, 11), tone)
                .Fill(Box(4, 4 + lid, 2, 2 - lid / 2) + Box(8, 4 + lid, 2, 2 - lid / 2), Pitch)
                .Fill(Box(5, 9, 4, 1) + Box(4, 9 - smile, 1, 1) + Box(9, 9 - smile, 1, 1), Pitch).Outline(Pitch));
        }
    }

    private static void Markers(Sheet sheet)
    {
        foreach (var (key, glyph, tone) in new[]
                 {
                     ("CombatObjectiveMarker", "swords", Blood), ("MainObjectiveMarker", "star", Gold),
                     ("EngagementMarker", "fleet", Magic), ("TraderMarker", "cart", Life),
                     ("CasinoMarker", "ticket", Fire), ("StoryMarker", "chat", Blue),
                     ("MineProbeReadyMarker", "mineral", Metal),
                 })
            sheet.Add(key, new Canvas(18, 18).Fill(Box(0, 0, 18, 18, 2), tone.Dark.Toward(Pitch, 15))
                .Fill(Box(2, 0, 14, 1), tone.Base).Stamp(Glyph.Draw(glyph, 16), 1, 1));
        // The map shows a unit as one pixel and tints frames and arrows; an arrow points right.
        foreach (var (name, ink) in new[] { ("Yellow", Amber), ("Orange", Orange), ("white", White) })
            sheet.Add($"MarkerFrame_{name}", new Canvas(40, 40).Fill(Box(0, 0, 40, 40, 4), Pitch)
                .Fill(Box(0, 0, 40, 40, 4) - Box(2, 2, 36, 36, 4), ink))
                .Add($"MarkerArrow_{name}",
                    new Canvas(10, 12) { Zoom = 2 }.Fill(Poly(0, 0, 2, 0, 5, 3, 2, 6, 0, 6), ink));
        sheet.Add("NPCShipMarkerFrame", new Canvas(40, 40).Fill(Box(0, 0, 40, 40, 10), Pitch)
            .Fill(Box(0, 0, 40, 40, 10) - Box(2, 2, 36, 36, 9), White))
            .Add("arrowEnemy",
                new Canvas(14, 14).Solid(Poly(1, 4, 7, 4, 7, 1, 13, 7, 7, 13, 7, 10, 1, 10), Blood).Outline(Pitch))
            .Add("RoomTargetWhiteCross", new Canvas(17, 17).Fill(
                Ring(2, 2, 13, 2) + Box(7.5, 0, 2, 6).TwinDown(17) + Box(0, 7.5, 6, 2).Twin(17), new(255, 255, 255)))
            .Add("RoomBuildPartical", new Canvas(7, 7).Solid(Oval(0, 0, 7, 7), Stone))
            .Add("room_invulnerability_Animation_asset",
                new Canvas(24, 24).Stamp(Recolored("shield", 24, Blue, Gold), 0, 0));
        foreach (var (name, tone) in new[] { ("", Blue), ("_red", Blood) })
            sheet.Add($"warp_effect_1{name}", new Canvas(64, 20).Fill(Poly(0, 10, 64, 3, 64, 17), tone.Base.Fade(130))
                .Fill(Poly(10, 10, 64, 7, 64, 13), tone.Light))
                .Add($"warp_effect_2{name}", Wave(64, 0.55, tone));
    }

    private static void Results(Sheet sheet)
    {
        foreach (var (keys, tone, plate, glyph, star) in new[]
                 {
                     ("victory AI_Battle_Victory", Gold, Blue, "trophy", "star"),
                     ("defeat AI_Battle_Defeat", Blood, Blood, "skull", "starEmpty"),
                     ("AI_Battle_Draw", Metal, Metal, "shield", "starEmpty"),
                 })
            foreach (string key in keys.Split(' '))
                sheet.Add(key, new Canvas(120, 40).Solid(Poly(1, 10, 34, 10, 34, 32, 1, 32, 9, 21).Twin(120),
                    new(tone.Dark, tone.Dark.Toward(tone.Base, 45), tone.Base), 2)
                    .Solid(Box(24, 5, 72, 24, 3), plate, 2).Fill(Box(28, 9, 64, 1) + Box(28, 24, 64, 1), plate.Dark)
                    .Outline(Pitch)
                    .Stamp(Glyph.Draw(glyph, 24), 48, 5).Stamp(Glyph.Draw(star, 16), 30, 9)
                    .Stamp(Glyph.Draw(star, 16), 74, 9));
        sheet.Add("SoldOutSign", new Canvas(40, 24).Solid(Box(1, 6, 38, 13, 2), Blood, 2)
            .Stamp(Glyph.Draw("cross", 16), 12, 4).Outline(Pitch))
            .Add("CharactersBreedingTube",
                new Canvas(36, 56).Solid(Box(3, 1, 30, 8, 2), Metal, 2).Solid(Box(3, 46, 30, 9, 2), Metal, 2)
                    .Fill(Box(6, 9, 24, 37), Cyan.Fade(90)).Fill(Box(8, 9, 2, 37), Ice.Fade(200)).Outline(Pitch));
        foreach (var (shade, tone) in new[] { ("black", Iron), ("white", Snow) })
            sheet.Add($"AI_Battle_RewardBox_{shade}", new Canvas(30, 30).Solid(Box(1, 1, 28, 28, 2), tone, 2)
                .Stamp(Glyph.Draw("question", 16), 7, 7).Outline(Pitch))
                .Add($"AI_Battle_RewardBox_{shade}_Border",
                    new Canvas(30, 30).Fill(Box(0, 0, 30, 30, 2) - Box(2, 2, 26, 26, 1), White));
    }

    private static Canvas Recolored(string glyph, int size, Tone from, Tone to) => Glyph.Draw(glyph, size)
        .Recolor(ink => ink == from.Dark ? to.Dark : ink == from.Base ? to.Base : ink == from.Light ? to.Light : ink);
}
