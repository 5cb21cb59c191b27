namespace Quorvane.Pictures;

/// <summary>Every sheet and every typeface of the game.</summary>
public static class Catalog
{
    /// <summary>What draws sheets, and all their paths: others are skipped without being drawn.</summary>
    private static readonly (string Paths, Func<IEnumerable<Sheet>> Draw)[] Usual =
    [
        ("builtin/widgets", static () => [WidgetSheet.Draw()]),
        ("builtin/hud", static () => [HudSheet.Draw()]),
        ("builtin/icons", static () => [IconSheet.Draw()]),
        ("builtin/props", static () => [PropSheet.Draw()]),
        ("world/sprites/signs", static () => [SignSheet.Draw()]),
        ("world/sprites/frames", static () => [FrameSheet.Draw()]),
        ("world/sprites/bank", static () => [BankSheet.Draw()]),
        ("world/sprites/cinema", static () => [CinemaSheet.Draw()]),
        ("world/sprites/rooms world/sprites/rooms-white world/sprites/rooms-gold", RoomSheet.Draw),
        ("world/sprites/outside", static () => [OutsideSheet.Draw()]),
        ("world/sprites/crew", static () => [CrewSheet.Draw()]),
        ("world/sprites/wardrobe", static () => [WardrobeSheet.Draw()]),
        ("world/sprites/draws builtin/stages world/sprites/stages builtin/shows", RecruitSheets.Draw),
        ("builtin/story", static () => [StorySheet.Draw()]),
        ("builtin/events", static () => [EventSheet.Draw()]),
        ("world/sprites/posters", static () => [EventSheet.DrawPosters()]),
        ("world/sprites/seasons world/sprites/events builtin/pass", SeasonSheet.Draw),
        ("world/sprites/faces world/sprites/places/toll world/sprites/places/station world/sprites/places/gala builtin/missions",
            MissionSheets.Draw),
        ("world/sprites/items", static () => [ItemSheet.Draw()]),
        ("world/sprites/marks", static () => [MarkSheet.Draw()]),
        ("world/sprites/plans", static () => [PlanSheet.Draw()]),
        ("world/sprites/space/sky1 world/sprites/space/sky2 world/sprites/space/sky3 world/sprites/space/sky4 world/sprites/space/sky5 world/sprites/space/sky6 world/sprites/space/stars world/sprites/space/bodies world/sprites/space/hazards world/sprites/space/orbits",
            SpaceSheets.Draw),
        ("world/sprites/galaxy", static () => [GalaxySheet.Draw()]),
        ("world/sprites/traders", static () => [TraderSheet.Draw()]),
        ("world/sprites/dropship", static () => [DropShipSheet.Draw()]),
        ("world/sprites/fittings", static () => [FittingSheet.Draw()]),
        ("world/sprites/effects-battle world/sprites/effects-crew world/sprites/effects-panels", EffectSheet.Draw),
        .. Shipyard.Plans.Select(static plan =>
            (ShipSheets.PathOf(plan), (Func<IEnumerable<Sheet>>)(() => [ShipSheets.Draw(plan)]))),
    ];

    /// <summary>What panels and adventures show large, at three times the resolution.</summary>
    private static readonly (string Paths, Func<IEnumerable<Sheet>> Draw)[] Finer =
    [
        ("builtin/fine/items", static () => [ItemSheet.Draw().Finer()]),
        ("builtin/fine/icons", static () => [IconSheet.Draw().Finer("gem.large|plus$")]),
        ("builtin/fine/signs", static () => [SignSheet.Draw().Finer("^icon|Supply_Icon|BF_Point|Tour")]),
        ("builtin/fine/marks", static () =>
            [MarkSheet.Draw().Finer("^league|^badge|collection|MissionArchiveIcon|AI_Battle_RewardBox")]),
        ("builtin/fine/outside", static () => [OutsideSheet.Draw().Finer("fleet.badge|roll$")]),
        ("builtin/fine/galaxy", static () => [GalaxySheet.Draw().Finer(@"^system\.\w+$")]),
        ("builtin/fine/rooms", static () => [RoomSheet.Draw().First().Finer("room.council$")]),
        ("builtin/fine/figures builtin/fine/portraits", CrewSheet.DrawFinely),
        ("builtin/fine/wardrobe", static () => [WardrobeSheet.DrawFinely()]),
        ("builtin/fine/faces", static () => [MissionSheets.Draw().First().Finer()]),
        ("builtin/fine/missions", static () => [MissionSheets.Draw().Last().Finer("adventure")]),
        ("builtin/fine/effects-crew", static () => [EffectSheet.Draw().ElementAt(1)
            .Finer("Fire[12]|PoisonGas|ice|self_invulnerability|Melee|Laser|Blaster|Arrived|combine")]),
        ("builtin/fine/effects-panels", static () => [EffectSheet.Draw().Last().Finer("PVP")]),
    ];

    public static IEnumerable<Typeface> Typefaces() => [MainLetters.Draw(), SmallLetters.Draw()];

    /// <summary>The sheets with this in their paths.</summary>
    public static IEnumerable<Sheet> Sheets(string wanted)
    {
        foreach (var (paths, draw) in Usual.Concat(Finer))
        {
            string[] known = paths.Split(' ');
            if (!known.Any(IsWanted)) continue;
            foreach (var sheet in draw())
            {
                if (!known.Contains(sheet.Path))
                    throw new InvalidOperationException($"Catalog.cs doesn't name the sheet {sheet.Path}.");
                if (IsWanted(sheet.Path)) yield return sheet;
            }
        }

        bool IsWanted(string path) => path.Contains(wanted, StringComparison.Ordinal);
    }
}
