using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Draws new crew members from everybody who could come.</summary>
internal static class Recruits
{
    /// <summary>The chance of each step of rarity in a box, measured by the step below it.</summary>
    private const double RarityStep = 0.35;

    /// <summary>
    /// A crew member from a draw that was paid for. A promised hero comes in time, and the luck from earlier draws
    /// counts.
    /// </summary>
    public static QVMainCharacter Draw(Ask ask, DrawDesign draw)
    {
        var user = ask.Player;
        user.CrewDraws.Draws ??= [];
        var draws = user.CrewDraws.Draws;
        var made = draws.GetValueOrDefault(draw.DrawDesignId);
        var able = Able(draw, LevelOf(ask));
        var heroes = able.FindAll(static design => design.Rarity == Rarity.Hero);
        var isPromised = draw.GuaranteedHeroicDraws > 0 && made + 1 >= draw.GuaranteedHeroicDraws;
        var isHeroDue = heroes.Count > 0 && (isPromised || ask.Random.Next(100) < user.HeroBonusChance);
        var design = Pick(ask.Random, isHeroDue ? heroes : able);
        var isHero = design.Rarity == Rarity.Hero;
        draws[draw.DrawDesignId] = isHero ? 0 : made + 1;
        user.HeroBonusChance = isHero ? 0 : user.HeroBonusChance + draw.BonusIncrease;
        return Hire(ask, design);
    }

    /// <summary>A crew member from a draw that was paid for with an item: promises and luck stay as they are.</summary>
    public static QVMainCharacter DrawByItem(Ask ask, DrawDesign draw)
    {
        Refusal.If(ask.Ship.RecruitObstacle);
        return Hire(ask, Pick(ask.Random, Able(draw, LevelOf(ask))));
    }

    /// <summary>Draws one of several kinds of crew, the rarer the less often.</summary>
    public static CharacterDesign OneOf(Ask ask, IReadOnlyList<CharacterDesign> designs)
    {
        var kinds = designs.GroupBy(static design => design.Rarity).OrderBy(static kind => kind.Key).ToList();
        if (kinds.Count == 0) throw new Refusal("Nobody is looking for work.");
        // One draw decides all steps: the logarithm gives the number that its luck is worth.
        var steps = (int)(Math.Log(1 - ask.Random.NextDouble()) / Math.Log(RarityStep));
        var kind = kinds[Math.Min(kinds.Count - 1, steps)].ToList();
        return kind[ask.Random.Next(kind.Count)];
    }

    /// <summary>Brings a drawn crew member aboard. The last one drawn is worth a little if sent away at once.</summary>
    private static QVMainCharacter Hire(Ask ask, CharacterDesign design)
    {
        var member = Crews.Add(ask, design);
        GiveBed(ask, member);
        ask.World.ReleaseAll(ask.PlayerId, Keys.Drawn);
        ask.World.Hold(ask.PlayerId, Keys.Drawn, CrewActions.Key(member.CharacterId));
        return member;
    }

    /// <summary>Sends a member without a bed to the first quarters that have room.</summary>
    public static void GiveBed(Ask ask, QVMainCharacter member)
    {
        var ship = ask.Ship;
        if (ship.BedObstacle != null) return;
        var quarters = ship.QVMainRooms.FirstOrDefault(room => room.RoomDesign?.RoomType == RoomType.Bedroom
            && CharacterManager.CanStandIn(room)
            && ship.QVMainCharacters.Count(other => other.RoomId == room.RoomId) < Rooms.DesignOf(room).Columns);
        if (quarters == null) return;
        member.RoomId = quarters.RoomId;
        ask.Save(member);
    }

    /// <summary>The chance of each rarity, from 0 to 1, with a ship of this level.</summary>
    public static IEnumerable<(Rarity Rarity, double Chance)> RatesOf(DrawDesign draw, int shipLevel)
    {
        var able = Able(draw, shipLevel);
        var all = (double)able.Sum(static design => design.Chance);
        return able.GroupBy(static design => design.Rarity).OrderBy(static kind => kind.Key)
            .Select(kind => (kind.Key, kind.Sum(static design => design.Chance) / all));
    }

    private static int LevelOf(Ask ask) => ask.Ship.ShipDesign?.ShipLevel ?? 1;

    private static List<CharacterDesign> Able(DrawDesign draw, int shipLevel) =>
        [.. Designs.All<CharacterDesign>().Where(design =>
            (design.Flags & (int)CharacterDesignFlagType.IsCrew) != 0
            && (design.Flags & (int)CharacterDesignFlagType.CannotDraw) == 0
            && !design.IsCaptain && design.Chance > 0
            && design.CharacterDesignId == design.RootCharacterDesignId && (int)design.Rarity >= draw.MinCrewRarity
            && (int)design.Rarity <= draw.MaxCrewRarity && design.MinShipLevel <= shipLevel)];

    private static CharacterDesign Pick(Random random, List<CharacterDesign> among)
    {
        if (among.Count == 0) throw new Refusal("Nobody came.");
        return random.Weighted(among, static design => design.Chance);
    }
}
