namespace Quorvane.Game;

/// <summary>A player's collection from a room of the fleet.</summary>
public class UserFleetCollection : UserCollection
{
    public int UserFleetCollectionId { get; set; }
    public int RoomId { get; set; }
}
