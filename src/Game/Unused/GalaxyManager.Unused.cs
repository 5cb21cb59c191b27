/*
 * Looks up planets and markers, and fetches markers from the server. System markers live in
 * galaxyMap and user markers in userMarkers; each download empties its store and fills it from the
 * list it has read. The marker lookups search only these stores, so they find nothing that hasn't
 * been loaded.
 */
namespace Quorvane.Game;

/// <summary>Members that the game doesn't use, kept for their names.</summary>
public partial class GalaxyManager
{
    /// <summary>
    /// The list is a new one, so adding to it or sorting it leaves the design table as it is.
    /// </summary>
    public static List<PlanetDesign> GetPlanetDesignList() => [.. DesignTables.Planets.All];
    public static PlanetDesign? GetPlanetDesignById(int id) => DesignTables.Planets.Find(id);

    public static void ParseUserStarSystem(string xml) =>
        StoreUserStarSystem(QVObject.Deserialize<QVUserStarSystem>(xml));

    /// <summary>Fetches markers alone. They replace all known ones.</summary>
    public void DownloadStarSystemMarkers(QVSDownloadCompletionHandler? done) =>
        Call("/GalaxyService/ListStarSystemMarkers").LostUnnamed().Token()
        .ReadList<QVSystemMarker>("StarSystemMarkers", all =>
        {
            // AddMarkers comes second; the other way round, the new markers would be cleared as
            // well.
            galaxyMap.ClearAllGalaxyMarkers();
            galaxyMap.AddMarkers(all);
        }).Send(done);

    public void DownloadUserMarkers(QVSDownloadCompletionHandler? done) =>
        Call("/GalaxyService/ListUserMarkers2").LostInShort().Token()
        .ReadList<UserMarker>("UserMarkers", all =>
        {
            // This runs only when a list is read, so the old markers stay available until then.
            // Clearing also drops those that the server no longer lists.
            userMarkers.Clear();
            all.ForEach(StoreUserMarker);
        }).Send(done);

    /// <summary>
    /// Both ids must match. Null means that no such marker is loaded.
    /// </summary>
    public UserMarker? GetUserMarkerByUserIdAndStarSystemMarkerId(int userId, int starSystemMarkerId) =>
        userMarkers.Values.FirstOrDefault(marker =>
            (marker.UserId, marker.StarSystemMarkerId) == (userId, starSystemMarkerId));

    /// <summary>
    /// Gives an empty list if no marker belongs to the mission.
    /// </summary>
    public List<QVSystemMarker> GetAllSystemMarkersForMission(int missionDesignId) =>
        galaxyMap.GetAllSystemMarkers().FindAll(marker => marker.MissionDesignId == missionDesignId);
}
