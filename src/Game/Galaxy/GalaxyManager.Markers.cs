namespace Quorvane.Game;

/// <summary>Everything that stands and flies on the map, and the player's own progress with it.</summary>
public partial class GalaxyManager
{
    private const int MissionMarkerSprite = 14864;

    private readonly Dictionary<int, UserMarker> userMarkers = [];

    /// <summary>The next number of a marker that the game itself makes. Such ids are below 0.</summary>
    private int fakeMarkerCount = 1;

    /// <summary>Registers for news of markers, which can come with any reply.</summary>
    public void TrackMarkers()
    {
        Designs.Current.Add(galaxyMap.GetMarkerById, galaxyMap.GetAllSystemMarkers);
        Designs.Current.Add(GetUserMarkerById, () => userMarkers.Values);
        Received.Take("StarSystemMarkers", UpdateSystemMarkers);
        Received.Take("UserMarkers", ParseUserMarkers);
        Received.Take("UserMarker", ParseUserMarker);
        Run(WatchGenerators());
    }

    /// <summary>Takes markers, and shows them if the map is there.</summary>
    public void UpdateSystemMarkers(string xml)
    {
        var markers = ParseSystemMarkers(xml);
        IGalaxyScene.Current?.CreateAndUpdateMarkers(markers);
    }

    /// <param name="returnOnlyNew">Returns only the markers that weren't known. All are taken over in any case.</param>
    public List<QVSystemMarker> ParseSystemMarkers(string xml, bool returnOnlyNew = false)
    {
        var found = new List<QVSystemMarker>();
        foreach (var marker in QVObject.DeserializeList<QVSystemMarker>(xml))
        {
            var isNew = galaxyMap.AddMarker(marker);
            if (isNew || !returnOnlyNew) found.Add(marker);
        }
        return found;
    }

    public void ParseUserMarkers(string xml) => QVObject.DeserializeList<UserMarker>(xml).ForEach(StoreUserMarker);
    public void ParseUserMarker(string xml) => StoreUserMarker(QVObject.Deserialize<UserMarker>(xml));
    public void StoreUserMarker(UserMarker marker) => userMarkers[marker.UserMarkerId] = marker;

    public UserMarker? GetUserMarkerById(int userMarkerId) => userMarkers.GetValueOrDefault(userMarkerId);

    /// <summary>The markers at a star, and those that are flying or waiting to fly there.</summary>
    public List<QVSystemMarker> GetAllSystemMarkersForStarSystem(int starSystemId) =>
        galaxyMap.GetAllSystemMarkers().FindAll(marker => marker.BelongsTo(starSystemId));

    /// <summary>
    /// Makes markers for missions that are shown before their star is explored. The server has none for them.
    /// </summary>
    public void CreateFakeMissionMarkers()
    {
        foreach (var mission in GetAllValidMissionsSortedByDistance(missionLimit: 0))
        {
            if (!mission.ShowWhenUnexplored || galaxyMap.ContainsMissionMarker(mission)
                    || GetStarSystemExploredPercentage(mission.StarSystemId) >= mission.ExplorationPercentage)
                continue;
            galaxyMap.AddMarker(new QVSystemMarker
            {
                StarSystemMarkerId = -fakeMarkerCount, MarkerType = MarkerType.MissionObjective,
                Title = mission.MissionTitle, DestinationStarSystemId = mission.StarSystemId,
                NextStarSystemId = mission.StarSystemId, SpriteId = MissionMarkerSprite,
                MissionDesignId = mission.MissionDesignId,
                ExpiryDate = SharedManager.CurrentTime().AddYears(1), IsFakeMarker = true,
            });
            fakeMarkerCount++;
        }
    }

    public static SpriteDesign? GetDefaultMarkerSpriteByType(MarkerType type) => SpriteDesign.ByKey(type switch
    {
        MarkerType.CombatObjective or MarkerType.NPCShip => "CombatObjectiveMarker",
        MarkerType.Mining => "MineProbeReadyMarker",
        MarkerType.Casino => "CasinoMarker",
        MarkerType.MerchantShip => "TraderMarker",
        MarkerType.Engagement => "EngagementMarker",
        _ => "MainObjectiveMarker",
    });
}
