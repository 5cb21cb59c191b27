namespace Quorvane.Game;

/// <summary>A traveller from star to star: the player's ship, or a marker on the map.</summary>
public interface ITraveler
{
    /// <summary>The star where the journey began, and the first one after it.</summary>
    int OriginStarSystemId { get; }
    int OriginNextStarSystemId { get; }

    /// <summary>The star at which the present link begins.</summary>
    int FromStarSystemId { get; set; }
    int NextStarSystemId { get; set; }

    /// <summary>The star where the journey ends, or where the traveller rests.</summary>
    int DestinationStarSystemId { get; }

    /// <summary>The arrival at the destination, not at the next star.</summary>
    DateTime NextStarSystemArrivalDate { get; }

    /// <summary>A factor on the travel time of links.</summary>
    double Pace { get; }

    /// <summary>Finds a route, with the links' own times.</summary>
    List<PathStep> FindPath(int from, int to);
}
