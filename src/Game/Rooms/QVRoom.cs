namespace Quorvane.Game;

/// <summary>A room of a ship, placed or stored.</summary>
[XmlName("Room")]
public partial class QVRoom : QVObject
{
    public int RoomId { get; set; }
}
