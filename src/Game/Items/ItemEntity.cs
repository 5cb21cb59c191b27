namespace Quorvane.Game;

/// <summary>The scene object of goods that lie in a room.</summary>
public partial class ItemEntity : GameEntity
{
    public int quantity;

    /// <summary>The maximum quantity.</summary>
    public int maximum;
    public ItemType itemType;

    /// <summary>The room in which the goods were made.</summary>
    public RoomEntity? sourceRoom;
}
