namespace Quorvane.Game;

/// <summary>A room on a ship.</summary>
public partial class RoomEntity : GameEntity
{
    public QVRoom? Room { get; set; }
}
