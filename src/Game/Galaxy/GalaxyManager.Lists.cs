using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Lists of missions and markers that the player can reach, the nearest first. Locked missions come last, and those
/// that can be repeated after the others. The lists look for routes again each time, so a star that has just opened
/// counts at once.
/// </summary>
public partial class GalaxyManager
{
    /// <param name="missionLimit">The maximum number of missions in the list; 0 for all.</param>
    public static List<MissionDesign> GetAllValidMissionsSortedByDistance(int missionLimit)
    {
        if (CurrentPlayer.Instance is not { IsAtStarbase: false, Ship.NextStarSystemId: var here }) return [];
        var near = new List<(MissionDesign Mission, double Seconds)>();
        foreach (var mission in MissionManager.Instance.GetAllValidMissions())
        {
            var isFirst = mission.MissionDesignId == MissionDesign.First;
            var explored = GetStarSystemExploredPercentage(mission.StarSystemId);
            if (!isFirst && !mission.ShowWhenUnexplored && (explored <= 0 || explored < mission.ExplorationPercentage))
                continue;
            var seconds = isFirst ? 0 : GetTravelTimeFromToStarSystem(here, mission.StarSystemId);
            if (seconds != NoRoute) near.Add((mission, seconds));
        }
        return Limited(near.OrderByDescending(static found => found.Mission.MissionDesignId == MissionDesign.First)
            .ThenByDescending(found => found.Mission.StarSystemId == here)
            .ThenBy(static found => found.Mission.IsLocked).ThenByDescending(static found => found.Mission.IsSinglePlay)
            .ThenBy(static found => found.Seconds).Select(static found => found.Mission), missionLimit);
    }

    /// <param name="markerLimit">The maximum number of markers in the list; 0 for all.</param>
    /// <param name="includeInaccessible">
    /// Whether the list also has markers that can be reached from the ship's next star, but not from the end of its
    /// journey.
    /// </param>
    public List<QVSystemMarker> GetAllValidMarkersSortedByDistance(int markerLimit, bool includeInaccessible)
    {
        if (CurrentPlayer.Instance.Ship is not { NextStarSystemId: var here } ship) return [];
        var near = new List<(QVSystemMarker Marker, double Seconds)>();
        foreach (var marker in galaxyMap.GetAllSystemMarkers())
        {
            if (!marker.IsStillThere) continue;
            var seconds = GetTravelTimeFromToStarSystem(here, marker.NextStarSystemId);
            if (seconds != NoRoute && (includeInaccessible || ship.HasValidPathToStarSystem(marker.NextStarSystemId)))
                near.Add((marker, seconds));
        }
        return Limited(near.OrderByDescending(static found => found.Marker.MissionDesignId == MissionDesign.First)
            .ThenByDescending(found => found.Marker.NextStarSystemId == here)
            .ThenBy(static found => found.Seconds).Select(static found => found.Marker), markerLimit);
    }

    /// <summary>
    /// The seconds that the player's ship would need to get there. They don't show whether there is a route: without
    /// one, they are -1 or, on a journey, those to its next star, less one.
    /// </summary>
    public static double GetEstimateTravelTime(int starSystemId)
    {
        Log.Info(DebugMethodCall.DoMethodCallingCount(nameof(GetEstimateTravelTime)));
        if (CurrentPlayer.Instance.Ship is not { } ship) return 0;
        if (!ship.IsTraveling) return GetTravelTimeFromToStarSystem(ship.DestinationStarSystemId, starSystemId);
        var next = GetNextStarSystemTravelingTo();
        return GetRemainTimeToNextTravelingStarSystem()
            + (next == starSystemId ? 0 : GetTravelTimeFromToStarSystem(next, starSystemId));
    }

    /// <summary>The next star on the ship's journey; 0 while it rests.</summary>
    public static int GetNextStarSystemTravelingTo() =>
        CurrentPlayer.Instance.Ship is { IsTraveling: true } ship ? ship.NextStarSystemId : 0;

    public static double GetRemainTimeToNextTravelingStarSystem() =>
        CurrentPlayer.Instance.Ship is { IsTraveling: true } ship
            ? ship.NextStarSystemTravelTimeRemaining - GetTravelTimeFromToStarSystem(ship.NextStarSystemId,
                    ship.DestinationStarSystemId)
            : 0;

    private static List<T> Limited<T>(IEnumerable<T> all, int limit) => [.. limit > 0 ? all.Take(limit) : all];
}
