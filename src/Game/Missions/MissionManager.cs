using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Missions, and all calls about them.</summary>
public partial class MissionManager : SingletonManager<MissionManager>
{
    /// <summary>What the running mission offers next.</summary>
    private readonly List<QVMissionEvent> missionEventsList = [];

    public Dictionary<int, QVMissionEvent> completedMissionEventDict { get; } = [];

    public static MissionDesign? GetMissionDesignById(int id) => DesignTables.MissionDesigns.Find(id);
    public static List<MissionDesign> GetAllMissionDesigns() => [.. DesignTables.MissionDesigns.All];

    public QVMissionEvent? GetMissionEventById(int id) => missionEventsList.Find(known => known.MissionEventId == id);
    public void ClearMissionEvents() => missionEventsList.Clear();
    public void ParseCompletedMissionEvent(QVMissionEvent completed) => completedMissionEventDict[completed.MissionEventId] = completed;

    /// <summary>Opens the scene of a mission that was offered. False when there is none.</summary>
    public static bool OpenSurpriseMission(MissionDesign mission, int messageId) => Later.Answer(false);

    /// <summary>The player has done what an event of the running mission asks for.</summary>
    public void CompleteMissionEvent(QVMissionEvent missionEvent) => Later.Answer();
}
