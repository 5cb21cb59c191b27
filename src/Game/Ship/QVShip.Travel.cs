namespace Quorvane.Game;

/// <summary>Where the ship is on its journey. The server only keeps the route and the time of arrival.</summary>
public partial class QVShip
{
    /// <summary>The same as <see cref="NextStarSystemArrivalDate"/>, which holds no part of a second.</summary>
    [NotXml] public DateTime OriginalStarSystemArrivalDate { get => NextStarSystemArrivalDate; set => NextStarSystemArrivalDate = value; }

    public bool IsTraveling => NextStarSystemArrivalDate > SharedManager.CurrentTime();

    /// <summary>In seconds, like all times here; below 0 once the ship has arrived.</summary>
    public double NextStarSystemTravelTimeRemaining => (NextStarSystemArrivalDate - SharedManager.CurrentTime()).TotalSeconds;

    public double TotalTravelTime => OriginNextStarSystemId == DestinationStarSystemId ? SecondsBetween(OriginStarSystemId, DestinationStarSystemId)
        : SecondsBetween(OriginStarSystemId, OriginNextStarSystemId) + SecondsBetween(OriginNextStarSystemId, DestinationStarSystemId);

    public double StarSystemTravelTime => TotalTravelTime;
    public double StarSystemTravelElapsedTime => IsTraveling ? StarSystemTravelTime - NextStarSystemTravelTimeRemaining : 0;

    public List<int> FullTravelPath => [.. PathTo(OriginStarSystemId, DestinationStarSystemId).Select(static step => step.StarSystemId)];

    public bool HasValidPathToStarSystem(int starSystemId) =>
        starSystemId == DestinationStarSystemId || SecondsBetween(DestinationStarSystemId, starSystemId) > 0;

    public void RecalculateFromStarSystemId() => RecalculateFromStarSystemId(SharedManager.CurrentTime(), out _, null);

    /// <summary>Finds the two systems between which the ship flies now, and the seconds since it left the first. The marker on the map hears the rest of the way.</summary>
    public void RecalculateFromStarSystemId(DateTime dateTimeNow, out double elapsedTime, Action<List<PathStep>>? showPath)
    {
        elapsedTime = 0;
        if (NextStarSystemArrivalDate < dateTimeNow)
        {
            FromStarSystemId = NextStarSystemId = DestinationStarSystemId;
            return;
        }
        var link = GalaxyManager.GetStarSystemLinkDesignByNodes(FromStarSystemId, NextStarSystemId)?.TravelTime ?? 0;
        var rest = NextStarSystemId == DestinationStarSystemId ? [] : PathTo(NextStarSystemId, DestinationStarSystemId);
        var travelled = link + (rest.Count > 0 ? rest[^1].Seconds : 0) - (NextStarSystemArrivalDate - dateTimeNow).TotalSeconds;
        if (travelled <= link)
        {
            elapsedTime = travelled;
            return;
        }
        var (beyond, start) = (travelled - link, 0.0);
        var next = rest.FindIndex(step => step.Seconds > beyond);
        if (next >= 0) NextStarSystemId = rest[next].StarSystemId;
        if (next > 0) (FromStarSystemId, start) = rest[next - 1];
        elapsedTime = beyond - start;
        showPath?.Invoke(rest);
    }

    private double SecondsBetween(int from, int to) => PathTo(from, to) is { Count: > 0 } path ? path[^1].Seconds : 0;
    private List<PathStep> PathTo(int from, int to) => GalaxyManager.FindPath(from, to, DestinationStarSystemId);
}
