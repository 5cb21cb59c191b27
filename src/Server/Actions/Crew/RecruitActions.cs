/*
 * Brings new crew aboard in three ways, which all end in Crews.Add. Drawing leaves the choice to
 * Recruits, the dropship takes the kind that the day's tables name, and mission builders name
 * their own, with no price and no bed. Where there is a price, the checks here run before the
 * payment, so their refusals cost nothing.
 */
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>New crew: drawn, hired from the dropship, or made for missions.</summary>
internal static class RecruitActions
{
    [Action("/CharacterService/Draw")]
    public static Reply Draw(Ask ask)
    {
        var draw = Designs.Find<DrawDesign>(ask.Int("drawDesignId")) ?? throw new Refusal("This draw is unknown.");
        ask.Check(ask.Time, draw.DrawDesignId, Configuration.ChecksumKey);
        if (draw.Cost is not { } cost || (draw.VisibilityFlags & VisibilityFlags.AlwaysHide) != 0)
            throw new Refusal("This isn't on offer today.");
        if (!QVResearch.IsCompleted(draw.RequiredResearchDesignId)) throw new Refusal("Requirements not met.");
        // A player without a VIP level gets no extra draws, only the limit from the settings.
        var perDay = ask.World.Designs.Settings.MaxDailyDraws
            + (QVPromotionDesign.VipLevelOf(ask.Ship, ask.Player)?.ExtraCrewDraws ?? 0);
        if (ask.Player.DrawsUsedToday >= perDay) throw new Refusal("You have reached today's limit.");
        Refusal.If(ask.Ship.RecruitObstacle);
        ask.Pay(cost.resourceType, CrewPrices.Draw(draw, ask.Ship));

        // This also changes the player's hero luck and tally of draws. It saves the player only if
        // the kind of crew is new, so the save below must stay.
        var member = Recruits.Draw(ask, draw);
        ask.Player.ServerDrawsUsedToday++;
        ask.Count(ObjectiveType.RecruitCrew);
        ask.Save(ask.Player);
        var reply = new Reply { member, ask.Player };
        if (cost.resourceType is CurrencyType.Gas or CurrencyType.Mineral)
            reply.Add(ask.Item(cost.resourceType == CurrencyType.Gas
                ? QVResourceGroup.GasItemDesignId
                : QVResourceGroup.MineralItemDesignId));
        return reply;
    }

    /// <summary>Hires a crew member from the dropship, which brings two a day.</summary>
    public static Reply HireDailyCrew(Ask ask, DailyRewardStatus kind, int designId)
    {
        var today = ask.World.Designs.Today(ask.Now);
        var isHero = kind == DailyRewardStatus.HeroCrew;
        // Any kind but HeroCrew is compared with the day's common crew, so the hero's id sent with
        // another kind is refused unless both ids are equal.
        if (designId != (isHero ? today.HeroCrewId : today.CommonCrewId)
                || Designs.Find<CharacterDesign>(designId) is not { } design)
            throw new Refusal("This isn't on offer today.");
        Refusal.If(ask.Ship.RecruitObstacle);
        ask.Pay([today.PriceOf(kind, ask.Ship)!]);
        // Adds this kind's bits and keeps those already set.
        ask.Player.ServerDailyRewardStatus |= (int)kind;
        var member = Crews.Add(ask, design);
        // Without a free bed the member still comes, but has no room.
        Recruits.GiveBed(ask, member);
        ask.Count(ObjectiveType.RecruitCrew);
        ask.Save(ask.Player);
        return new Reply { member, ask.Player };
    }

    /// <summary>Makes a crew member at will, for players who build missions.</summary>
    [Action("/CharacterService/CreateMissionCharacter")]
    public static Reply CreateForMission(Ask ask)
    {
        if (ask.Player.UserType is not (UserType.Mission or UserType.Administrator))
            throw new Refusal("This isn't yours to do.");
        var design = Designs.Find<CharacterDesign>(ask.Int("characterDesignId"))
            ?? throw new Refusal("This crew member is unknown.");
        // Levels out of range are moved to the nearest limit: 0 becomes 1.
        return new Reply("Draw")
        {
            Crews.Add(ask, design, Math.Clamp(ask.Int("characterLevel"), 1, CharacterManager.MAX_CHARACTER_LEVEL))
        };
    }
}
