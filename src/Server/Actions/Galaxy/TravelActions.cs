using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>The player's own ship among the stars.</summary>
internal static class TravelActions
{
    /// <summary>Sends the ship to a star. A repeated call keeps the arrival.</summary>
    [Action("/GalaxyService/GoTo", Right = nameof(AlliancePermissions.canMoveStarbase))]
    public static Reply Go(Ask ask)
    {
        var target = ask.Int("starSystemId");
        ask.Check(ask.Time, target, ask.LoginToken, Configuration.ChecksumKey);
        if (GalaxyManager.GetStarSystemDesignById(target) == null) throw new Refusal("This star system is unknown.");
        var left = ask.Ship.DestinationStarSystemId;
        if (left != target) Voyages.Go(ask, target);
        return new Reply { Course(ask), Voyages.Know(ask, target), ask.Ship.UserStarSystemOf(left) };
    }

    [Action("/GalaxyService/SpeedUpTravelling", Right = nameof(AlliancePermissions.canMoveStarbase))]
    public static Reply Rush(Ask ask)
    {
        ask.Check(ask.Time, ask.LoginToken, Configuration.ChecksumKey);
        if (ask.Ship.IsTraveling)
        {
            // Players can't jump to a star that isn't explored. Administrators can.
            if (ask.Player.UserType != UserType.Administrator
                    && ask.Ship.ExploredPercentage(ask.Ship.DestinationStarSystemId) < Voyages.FullyExplored)
                throw new Refusal("This star system hasn't been explored far enough.", ErrorCode.Warning);
            ask.Pay(CurrencyType.Vorazir, ask.SpeedUpPrice(ask.Ship.NextStarSystemTravelTimeRemaining, Haste.Travel));
            // The ship arrives at once, so that the answer names its star and not the link on which it was.
            ask.Ship.NextStarSystemArrivalDate = ask.Now;
            Voyages.Arrive(ask, ask.Ship);
        }
        return new Reply { Course(ask), ask.Player };
    }

    [Action("/GalaxyService/SpeedUpExploring", Right = nameof(AlliancePermissions.canMoveStarbase))]
    public static Reply RushExploring(Ask ask)
    {
        var id = ask.Int("userStarSystemId");
        ask.Check(id, ask.Time, ask.LoginToken, Configuration.ChecksumKey);
        var star = ask.Ship.UserStarSystems?.Find(system => system.UserStarSystemId == id)
            ?? throw new Refusal("This isn't yours.");
        if (star.ExplorationPercentage < Voyages.FullyExplored)
        {
            Voyages.CheckShipIsAt(ask, star.StarSystemId);
            ask.Pay(CurrencyType.Vorazir,
                ask.SpeedUpPrice(ask.Ship.ExplorationTimeRemaining(star.StarSystemId), Haste.Exploration));
            Voyages.Explore(ask, star);
        }
        return new Reply { star, ask.Player };
    }

    /// <summary>
    /// Takes the gift of a star that the player has explored far enough. The game asks for its balances afterwards.
    /// </summary>
    [Action("/MissionService/CollectExplorationReward")]
    public static Reply Collect(Ask ask)
    {
        var id = ask.Int("missionDesignId");
        ask.Check(ask.Time, id, ask.LoginToken, Configuration.ChecksumKey);
        var mission = Missions.Named(id);
        if (mission is not { MissionType: MissionDesignType.Exploration, MissionEvents: [var gift, ..] })
            throw new Refusal("This mission isn't available.", ErrorCode.Warning);
        if (!ask.Player.CompletedMissionDesignIds.Contains(id))
        {
            // Too little exploration locks the mission, too, but this says what is missing.
            if (ask.Ship.ExploredPercentage(mission.StarSystemId) < mission.ExplorationPercentage)
                throw new Refusal("This star system hasn't been explored far enough.", ErrorCode.Warning);
            if (!mission.IsAvailable || mission.IsLocked)
                throw new Refusal("This mission isn't available.", ErrorCode.Warning);
            Voyages.CheckShipIsAt(ask, mission.StarSystemId);
            foreach (var reward in gift.RewardItems) ask.Give(reward);
            Missions.Complete(ask, gift);
        }
        return new Reply { Missions.Copy(ask, gift) };
    }

    /// <summary>The ship's course, without anything aboard.</summary>
    private static QVShip Course(Ask ask)
    {
        var course =
            new QVShip { ShipId = ask.Ship.ShipId, ShipDesignId = ask.Ship.ShipDesignId, UserId = ask.PlayerId };
        course.UpdateTravelData(ask.Ship);
        return course;
    }
}
