/*
 * Answers calls about stars: it shows one, begins a war over it, raises its buildings and pays out
 * their yield. Star records come from Systems, which fills in defaults for stars that nobody has
 * changed, so a changed record lasts only once it is saved. War and ownership questions go to
 * Wars, reach to Voyages. The methods that change something check the call and the player's
 * standing first, and take payment or give rewards only after their own refusals.
 */
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Stars that fleets hold: attacks on them, their buildings, and what these yield.</summary>
internal static class SystemActions
{
    [Action("/GalaxyService/GetStarSystemDetails")]
    public static Reply Get(Ask ask)
    {
        var detail = Systems.Of(ask, ask.Int("starSystemId"));
        Systems.ShowGuards(ask, detail);
        // Fleets attack from their starbase, so only its view shows what is in reach.
        if (ask.IsStarbase) Voyages.ShowReach(ask, ask.Fleet, detail);
        return new Reply { detail };
    }

    /// <summary>
    /// Begins a fleet war, from the starbase only. The supplies say how strong the force may be. The staff may try one
    /// from anywhere, with any force.
    /// </summary>
    [Action("/GalaxyService/CreateEngagementMarker", Right = nameof(AlliancePermissions.canRaidSystem))]
    public static Reply Attack(Ask ask)
    {
        var id = ask.Int("starSystemId");
        var type = ask.Enum<EngagementType>("engagementType");
        var cost = ask.Int("cost");
        ask.Check(id, ask.Time, ask.LoginToken, Configuration.ChecksumKey);
        var isTest = ask.Player.UserType == UserType.Administrator;
        // Staff are spared the starbase rule but not the rule on the type: a test with any type
        // other than raid or invasion is refused too.
        if (!ask.IsStarbase && !isTest || type is not (EngagementType.Raid or EngagementType.Invasion))
            throw new Refusal(AlliancePermissions.PermissionObstacle);
        if (type == EngagementType.Invasion) ask.Need(static right => right.canInvadeSystem);
        var star = GalaxyManager.GetStarSystemDesignById(id) ?? throw new Refusal("This star system is unknown.");
        var detail = Systems.Of(ask, id);
        // Both bounds are allowed: with a range of 10 to 50, costs of 10 and 50 pass, while 9 and
        // 51 are refused.
        var (min, max) = detail.SuppliesFor(type);
        if (!isTest && (cost < min || cost > max)) throw new Refusal("The quantity is out of range.");
        // A star without an owner gives null here, which equals no fleet's id, so it passes.
        if (Wars.OwnerOf(ask, detail)?.AllianceId == ask.Fleet.AllianceId)
            throw new Refusal("This star system can't be attacked now.", ErrorCode.Warning);
        Refusal.If(detail.AttackObstacle?.Reason);
        if (!isTest) Voyages.ShowReach(ask, ask.Fleet, detail);
        // This has done everything due aboard all members' ships. A refusal would undo it, and the next call would do
        // it again.
        ask.Commit();
        Refusal.If(detail.ReachObstacle);
        // The limit on stars held counts for raids as well as invasions, and for staff.
        Refusal.If(StarSystemDetail.PossessionObstacle(Systems.Owned(ask, ask.Fleet.AllianceId).Count),
            ask.World.Designs.Settings.MaxStarSystemsPerFleet);

        if (!isTest) ask.Pay(CurrencyType.Supply, cost);
        // A test hands over its cost as well, though nothing was paid for it.
        var marker = Wars.Begin(ask, star, detail, type, cost);
        return new Reply { marker, detail, ask.Player, Fleets.FillIn(ask, ask.Fleet) };
    }

