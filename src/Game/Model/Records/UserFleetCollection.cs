namespace Quorvane.Game;

/// <summary>What a player took from a room of the fleet.</summary>
public class UserFleetCollection : UserCollection
{
    public int UserFleetCollectionId { get; set; }
    public int RoomId { get; set; }
}
