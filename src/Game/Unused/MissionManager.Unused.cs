using System.Globalization;

namespace Quorvane.Game;

/// <summary>Members that the game doesn't use, kept for their names.</summary>
public partial class MissionManager
{
    public static List<MissionDesign> GetSinglePlayMissions() =>
        GetAllMissionDesigns().FindAll(static mission => mission.IsSinglePlay);

    /// <summary>The missions for a ship level; all missions if there are none for it.</summary>
    public static List<MissionDesign> GetMissionsAtLevel(int level)
    {
        var all = GetAllMissionDesigns();
        return all.FindAll(mission => mission.MinShipLevel <= level && level <= mission.MaxShipLevel)
                is { Count: > 0 } found
            ? found
            : all;
    }

    public MissionDesign? GetValidMissionByType(MissionDesignType type) =>
        GetAllValidMissions().Find(mission => mission.MissionType == type);

    public MissionDesign? GetValidExplorationMissionForStarSystem(int starId) =>
        GetValidMissionsFromList(GetAllMissionDesigns().FindAll(mission => mission.StarSystemId == starId
            && mission.MissionType == MissionDesignType.Exploration), revert: false).FirstOrDefault();

    /// <summary>
    /// Checks a condition in its older form, with a single comparison: "isVip=1", "originalRaceId=2".
    /// </summary>
    public static bool VerifyMissionCondition(string condition)
    {
        var parts = condition.Split('=');
        var (name, wanted) = (parts[0], parts[^1]);
        // Anything but a number stands for race 0.
        _ = int.TryParse(wanted, NumberStyles.Integer, CultureInfo.InvariantCulture, out var race);
        var isVip = CurrentPlayer.Instance.User?.IsVIP ?? false;
        var wantsVip = wanted != "0";
        return name switch
        {
            "isVip" => isVip == wantsVip,
            "originalRaceId" => CurrentPlayer.Instance.Ship?.OriginalRaceId == race,
            _ => true,
        };
    }
}
