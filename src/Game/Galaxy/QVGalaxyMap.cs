using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The changing parts of the map: markers, and the owners of stars. Stars and links themselves are design tables.
/// </summary>
public sealed class QVGalaxyMap
{
    private readonly Dictionary<int, QVSystemMarker> markers = [];
    private readonly Dictionary<int, StarSystemDetail> details = [];

    public IReadOnlyCollection<StarSystemDetail> Details => details.Values;

    /// <summary>Adds a marker, or replaces it. True if it wasn't known.</summary>
    public bool AddMarker(QVSystemMarker marker)
    {
        var isNew = !markers.ContainsKey(marker.StarSystemMarkerId);
        markers[marker.StarSystemMarkerId] = marker;
        return isNew;
    }

    public void AddMarkers(IEnumerable<QVSystemMarker> all)
    {
        foreach (var marker in all) AddMarker(marker);
    }

    /// <summary>All markers. Wars that have ended come last, after a new one at the same star.</summary>
    public List<QVSystemMarker> GetAllSystemMarkers() => [.. markers.Values.OrderBy(static marker =>
        marker is { MarkerType: MarkerType.Engagement, IsCompleted: true })];

    public QVSystemMarker? GetMarkerById(int id) => markers.GetValueOrDefault(id);
    public void RemoveMarker(int id) => markers.Remove(id);
    public void ClearAllGalaxyMarkers() => markers.Clear();

    public bool ContainsMissionMarker(MissionDesign mission) =>
        markers.Values.Any(marker => (marker.MissionDesignId, marker.DestinationStarSystemId)
            == (mission.MissionDesignId, mission.StarSystemId));

    public void AddSystemDetail(StarSystemDetail detail) => details[detail.StarSystemId] = detail;
    public StarSystemDetail? GetStarSystemDetailByStarSystemId(int starSystemId) =>
        details.GetValueOrDefault(starSystemId);
    public void ClearAllStarSystemDetails() => details.Clear();

    /// <summary>Adds a building, or copies its values into the known record, since panels keep that one.</summary>
    public void AddStarSystemInfrastructure(StarSystemInfrastructure news)
    {
        if (!details.TryGetValue(news.StarSystemId, out var detail))
            Log.Error($"StarSystem {news.StarSystemId} does not exist!");
        else if (detail.StarSystemInfrastructures.Find(held =>
                held.StarSystemInfrastructureId == news.StarSystemInfrastructureId) is { } held)
            held.MapFrom(news);
        else detail.StarSystemInfrastructures.Add(news);
    }

    public int CountOwnerStarSystemsByAllianceId(int allianceId) =>
        details.Values.Count(detail => detail.OwnerType == StarSystemOwnerType.Alliance
            && detail.OwnerId == allianceId);
}
