using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>New crew: drawn, bought of the drop ship, or made for missions.</summary>
internal static class RecruitActions
{
    [Action("/CharacterService/Draw")]
    public static Reply Draw(Ask ask)
    {
        var draw = Designs.Find<DrawDesign>(ask.Int("drawDesignId")) ?? throw new Refusal("This draw is unknown.");
        ask.Checked(ask.Date("clientDateTime"), draw.DrawDesignId, Configuration.ChecksumKey);
        if (draw.Cost is not { } cost || (draw.VisibilityFlags & VisibilityFlags.AlwaysHide) != 0) throw new Refusal("This isn't on offer today.");
        if (!QVResearch.IsCompleted(draw.RequiredResearchDesignId)) throw new Refusal("Requirements not met.");
        var perDay = ask.World.Designs.Settings.MaxDailyDraws + (QVPromotionDesign.VipLevelOf(ask.Ship, ask.Player)?.ExtraCrewDraws ?? 0);
        if (ask.Player.DrawsUsedToday >= perDay) throw new Refusal("You have reached today's limit.");
        Crews.CheckSpace(ask);
        ask.Pay(cost.resourceType, CrewPrices.Draw(draw, ask.Ship));

        var member = Take(ask, draw);
        ask.Player.ServerDrawsUsedToday++;
        ask.Count(ObjectiveType.RecruitCrew);
        ask.Save(ask.Player);
        var reply = new Reply { member, ask.Player };
        if (cost.resourceType is CurrencyType.Gas or CurrencyType.Mineral) reply.Add(ask.Item(cost.resourceType == CurrencyType.Gas ? QVResourceGroup.GasItemDesignId : QVResourceGroup.MineralItemDesignId));
        return reply;
    }

    /// <summary>The drop ship brings two a day.</summary>
    public static Reply BuyOfTheDay(Ask ask, DailyRewardStatus kind, int designId)
    {
        var (today, isHero) = (DropShip.Load(ask.World.Designs.LiveOps, ask.Now), kind == DailyRewardStatus.HeroCrew);
        if (designId != (isHero ? today.HeroCrewId : today.CommonCrewId) || Designs.Find<CharacterDesign>(designId) is not { } design) throw new Refusal("This isn't on offer today.");
        Crews.CheckSpace(ask);
        ask.Pay(isHero ? CurrencyType.Vorazir : CurrencyType.Mineral, CrewPrices.Sale(isHero, design, ask.Ship));
        ask.Player.ServerDailyRewardStatus |= (int)kind;
        var member = Crews.Add(ask, design);
        ask.Save(ask.Player);
        return new Reply { member, ask.Player };
    }

    /// <summary>Only who builds missions makes crew at will.</summary>
    [Action("/CharacterService/CreateMissionCharacter")]
    public static Reply CreateForMission(Ask ask)
    {
        if (ask.Player.UserType != UserType.Mission) throw new Refusal("This isn't yours to do.");
        var design = Designs.Find<CharacterDesign>(ask.Int("characterDesignId")) ?? throw new Refusal("This crew member is unknown.");
        return new Reply("Draw") { Crews.Add(ask, design, Math.Clamp(ask.Int("characterLevel"), 1, CharacterManager.MAX_CHARACTER_LEVEL)) };
    }

    /// <summary>Somebody of a draw, also of one that an item pays. A promised hero comes in time, and the luck of those before counts.</summary>
    public static QVMainCharacter Take(Ask ask, DrawDesign draw)
    {
        var (user, draws) = (ask.Player, ask.Player.CrewDraws.Draws ??= []);
        var made = draws.GetValueOrDefault(draw.DrawDesignId);
        var able = Designs.All<CharacterDesign>().Where(design => CanCome(ask, draw, design)).ToList();
        var heroes = able.FindAll(static design => design.Rarity == Rarity.Hero);
        var isPromised = draw.GuaranteedHeroicDraws > 0 && made + 1 >= draw.GuaranteedHeroicDraws;
        var design = Pick(ask.Random, heroes.Count > 0 && (isPromised || ask.Random.Next(100) < user.HeroBonusChance) ? heroes : able) ?? throw new Refusal("Nobody came.");
        var isHero = design.Rarity == Rarity.Hero;
        draws[draw.DrawDesignId] = isHero ? 0 : made + 1;
        user.HeroBonusChance = isHero ? 0 : user.HeroBonusChance + draw.BonusIncrease;

        var member = Crews.Add(ask, design);
        ask.Save(user);
        ask.World.ReleaseAll(ask.PlayerId, Keys.Drawn);
        ask.World.Hold(ask.PlayerId, Keys.Drawn, CrewActions.Key(member.CharacterId));
        return member;
    }

    private static bool CanCome(Ask ask, DrawDesign draw, CharacterDesign design) =>
        (design.Flags & (int)(CharacterDesignFlagType.IsCrew | CharacterDesignFlagType.CannotDraw)) == (int)CharacterDesignFlagType.IsCrew && !design.IsCaptain && design.Chance > 0
        && design.CharacterDesignId == design.RootCharacterDesignId && (int)design.Rarity >= draw.MinCrewRarity && (int)design.Rarity <= draw.MaxCrewRarity
        && design.MinShipLevel <= (ask.Ship.ShipDesign?.ShipLevel ?? 1);

    private static CharacterDesign? Pick(Random random, List<CharacterDesign> among)
    {
        var at = random.Next(Math.Max(1, among.Sum(static design => design.Chance)));
        return among.Find(design => (at -= design.Chance) < 0);
    }
}
