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

    /// <summary>
    /// All missions that the player is shown, locked ones among them; none aboard the fleet's starbase.
    /// </summary>
    public List<MissionDesign> GetAllValidMissions() =>
        CurrentPlayer.Instance.IsAtStarbase ? [] : GetValidMissionsFromList(GetAllMissionDesigns(), revert: false);

    /// <param name="revert">True gives the missions for which the ship is still too small, instead of those for its
    /// level.</param>
    public List<MissionDesign> GetValidMissionsFromList(List<MissionDesign> missions, bool revert)
    {
        var level = CurrentPlayer.Instance.ShipLevel;
        return missions.FindAll(mission =>
        {
            var isForLater = mission.MinShipLevel > level;
            return isForLater == revert && mission.MaxShipLevel >= level && IsOpen(mission);
        });
    }

    /// <summary>Whether the player is shown it, as far as that doesn't depend on the ship's level.</summary>
    private bool IsOpen(MissionDesign mission)
    {
        if (mission.MissionType == MissionDesignType.Surprise) return false;
        if (mission.IsHiddenUnlessMet && !MissionConditionsCheck(mission.Condition)) return false;
        if (!Availability.IsWithin(mission.AvailableFrom, mission.AvailableTo)) return false;
        var completed = CurrentPlayer.Instance.User?.CompletedMissionDesignIds ?? [];
        if (mission.RequiredMissionDesignId != 0 && !completed.Contains(mission.RequiredMissionDesignId)) return false;
        if (!mission.IsSinglePlay) return true;
        return !completed.Contains(mission.MissionDesignId)
            && !completedMissionEventDict.Values.Any(step => step.MissionDesignId == mission.MissionDesignId);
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
