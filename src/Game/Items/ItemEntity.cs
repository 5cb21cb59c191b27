namespace Quorvane.Game;

/// <summary>The scene object of goods that lie in a room.</summary>
public partial class ItemEntity : GameEntity
{
    public int quantity;

    /// <summary>The most that lies here.</summary>
    public int maximum;
    public ItemType itemType;

    /// <summary>Where it was made.</summary>
    public RoomEntity? sourceRoom;
}
