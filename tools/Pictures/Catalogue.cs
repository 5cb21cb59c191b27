namespace Quorvane.Pictures;

/// <summary>Every sheet and every typeface of the game.</summary>
public static class Catalogue
{
    public static IEnumerable<Typeface> Typefaces() => [MainLetters.Draw(), SmallLetters.Draw()];

    public static IEnumerable<Sheet> Sheets() => Usual().Concat(Finer());

    /// <summary>What panels and adventures show large, with three pixels for one.</summary>
    private static IEnumerable<Sheet> Finer()
    {
        yield return ItemSheet.Draw().Finer();
        yield return IconSheet.Draw().Finer("gem.large|plus$");
        yield return SignSheet.Draw().Finer("^icon|Supply_Icon|BF_Point|Tour");
        yield return MarkSheet.Draw().Finer("^league|^badge|collection|MissionArchiveIcon|AI_Battle_RewardBox");
        yield return OutsideSheet.Draw().Finer("fleet.badge|roll$");
        yield return GalaxySheet.Draw().Finer(@"^system\.\w+$");
        yield return RoomSheet.Draw().First().Finer("room.council$");
        foreach (var people in CrewSheet.DrawFinely())
            yield return people;
        yield return WardrobeSheet.DrawFinely();
        yield return MissionSheets.Draw().First().Finer();
        yield return MissionSheets.Draw().Last().Finer("adventure");
        yield return EffectSheet.Draw().ElementAt(1)
            .Finer("Fire[12]|PoisonGas|ice|self_invulnerability|Melee|Laser|Blaster|Arrived|combine");
        yield return EffectSheet.Draw().Last().Finer("PVP");
    }

    private static IEnumerable<Sheet> Usual()
    {
        yield return WidgetSheet.Draw();
        yield return HudSheet.Draw();
        yield return IconSheet.Draw();
        yield return PropSheet.Draw();
        yield return SignSheet.Draw();
        yield return FrameSheet.Draw();
        yield return BankSheet.Draw();
        yield return CinemaSheet.Draw();
        foreach (var rooms in RoomSheet.Draw())
            yield return rooms;
        yield return OutsideSheet.Draw();
        yield return CrewSheet.Draw();
        yield return WardrobeSheet.Draw();
        foreach (var place in RecruitSheets.Draw())
            yield return place;
        yield return StorySheet.Draw();
        yield return EventSheet.Draw();
        yield return EventSheet.DrawPosters();
        foreach (var season in SeasonSheet.Draw())
            yield return season;
        foreach (var place in MissionSheets.Draw())
            yield return place;
        yield return ItemSheet.Draw();
        yield return MarkSheet.Draw();
        yield return PlanSheet.Draw();
        foreach (var space in SpaceSheets.Draw())
            yield return space;
        yield return GalaxySheet.Draw();
        yield return TraderSheet.Draw();
        yield return DropShipSheet.Draw();
        yield return FittingSheet.Draw();
        foreach (var effects in EffectSheet.Draw())
            yield return effects;
        foreach (var ship in ShipSheets.Draw())
            yield return ship;
    }
}
