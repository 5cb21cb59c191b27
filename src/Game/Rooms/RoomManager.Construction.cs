using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Calls that change what stands on the player's ship.</summary>
public partial class RoomManager
{
    /// <summary>
    /// Puts a new room on the ship at once and buys it; it stays locked until the server has given it its id.
    /// </summary>
    public RoomMainEntity? BuildNewRoom(ShipMainEntity shipEntity, int roomDesignID, int row, int column,
        RoomButtonClickDelegate? buttonDel, Action<QVServerMessage?, RoomEntity?>? endAction)
    {
        if (CreateFakeRoom(shipEntity, roomDesignID, row, column, buttonDel) is not { Room: { } room } made)
            return null;
        BuyRoom(roomDesignID, column, row, room.ConstructionStartDateString, room.RoomId, shipEntity, endAction, made);
        return made;
    }

    public void BuyRoom(int roomDesignID, int column, int row, string constructionStartDate, int roomId,
        ShipMainEntity shipEntity, Action<QVServerMessage?, RoomEntity?>? endAction, RoomEntity? roomEntity) =>
            Call("/RoomService/BuyRoom2").With("roomDesignId", roomDesignID).With("column", column).With("row", row)
                .With("constructionStartDate", constructionStartDate).Post().Token()
                .Costs(Designs.Find<RoomDesign>(roomDesignID) is { } design ? RoomPrices.New(design) : null)
                .Read<QVMainRoom>("Room", bought =>
                {
                    // The player may have left home by now. The ship's record has the room all the same.
                    if (RoomBeingBought(shipEntity, roomId) is not { } held) return;
                    held.RoomId = bought.RoomId;
                    held.Locked = false;
                    held.RoomActions = bought.RoomActions;
                    held.Priority = bought.Priority;
                    RemindOfConstruction(held);
                    held.CapacityUsed = bought.CapacityUsed;
                    if (ShipManager.Instance.PlayerShip is { QVMainRooms: { } rooms } ship)
                        ship.UpdateRooms(SortRoomsByID(rooms));
                })
                .Failed(message =>
                {
                    // A caller who still hears of the refusal removes the room itself.
                    if (CallbackOwner.IsHeard(endAction)) return;
                    if (RoomBeingBought(shipEntity, roomId) is { } refused) Forget(refused);
                    AlertController.ShowReloadAlert(message.Message);
                })
                .Send(message => endAction?.Invoke(message, roomEntity));

    public void UpgradeRoom(int roomId, int upgradeRoomDesignId, Action<QVServerMessage?>? endAction) =>
        Call("/RoomService/UpgradeRoom2").With("roomId", roomId).With("upgradeRoomDesignId", upgradeRoomDesignId).Post()
            .Token().Then(() => DoubtBalances(roomId))
            .Costs(Designs.Find<RoomDesign>(upgradeRoomDesignId) is { } next
                    ? RoomPrices.Change(ShipManager.Instance.PlayerShip?.GetRoomByRoomId(roomId)?.RoomDesign, next)
                    : null)
            .Send(endAction);

    public void MoveRoom(QVRoom qvRoom, int row, int column, Action<QVServerMessage?>? endAction) =>
        Call("/RoomService/MoveRoom").With("roomId", qvRoom.RoomId).With("row", row).With("column", column).Post()
            .Token().Read<QVMainRoom>("Room", Confirm).Send(endAction);

    /// <param name="roomB">Goes to the inventory when the other one comes from there.</param>
    public void SwapRoom(QVRoom roomA, QVRoom roomB, Action<QVServerMessage?>? endAction) =>
        Call("/RoomService/SwapRoom").With("roomId", roomA.RoomId).With("newRoomId", roomB.RoomId).Post().Token()
            .Read<QVMainRoom>("Room", Confirm).Then(() => DoubtBalances(roomB.RoomId)).Send(endAction);

    /// <summary>Puts a room into the inventory.</summary>
    public void RemoveRoom(int shipId, int roomId, Action<QVServerMessage?>? endAction) =>
        Call("/RoomService/RemoveRoom").With("shipId", shipId).With("roomId", roomId).Post().Token()
            .Then(() => DoubtBalances(roomId)).Send(endAction);

    /// <summary>
    /// Called when a change has emptied a room. Until the server heard of it, the room went on gathering, and the
    /// server put the yield into the stores: the game no longer knows what they hold.
    /// </summary>
    internal static void DoubtBalances(int emptiedRoomId)
    {
        if (ShipManager.Instance.PlayerShip?.GetRoomByRoomId(emptiedRoomId)?.RoomDesign is { } design
                && Production.Gathers(design))
            CallLine.Current.Doubt();
    }

    /// <summary>
    /// Ends a construction without its result. The record changes with the answer, even if the scene has gone by then.
    /// </summary>
    public void CancelRoomConstruction(QVRoom room, Action<QVServerMessage?>? endAction)
    {
        room.Locked = true;
        Call("/RoomService/CancelRoomUpgrade").With("roomId", room.RoomId).Post().Token().Then(() => Undo(room))
            .Failed(_ => room.Locked = false).Send(endAction);
    }

    /// <summary>A room that is being bought. Its id is the game's own until the server has given it one.</summary>
    private static QVRoom? RoomBeingBought(ShipMainEntity ship, int id) =>
        ship.QVShip is { } own ? Array.Find(own.Rooms, room => room.Locked && room.RoomId == id) : null;

    /// <summary>Half of the price comes back.</summary>
    private static void Undo(QVRoom room)
    {
        room.Locked = false;
        var (target, isNew) = (room.UpgradeToRoomDesign ?? room.RoomDesign!, room.IsNew);
        if ((isNew ? RoomPrices.New(target) : RoomPrices.Change(room.RoomDesign, target)) is { } price)
            PaymentHelper.MakeADeposit(price.resourceType, Prices.Refund(price.quantity));
        NotificationController.CancelNotification(NotificationType.UpgradeRoom, room.RoomId);

        // By now the ship may be shown in a different scene from when the player asked, or in none.
        var shown = IHomeScene.Current?.playerShipEntity.OrNull();
        var entity = shown?.GetRoomEntityOnShipByID(room.RoomId).OrNull() as RoomMainEntity;
        if (isNew && entity != null) TakeAway(entity, shown!);
        else if (isNew) Forget(room);
        else if (entity != null) entity.ConstructionFinished(canceled: true);
        else (room as QVMainRoom)?.CancelConstruction(SharedManager.CurrentTime());
    }

    private static void Forget(QVRoom room)
    {
        if (ShipManager.Instance.PlayerShip is not { } ship) return;
        foreach (var member in ship.QVMainCharacters.Where(member => member.RoomId == room.RoomId)) member.RoomId = 0;
        if (room is QVMainRoom own) ship.RemoveRoom(own);
    }
}
