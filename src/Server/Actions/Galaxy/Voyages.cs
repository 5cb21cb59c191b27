using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Where ships are, and how well their captains know the stars. Only the ends of a journey are stored; the stars
/// between are worked out again.
/// </summary>
internal static class Voyages
{
    /// <summary>The percentage of a star that holds no more secrets.</summary>
    public const int FullyExplored = 100;

    /// <summary>
    /// Arrival at a star, and its exploration: both happen without a call. The star where the ship is gets a record if
    /// it has none: otherwise no way would lead out.
    /// </summary>
    [FallsDue]
    public static IEnumerable<Due> Stops(Ask ask)
    {
        var ship = ask.Ship;
        // No way leads back from a star that only a map from somebody else has.
        if (ship.DestinationStarSystemId != QVShip.FirstStar
                && GalaxyManager.GetStarSystemDesignById(ship.DestinationStarSystemId) == null)
        {
            yield return new Due(ask.Now, () => Rest(ask, ship, QVShip.FirstStar));
            yield break;
        }
        if (IsUnderWay(ship)) yield return new Due(ship.NextStarSystemArrivalDate, () => Arrive(ask, ship));
        if (ship.UserStarSystemOf(ship.DestinationStarSystemId) is not { } here)
            yield return new Due(ask.Now, () => Know(ask, ship.DestinationStarSystemId));
        else if (here.ExplorationPercentage < FullyExplored
                && GalaxyManager.GetStarSystemDesignById(here.StarSystemId) != null)
            yield return new Due(ask.Now.AddSeconds(ship.ExplorationTimeRemaining(here.StarSystemId) - Due.Grace),
                () => Explore(ask, here));
    }

    /// <summary>Whether the ship is flying, or its arrival hasn't been noticed.</summary>
    public static bool IsUnderWay(QVShip ship) => ship.OriginStarSystemId != ship.DestinationStarSystemId
        || ship.NextStarSystemId != ship.DestinationStarSystemId;

    /// <summary>Refuses a player whose ship isn't there, or only flies by.</summary>
    public static void CheckShipIsAt(Ask ask, int starSystemId)
    {
        if (ask.Ship.DestinationStarSystemId != starSystemId
            || ask.Ship.NextStarSystemArrivalDate > ask.Now.AddSeconds(Due.Grace))
            throw new Refusal("You must first travel to this star system.", ErrorCode.Warning);
    }

    /// <summary>
    /// Adds to a star whether any player of the fleet can fly there, or could if the way were known. The best players
    /// are checked first: they are the likeliest to get there.
    /// </summary>
    public static void ShowReach(Ask ask, QVAlliance fleet, StarSystemDetail star)
    {
        List<Ask> members = [.. Fleets.Players(ask.World, fleet.AllianceId)
            .OrderByDescending(static member => member.Trophy).Select(member => ask.Of(member.Id))];
        star.IsOutOfReach = !members.Exists(member => member.ShipOrNull is { } ship
            && member.RunAs(() => ship.HasValidPathToStarSystem(star.StarSystemId)));
        var needs = GalaxyManager.GetStarSystemDesignById(star.StarSystemId)?.RequirementString ?? "";
        star.IsUnexplored = star.IsOutOfReach && members.Exists(member => member.ShipOrNull != null
            && member.RunAs(() => CurrentPlayer.Instance.Meets(needs)));
    }

    /// <summary>
    /// The player's knowledge of a star: a record that is made when the ship first sets out for it, or is already
    /// there.
    /// </summary>
    public static QVUserStarSystem Know(Ask ask, int starSystemId)
    {
        if (ask.Ship.UserStarSystemOf(starSystemId) is { } known) return known;
        var isKnownAtOnce = GalaxyManager.GetStarSystemDesignById(starSystemId) is not { ExplorationDuration: > 0 };
        known = new QVUserStarSystem
        {
            UserId = ask.PlayerId, StarSystemId = starSystemId,
            ExplorationPercentage = isKnownAtOnce ? FullyExplored : 0
        };
        ask.Save(known);
        ask.Ship.UserStarSystems ??= [];
        ask.Ship.UserStarSystems.Add(known);
        return known;
    }

    public static void Explore(Ask ask, QVUserStarSystem star)
    {
        star.ExplorationPercentage = FullyExplored;
        ask.Save(star);
        ask.Count(ObjectiveType.ExploreSystemCount);
    }

    /// <summary>Sets out. A ship under way flies to the end of the link first.</summary>
    public static void Go(Ask ask, int target)
    {
        var ship = ask.Ship;
        var leg = new GalaxyPath(ship).At(ask.Now);
        var way = leg.To == target ? [new PathStep(target, Seconds: 0)] : GalaxyManager.FindPath(leg.To, target);
        if (way.Count == 0) throw new Refusal("This star system can't be reached.", ErrorCode.Warning);
        if (!ship.IsTraveling && ship.UserStarSystemOf(leg.To) is { } left)
        {
            left.ExplorationPercentage = (int)ship.ExploredPercentage(leg.To);
            ask.Save(left);
        }
        var isAtRest = leg.From == leg.To;
        ship.OriginStarSystemId = leg.From;
        ship.OriginNextStarSystemId = isAtRest ? way[1].StarSystemId : leg.To;
        ship.FromStarSystemId = ship.OriginStarSystemId;
        ship.NextStarSystemId = ship.OriginNextStarSystemId;
        ship.DestinationStarSystemId = target;
        ship.NextStarSystemArrivalDate = ask.Now.AddSeconds(leg.Duration - leg.Elapsed + way[^1].Seconds);
        ask.Save(ship);
    }

    /// <summary>Ends a journey, and counts it for tasks.</summary>
    public static void Arrive(Ask ask, QVMainShip ship)
    {
        if (ship.OriginStarSystemId != ship.DestinationStarSystemId)
        {
            var links = ship.FullTravelPath.Count - 1;
            ask.Count(ObjectiveType.TravelSystemCount, Math.Max(1, links));
            ask.Count(ObjectiveType.TravelLength, Math.Max(1, (int)ship.StarSystemTravelTime));
        }
        Stay(ask, ship, ship.DestinationStarSystemId);
    }

    /// <summary>Lets a ship rest at a star from now on.</summary>
    public static void Rest(Ask ask, QVMainShip ship, int starSystemId)
    {
        ship.NextStarSystemArrivalDate = ask.Now;
        Stay(ask, ship, starSystemId);
    }

    private static void Stay(Ask ask, QVMainShip ship, int starSystemId)
    {
        ship.OriginStarSystemId = starSystemId;
        ship.OriginNextStarSystemId = starSystemId;
        ship.FromStarSystemId = starSystemId;
        ship.NextStarSystemId = starSystemId;
        ship.DestinationStarSystemId = starSystemId;
        ask.Save(ship);
    }
}
