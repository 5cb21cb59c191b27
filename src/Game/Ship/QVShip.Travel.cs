namespace Quorvane.Game;

/// <summary>
/// The ship flies where links are open to the player. The server only keeps the route and the time of arrival.
/// </summary>
public partial class QVShip : ITraveler
{
    /// <summary>Another name for <see cref="NextStarSystemArrivalDate"/>, which holds no part of a second.</summary>
    [NotXml]
    public DateTime OriginalStarSystemArrivalDate
    {
        get => NextStarSystemArrivalDate;
        set => NextStarSystemArrivalDate = value;
    }

    public bool HasValidPathToStarSystem(int starSystemId) =>
        starSystemId == DestinationStarSystemId
        || GalaxyManager.FindPath(DestinationStarSystemId, starSystemId).Count > 0;

    double ITraveler.Pace => 1;
    List<PathStep> ITraveler.FindPath(int from, int to) => GalaxyManager.FindPath(from, to);
}
