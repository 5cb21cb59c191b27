namespace Quorvane.Game;

/// <summary>A lift car that travels along the lift rooms of its lane.</summary>
public partial class LiftMainEntity : RoomEntity
{
    /// <summary>The lift rooms of the lane, the lowest first.</summary>
    public List<RoomEntity> tracks { get; set; } = [];

    /// <summary>The id of the lowest lift room.</summary>
    public int originRoomId { get; set; }
    public double Speed { get; private set; }

    public void SetSpeed(double speed) => Speed = BattleMath.RoundTo(speed, 2, MidpointRounding.AwayFromZero);
}
