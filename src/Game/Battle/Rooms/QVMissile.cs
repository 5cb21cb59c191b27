namespace Quorvane.Game;

/// <summary>The record of a missile, as the server sends it.</summary>
[XmlName("Missile")]
public partial class QVMissile : QVObject
{
    public int MissileId { get; set; }
    public double PositionX { get; set; }
    public double PositionY { get; set; }
    public int TargetRoomId { get; set; }
    public int MissileDesignId { get; set; }
}
