namespace Quorvane.Game;

/// <summary>One step of a mission.</summary>
[XmlName("MissionEvent")]
public partial class QVMissionEvent : QVObject
{
    public int MissionEventId { get; set; }
    public int MissionDesignId { get; set; }

    /// <summary>The event that it follows; 0 for one that opens the mission.</summary>
    public int ParentMissionEventId { get; set; }
    public string RequirementString { get; set; } = "";

    /// <summary>Of its battle, in seconds.</summary>
    public int TimeLimit { get; set; }
    public string RewardString { get; set; } = "";
}
