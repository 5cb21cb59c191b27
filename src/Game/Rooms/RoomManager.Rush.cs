namespace Quorvane.Game;

/// <summary>Finishing constructions at once.</summary>
public partial class RoomManager
{
    /// <summary>Pays and finishes at once; the server hears of it afterwards.</summary>
    public void ConfirmNewBuildRushRoom(RoomMainEntity roomEntity, QVResourceGroup rushCost, Action? endAction)
    {
        if (UserManager.Vorazir < rushCost.quantity)
        {
            SharedManager.ShowInsufficientVorazirDialogue(rushCost);
            return;
        }
        if (roomEntity.Room is not { RoomStatus: RoomStatus.Building or RoomStatus.Upgrading } room) return;
        RushRoomConstruction(room.RoomId, new(Object, error => RushRoomConstructionComplete(error, endAction)));
        room.ConstructionStartDate =
            room.ConstructionStartDate.AddSeconds(-Math.Ceiling(room.ConstructionTimeRemaining));
        roomEntity.StopRoomConstructionTimer();
        roomEntity.ConstructionFinished(canceled: false);
    }

    /// <summary>The room works from the moment on at which the server heard of it.</summary>
    public void RushRoomConstruction(int roomId, QVSTypedActionCompletionHandler<QVServerMessage> endAction) =>
        Call("/RoomService/SpeedUpRoomConstructionUsingCredits").With("roomId", roomId).Post().Token()
            .Rushes(ShipManager.Instance.PlayerShip?.GetRoomByRoomId(roomId) is { constructing: true } room
                ? room.ConstructionTimeRemaining
                : 0, freeTime: true)
            .Read<QVMainRoom>("Room", TakeDates)
            .Send(endAction.Invoke);

    public static void RushRoomConstructionComplete(QVServerMessage? error, Action? endAction)
    {
        if (error != null) AlertController.ShowReloadAlert(error.Message);
        else endAction?.Invoke();
    }

    /// <summary>Spends what the gauge holds; the reply says what is left of both.</summary>
    public void RushRoomBoostGaugeConstruction(int roomId,
        QVSTypedActionCompletionHandler<QVServerMessage> endAction) =>
            Call("/RoomService/SpeedUpRoomConstructionUsingBoostGauge").LostInShort().Shared().With("roomId", roomId)
                .With("clientDateTime", SharedManager.CurrentTime()).Post().Token()
                .Read<QVUser>("User", UserManager.Instance.TakeBoost)
                .Read<QVMainRoom>("Room", TakeDates)
                .Send(endAction.Invoke);
}