    [Action("/GalaxyService/UpgradeInfrastructure", Right = nameof(AlliancePermissions.canEditInfrastructure))]
    public static Reply Build(Ask ask)
    {
        var (star, id) = (ask.Int("starSystemId"), ask.Int("starSystemInfrastructureId"));
        ask.Check(star, id, ask.Time, ask.LoginToken, Configuration.ChecksumKey);
        var detail = Systems.Of(ask, star);
        // A star without an owner is refused here. A building never upgraded is still found,
        // because Systems lists one for every design of the star, with the design's id as its own.
        if (!ask.IsStarbase || Wars.OwnerOf(ask, detail)?.AllianceId != ask.Fleet.AllianceId
            || detail.StarSystemInfrastructures.Find(each => each.StarSystemInfrastructureId == id)
                is not { StarSystemInfrastructureDesign: { InfrastructureDesign: { } kind } place } building)
            throw new Refusal("This isn't yours.");
        if (building.ClientInvestmentLevel >= place.MaxInfrastructureLevel)
            throw new Refusal("This can't be upgraded any further.");
        if (building.CalculatedCost is { } cost) ask.Pay([cost]);
        // Counts from the same level that was compared with the maximum, so it can't pass it: with
        // a maximum of 5, level 4 becomes 5 and the next call is refused.
        building.InvestmentLevel = building.ClientInvestmentLevel + 1;
        // The term starts afresh and isn't added to what is left: with a duration of 3 days, an
        // upgrade one day before the end gives 3 days, not 4.
        if (kind.InfrastructureType == InfrastructureType.Investment)
            building.InvestmentEndDate = ask.Now.AddDays(kind.RewardDuration);
        // The building is part of the star's record, so saving the star saves its new level.
        Systems.SaveAndTell(ask, detail);
        return new Reply { building, detail };
    }

    /// <summary>Collects a member's own share, once a day.</summary>
    [Action("/AllianceService/CollectInfrastructureRewards")]
    public static Reply Collect(Ask ask)
    {
        var id = ask.Int("starSystemInfrastructureId");
        ask.CheckByTime();
        var building = Systems.All(ask)
            .Where(detail => ask.IsInFleet && Wars.OwnerOf(ask, detail)?.AllianceId == ask.Player.AllianceId)
            .SelectMany(static detail => detail.StarSystemInfrastructures)
            .FirstOrDefault(each => each.StarSystemInfrastructureId == id) ?? throw new Refusal("This isn't yours.");
        var reply = new Reply();
        var own = ask.World.All<UserInfrastructureCollection>(ask.PlayerId)
                .Find(each => each.StarSystemInfrastructureId == id)
            ?? new UserInfrastructureCollection
            {
                StarSystemInfrastructureId = id, CollectionDate = XmlValues.OriginDate
            };
        // Calendar days count, not 24 hours: after collecting at 23:50, a player can collect again
        // at 00:10. A second call on the same day isn't refused; it returns the record unchanged
        // and gives nothing.
        if (own.CollectionDate.Date != ask.Now.Date)
        {
            // Members must have joined at least a day ago: 20 hours is too short, 30 is enough.
            if (building.StarSystemInfrastructureDesign?.InfrastructureDesign
                    is not { InfrastructureType: InfrastructureType.Investment, BaseReward: { } reward }
                || ask.Player.AllianceJoinDate > ask.Now.AddDays(-1))
                throw new Refusal("There is nothing to collect yet.", ErrorCode.Warning);
            // Refusing before the date is set keeps the day's share available for when there is
            // room.
            if (ask.SpaceFor(reward) < 1) throw new Refusal("Your storage is full.", ErrorCode.Warning);
            // The quantity is set on a new group, as the design's own reward serves all players.
            // Whatever doesn't fit is lost, since the day counts as collected either way.
            Rewards.Give(ask, new QVResourceGroup(reward) { quantity = building.CalculatedRewardQuantity }, reply,
                onlyWhatFits: true);
            // The game lets players collect only if their share began on an earlier day.
            own.CollectionDate = ask.Now;
            own.StartDate = ask.Now.AddDays(-2);
            ask.Save(own);
        }
        reply.Add(own);
        reply.Add(ask.Player);
        return reply;
    }
}
