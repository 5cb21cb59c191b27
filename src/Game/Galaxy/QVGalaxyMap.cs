using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>What changes on the map: its markers, and who owns which star. Stars and links are design tables.</summary>
public sealed class QVGalaxyMap
{
    private readonly Dictionary<int, QVSystemMarker> markers = [];
    private readonly Dictionary<int, StarSystemDetail> details = [];

    public IReadOnlyCollection<StarSystemDetail> Details => details.Values;

    /// <summary>In place of what is known of it. True for one that wasn't.</summary>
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

    /// <summary>A war that is over comes after the one that goes on at the same star.</summary>
    public List<QVSystemMarker> GetAllSystemMarkers() => [.. markers.Values.OrderBy(static marker => marker is { MarkerType: MarkerType.Engagement, IsCompleted: true })];

    public QVSystemMarker? GetMarkerById(int id) => markers.GetValueOrDefault(id);
    public void RemoveMarker(int id) => markers.Remove(id);
    public void ClearAllGalaxyMarkers() => markers.Clear();

    public bool ContainsMissionMarker(MissionDesign mission) =>
        markers.Values.Any(marker => (marker.MissionDesignId, marker.DestinationStarSystemId) == (mission.MissionDesignId, mission.StarSystemId));

    public void AddSystemDetail(StarSystemDetail detail) => details[detail.StarSystemId] = detail;
    public StarSystemDetail? GetStarSystemDetailByStarSystemId(int starSystemId) => details.GetValueOrDefault(starSystemId);
    public void ClearAllStarSystemDetails() => details.Clear();

    /// <summary>Whoever shows a building keeps its record.</summary>
    public void AddStarSystemInfrastructure(StarSystemInfrastructure news)
    {
        if (!details.TryGetValue(news.StarSystemId, out var detail)) Log.Error($"StarSystem {news.StarSystemId} does not exist!");
        else if (detail.StarSystemInfrastructures.Find(held => held.StarSystemInfrastructureId == news.StarSystemInfrastructureId) is { } held) held.MapFrom(news);
        else detail.StarSystemInfrastructures.Add(news);
    }

    public int CountOwnerStarSystemsByAllianceId(int allianceId) =>
        details.Values.Count(detail => detail.OwnerType == StarSystemOwnerType.Alliance && detail.OwnerId == allianceId);
}
