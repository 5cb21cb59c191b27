using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Calls that change what stands on the player's ship.</summary>
public partial class RoomManager
{
    /// <summary>Puts a new room on the ship at once and buys it; it stays locked until the server has given it its id.</summary>
    public RoomMainEntity? BuildNewRoom(ShipMainEntity shipEntity, int roomDesignID, int row, int column, RoomButtonClickDelegate? buttonDel,
        Action<QVServerMessage?, RoomEntity?>? endAction)
    {
        if (CreateFakeRoom(shipEntity, roomDesignID, row, column, buttonDel) is not { Room: { } room } made) return null;
        BuyRoom(roomDesignID, column, row, room.ConstructionStartDateString, room.RoomId, shipEntity, endAction, made);
        return made;
    }

    public void BuyRoom(int roomDesignID, int column, int row, string constructionStartDate, int roomId, ShipMainEntity shipEntity,
        Action<QVServerMessage?, RoomEntity?>? endAction, RoomEntity? roomEntity) =>
        Call("/RoomService/BuyRoom2").With("roomDesignId", roomDesignID).With("column", column).With("row", row)
            .With("constructionStartDate", constructionStartDate).Post().Token().Costs(Designs.Find<RoomDesign>(roomDesignID) is { } design ? RoomPrices.New(design) : null)
            .Read<QVMainRoom>("Room", bought =>
            {
                if (shipEntity.roomEntities.Find(other => other.Room is { Locked: true } room && room.RoomId == roomId) is not { Room: { } held }) return;
                held.RoomId = bought.RoomId;
                held.Locked = false;
                held.RoomActions = bought.RoomActions;
                RemindOfConstruction(held);
                held.CapacityUsed = bought.CapacityUsed;
                if (ShipManager.Instance.PlayerShip is { QVMainRooms: { } rooms } ship) ship.UpdateRooms(SortRoomsByID(rooms));
            })
            .Send(message => endAction?.Invoke(message, roomEntity));

    public void UpgradeRoom(int roomId, int upgradeRoomDesignId, Action<QVServerMessage?>? endAction) =>
        Call("/RoomService/UpgradeRoom2").With("roomId", roomId).With("upgradeRoomDesignId", upgradeRoomDesignId).Post().Token()
            .Costs(Designs.Find<RoomDesign>(upgradeRoomDesignId) is { } next ? RoomPrices.Change(ShipManager.Instance.PlayerShip?.GetRoomByRoomId(roomId)?.RoomDesign, next) : null).Send(endAction);

    /// <summary>The room stands there already; only its production may begin anew.</summary>
    public void MoveRoom(QVRoom qvRoom, int row, int column, Action<QVServerMessage?>? endAction) =>
        Call("/RoomService/MoveRoom").With("roomId", qvRoom.RoomId).With("row", row).With("column", column).Post().Token()
            .Read<QVMainRoom>("Room", room =>
            {
                if (room.RoomId == qvRoom.RoomId) qvRoom.ManufactureStartDate = room.ManufactureStartDate;
            }).Send(endAction);

    public void SwapRoom(QVRoom roomA, QVRoom roomB, Action<QVServerMessage?>? endAction) =>
        Call("/RoomService/SwapRoom").With("roomId", roomA.RoomId).With("newRoomId", roomB.RoomId).Post().Token()
            .Read<QVMainRoom>("Room", Take).Send(endAction);

    /// <summary>Puts a room into the inventory.</summary>
    public void RemoveRoom(int shipId, int roomId, Action<QVServerMessage?>? endAction) =>
        Call("/RoomService/RemoveRoom").With("shipId", shipId).With("roomId", roomId).Post().Token().Send(endAction);

    public void CancelRoomConstruction(int roomId, Action<QVServerMessage?>? endAction) =>
        Call("/RoomService/CancelRoomUpgrade").With("roomId", roomId).Post().Token().Send(endAction);
}
