namespace Quorvane.Game;

/// <summary>What flies from star to star: the player's ship, or a marker of the map.</summary>
public interface ITraveller
{
    /// <summary>Where the journey began, and the first star after it.</summary>
    int OriginStarSystemId { get; }
    int OriginNextStarSystemId { get; }

    /// <summary>The link on which it is.</summary>
    int FromStarSystemId { get; set; }
    int NextStarSystemId { get; set; }

    /// <summary>Where the journey ends, or where it rests.</summary>
    int DestinationStarSystemId { get; }

    /// <summary>At the destination, whatever the name says.</summary>
    DateTime NextStarSystemArrivalDate { get; }

    /// <summary>The part of a link's time that it takes.</summary>
    double Pace { get; }

    /// <summary>With the links' own times.</summary>
    List<PathStep> FindWay(int from, int to);
}
