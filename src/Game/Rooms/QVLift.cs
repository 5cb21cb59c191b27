namespace Quorvane.Game;

/// <summary>Where a lift car stands.</summary>
[XmlName("Lift")]
public partial class QVLift : QVObject
{
    public int RoomId { get; set; }
}
