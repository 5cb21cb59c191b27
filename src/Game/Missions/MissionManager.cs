using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Missions, and all calls about them.</summary>
public partial class MissionManager : SingletonManager<MissionManager>
{
    public static MissionDesign? GetMissionDesignById(int id) => DesignTables.MissionDesigns.Find(id);
    public static List<MissionDesign> GetAllMissionDesigns() => [.. DesignTables.MissionDesigns.All];

    /// <summary>Opens the scene of a mission that was offered. False when there is none.</summary>
    public static bool OpenSurpriseMission(MissionDesign mission, int messageId) => Later.Answer(false);

    /// <summary>The player has done what an event of the running mission asks for.</summary>
    public void CompleteMissionEvent(QVMissionEvent missionEvent) => Later.Answer();
}
