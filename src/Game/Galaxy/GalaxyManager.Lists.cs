using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Where the player can go, the nearest first. Both lists ask for new ways each time, so a star that has just opened counts at once.</summary>
public partial class GalaxyManager
{
    /// <param name="missionLimit">0 for all.</param>
    public static List<MissionDesign> GetAllValidMissionsSortedByDistance(int missionLimit)
    {
        if (CurrentPlayer.Instance is not { IsAtStarbase: false, Ship.NextStarSystemId: var here }) return [];
        var near = new List<(MissionDesign Mission, double Seconds)>();
        foreach (var mission in MissionManager.Instance.GetAllValidMissions())
        {
            var isFirst = mission.MissionDesignId == MissionDesign.First;
            var explored = GetStarSystemExploredPercentage(mission.StarSystemId);
            if (!isFirst && !mission.ShowWhenUnexplored && (explored <= 0 || explored < mission.ExplorationPercentage)) continue;
            var seconds = isFirst ? 0 : GetTravelTimeFromToStarSystem(here, mission.StarSystemId);
            if (seconds >= 0) near.Add((mission, seconds));
        }
        return Limited(near.OrderByDescending(static found => found.Mission.MissionDesignId == MissionDesign.First).ThenByDescending(found => found.Mission.StarSystemId == here)
            .ThenBy(static found => found.Mission.IsLocked).ThenByDescending(static found => found.Mission.IsSinglePlay).ThenBy(static found => found.Seconds)
            .Select(static found => found.Mission), missionLimit);
    }

    /// <param name="markerLimit">0 for all.</param>
    /// <param name="includeInaccessible">Also where the ship, as it is now, can't go.</param>
    public List<QVSystemMarker> GetAllValidMarkersSortedByDistance(int markerLimit, bool includeInaccessible)
    {
        if (CurrentPlayer.Instance.Ship is not { NextStarSystemId: var here } ship) return [];
        var near = new List<(QVSystemMarker Marker, double Seconds)>();
        foreach (var marker in galaxyMap.GetAllSystemMarkers())
        {
            if (!marker.IsStillThere || GetTravelTimeFromToStarSystem(here, marker.NextStarSystemId) is not (>= 0 and var seconds)) continue;
            if (includeInaccessible || ship.HasValidPathToStarSystem(marker.NextStarSystemId)) near.Add((marker, seconds));
        }
        return Limited(near.OrderByDescending(static found => found.Marker.MissionDesignId == MissionDesign.First).ThenByDescending(found => found.Marker.NextStarSystemId == here)
            .ThenBy(static found => found.Seconds).Select(static found => found.Marker), markerLimit);
    }

    /// <summary>Seconds until the player's ship could be there.</summary>
    public static double GetEstimateTravelTime(int starSystemId)
    {
        Log.Info(DebugMethodCall.DoMethodCallingCount(nameof(GetEstimateTravelTime)));
        if (CurrentPlayer.Instance.Ship is not { } ship) return 0;
        if (!ship.IsTraveling) return GetTravelTimeFromToStarSystem(ship.DestinationStarSystemId, starSystemId);
        var next = GetNextStarSystemTravelingTo();
        return GetRemainTimeToNextTravelingStarSystem() + (next == starSystemId ? 0 : GetTravelTimeFromToStarSystem(next, starSystemId));
    }

    /// <summary>0 while the player's ship rests.</summary>
    public static int GetNextStarSystemTravelingTo() => CurrentPlayer.Instance.Ship is { IsTraveling: true } ship ? ship.NextStarSystemId : 0;

    public static double GetRemainTimeToNextTravelingStarSystem() => CurrentPlayer.Instance.Ship is { IsTraveling: true } ship
        ? ship.NextStarSystemTravelTimeRemaining - GetTravelTimeFromToStarSystem(ship.NextStarSystemId, ship.DestinationStarSystemId) : 0;

    private static List<T> Limited<T>(IEnumerable<T> all, int limit) => [.. limit > 0 ? all.Take(limit) : all];
}
