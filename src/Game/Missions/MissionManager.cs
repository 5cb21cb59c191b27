namespace Quorvane.Game;

/// <summary>The missions that the player can play. Steps and calls are in the other files of this class.</summary>
public partial class MissionManager : SingletonManager<MissionManager>
{
    public static MissionDesign? GetMissionDesignById(int id) => DesignTables.MissionDesigns.Find(id);
    public static List<MissionDesign> GetAllMissionDesigns() => [.. DesignTables.MissionDesigns.All];

    /// <summary>The missions of a star system, without those that are found by exploring.</summary>
    public static List<MissionDesign> GetAllMissionDesignsForSystem(int starSystemId) =>
        starSystemId < 1
            ? []
            : GetAllMissionDesigns().FindAll(mission => mission.StarSystemId == starSystemId
                && mission.MissionType != MissionDesignType.Exploration);

    /// <summary>All missions that the player can play; none aboard the fleet's starbase.</summary>
    public List<MissionDesign> GetAllValidMissions() =>
        CurrentPlayer.Instance.IsAtStarbase ? [] : GetValidMissionsFromList(GetAllMissionDesigns(), revert: false);

    /// <param name="revert">True gives the missions for which the ship is still too small, instead of those that it can
    /// play.</param>
    public List<MissionDesign> GetValidMissionsFromList(List<MissionDesign> missions, bool revert)
    {
        var (player, level) = (CurrentPlayer.Instance, CurrentPlayer.Instance.ShipLevel);
        var completed = player.User?.CompletedMissionDesignIds ?? [];
        return missions.FindAll(mission => (mission.MinShipLevel > level) == revert && mission.MaxShipLevel >= level
            && mission.MissionType != MissionDesignType.Surprise
            && (!mission.IsHiddenUnlessMet || MissionConditionsCheck(mission.Condition))
            && !(mission.IsSinglePlay && completed.Contains(mission.MissionDesignId))
            && (mission.RequiredMissionDesignId == 0 || completed.Contains(mission.RequiredMissionDesignId))
            && Availability.IsWithin(mission.AvailableFrom, mission.AvailableTo)
            && !(mission.IsSinglePlay
                && completedMissionEventDict.Values.Any(step => step.MissionDesignId == mission.MissionDesignId)));
    }

    /// <summary>Finds the missions of a star system. The handler is called at once.</summary>
    public void GetValidMissionsForSystem(int starSystemId,
        QVSDownloadObjectCompletionHandler<List<MissionDesign>> handler, bool revert) =>
            handler.Invoke(ValidAt(starSystemId, revert), "", success: true, ErrorCode.NoError);

    public static bool MissionConditionsCheck(string condition) => CurrentPlayer.Instance.Meets(condition);

    private List<MissionDesign> ValidAt(int starSystemId, bool revert)
    {
        var here = CurrentPlayer.Instance.IsAtStarbase ? [] : GetAllMissionDesignsForSystem(starSystemId);
        if (here.Count == 0) return [];
        var valid = GetValidMissionsFromList(here, revert);
        if (!revert && GetMissionDesignById(MissionDesign.First) is { } first && !valid.Contains(first)
                && CurrentPlayer.Instance.User?.CompletedMissionDesignIds.Contains(MissionDesign.First) != true)
            valid.Add(first);
        return [.. valid.OrderByDescending(static mission => mission.IsSinglePlay)];
    }
}
