namespace Quorvane.Game;

/// <summary>The player's own ship in the home scene.</summary>
public partial class ShipMainEntity : ShipRendererEntity
{
    public QVMainShip? QVMainShip => QVShip as QVMainShip;

    public RoomEntity? GetRoomEntityOnShipByID(int roomId) => roomEntities.Find(room => room.Room?.RoomId == roomId);
    public CharacterEntity? GetCharacterEntityByCharacterId(int characterId) => characterEntities.Find(crew => crew.Character.CharacterId == characterId);

    /// <summary>Of those under construction.</summary>
    public RoomEntity? GetRoomWithShortestConstructionTime() =>
        roomEntities.Where(static room => room.Room?.RoomStatus is RoomStatus.Building or RoomStatus.Upgrading).MinBy(static room => room.Room!.ConstructionTimeRemaining);
}
