namespace Quorvane.Game;

/// <summary>One step of a mission.</summary>
[XmlName("MissionEvent")]
public partial class QVMissionEvent : QVObject
{
    public int MissionEventId { get; set; }
    public int MissionDesignId { get; set; }
}
