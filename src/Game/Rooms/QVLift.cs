namespace Quorvane.Game;

/// <summary>A lift car, as recorded in a snapshot of a ship.</summary>
[XmlName("Lift")]
public partial class QVLift : QVObject
{
    public int RoomId { get; set; }
    public int XInGrid { get; set; }
    public int YInGrid { get; set; }
    public float XInPixels { get; set; }
    public float YInPixels { get; set; }
    public LiftStatus LiftStatus { get; set; }
    public double Speed { get; set; }

    /// <summary>The room whose car it is.</summary>
    public int OriginRoomId { get; set; }
}
