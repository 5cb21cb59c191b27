namespace Quorvane.Game;

/// <summary>
/// The rest of a journey, star by star. Displays of a traveller keep it until the journey changes, since finding the
/// route takes time.
/// </summary>
public sealed class GalaxyPath
{
    private readonly List<PathStep> stops;
    private readonly DateTime start;

    public GalaxyPath(ITraveler traveler)
    {
        ArrivalDate = traveler.NextStarSystemArrivalDate;
        var from = traveler.FromStarSystemId;
        var next = traveler.NextStarSystemId;
        var end = traveler.DestinationStarSystemId;
        var link = (GalaxyManager.GetStarSystemLinkDesignByNodes(from, next)?.TravelTime ?? 0) * traveler.Pace;
        stops = [new(from, 0), new(next, link)];
        if (next != end)
            stops.AddRange(traveler.FindPath(next, end).Skip(1)
                .Select(step => step with { Seconds = link + step.Seconds * traveler.Pace }));
        start = ArrivalDate.AddSeconds(-stops[^1].Seconds);
    }

    /// <summary>The arrival at the last star.</summary>
    public DateTime ArrivalDate { get; }
    public int End => stops[^1].StarSystemId;

    /// <summary>The stars in order. The first one is the star that the traveller left last.</summary>
    public IEnumerable<int> Path => stops.Select(static stop => stop.StarSystemId);

    /// <summary>
    /// The link on which the traveller is at that moment. After the arrival both of its ends are the destination.
    /// </summary>
    public Leg At(DateTime now)
    {
        if (ArrivalDate <= now) return new(End, End, Elapsed: 0, Duration: 0);
        var passed = (now - start).TotalSeconds;
        var next = 1;
        while (next < stops.Count - 1 && stops[next].Seconds <= passed) next++;
        var (from, since) = stops[next - 1];
        return new(from, stops[next].StarSystemId, passed - since, stops[next].Seconds - since);
    }
}
