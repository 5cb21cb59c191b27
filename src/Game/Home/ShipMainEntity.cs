using System.Numerics;

namespace Quorvane.Game;

/// <summary>The player's own ship in the home scene.</summary>
public partial class ShipMainEntity : ShipRendererEntity
{
    public QVMainShip? QVMainShip => QVShip as QVMainShip;

    public RoomEntity? GetRoomEntityOnShipByID(int roomId) => roomEntities.Find(room => room.Room?.RoomId == roomId);
    public CharacterEntity? GetCharacterEntityByCharacterId(int characterId) =>
        characterEntities.Find(crew => crew.Character.CharacterId == characterId);

    /// <summary>
    /// Whether a point of the world is over the ship: on one of its cells, or on the wall beside one. Everything else
    /// is space.
    /// </summary>
    public bool Covers(Vector3 point)
    {
        const float wall = 0.25f;
        var at = Object.ToLocalPoint(new Vector2(point.X, point.Y));
        var column = (at.X + (float)Width / 2) / (float)Grid.GRID_WIDTH;
        var row = ((float)Height / 2 - at.Y) / (float)Grid.GRID_WIDTH;
        return GetAllGridsFromBounds(MathF.Floor(column - wall), MathF.Ceiling(column + wall), MathF.Floor(row - wall),
            MathF.Ceiling(row + wall)).Exists(static cell => cell.IsActive);
    }

    /// <summary>Rooms and figures on the ship take over its newest records.</summary>
    public void TakeRecords()
    {
        foreach (var entity in roomEntities)
        {
            if (entity.Room is not { } former || QVShip.GetRoomByRoomId(former.RoomId) is not { } room) continue;
            room.constructing = former.constructing;
            entity.Room = room;
        }
        foreach (var figure in characterEntities)
        {
            if (QVShip.GetCharacterbyCharacterId(figure.Id) is not { } member || member == figure.Character) continue;
            figure.Character = member;
            // The new record has no gear on its figure yet.
            if (member.IsAvailable) figure.ShowGears();
            // Figures on cards aren't animated.
            if (figure.IsUI) figure.UpdateUI();
            else figure.InitializeAnimation();
        }
    }

    /// <summary>Looks only at rooms under construction.</summary>
    public RoomEntity? GetRoomWithShortestConstructionTime() =>
        roomEntities.Where(static room => room.Room?.RoomStatus is RoomStatus.Building or RoomStatus.Upgrading)
            .MinBy(static room => room.Room!.ConstructionTimeRemaining);
}
