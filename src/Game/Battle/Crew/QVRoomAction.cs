namespace Quorvane.Game;

/// <summary>A rule of a room.</summary>
[XmlName("RoomAction")]
public partial class QVRoomAction : QVAIAction
{
    public int RoomActionId { get; set; }
    public int RoomId { get; set; }

    /// <summary>The rule's place among the room's rules, from 0.</summary>
    public int RoomActionIndex { get; set; }
}
