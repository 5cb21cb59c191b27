namespace Quorvane.Game;

/// <summary>One ship as it is seen: hull, cells, rooms and crew. Built from its record alone.</summary>
public partial class ShipEntity : GameEntity
{
    public delegate void ShipDelegate(ShipEntity shipEntity);

    public QVShip QVShip { get; set; } = null!;
    public GridMap gridMap { get; set; } = new(new Grid[0, 0]);

    /// <summary>In the order of their creation.</summary>
    public List<RoomEntity> roomEntities { get; } = [];
    public List<CharacterEntity> characterEntities { get; } = [];
    public List<LiftMainEntity> lifts { get; } = [];

    /// <summary>Whether the ship is mirrored, as the defender is in a battle.</summary>
    public bool isFlipped { get; set; }

    /// <summary>In hundredths.</summary>
    public double Shield { get; set; }
}
