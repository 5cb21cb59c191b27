namespace Quorvane.Game;

/// <summary>Finishing constructions at once.</summary>
public partial class RoomManager
{
    /// <summary>
    /// Finishes at once, without waiting for the answer. The call goes first: its price depends on the time that is
    /// left.
    /// </summary>
    public void ConfirmNewBuildRushRoom(RoomMainEntity roomEntity, QVResourceGroup rushCost, Action? endAction)
    {
        if (UserManager.Vorazir < rushCost.quantity)
        {
            SharedManager.ShowInsufficientVorazirDialogue(rushCost);
            return;
        }
        if (roomEntity.Room is not { RoomStatus: RoomStatus.Building or RoomStatus.Upgrading } room) return;
        RushRoomConstruction(room.RoomId, new(Object, error => RushRoomConstructionComplete(error, endAction)));
        room.Hurry();
        roomEntity.StopRoomConstructionTimer();
        roomEntity.ConstructionFinished(canceled: false);
    }

    /// <summary>The room works from the moment when the server heard of it.</summary>
    public void RushRoomConstruction(int roomId, QVSTypedActionCompletionHandler<QVServerMessage> endAction) =>
        Call("/RoomService/SpeedUpRoomConstructionUsingCredits").With("roomId", roomId).Post().Token()
            .Rushes(ShipManager.Instance.PlayerShip?.GetRoomByRoomId(roomId) is { constructing: true } room
                ? room.ConstructionTimeRemaining
                : 0, Haste.Construction)
            .Read<QVMainRoom>("Room", TakeDates)
            .Send(endAction.Invoke);

    public static void RushRoomConstructionComplete(QVServerMessage? error, Action? endAction)
    {
        if (error != null) AlertController.ShowReloadAlert(error.Message);
        else endAction?.Invoke();
    }

    /// <summary>Spends what the gauge holds; the reply says what is left of it and of the time.</summary>
    public void RushRoomBoostGaugeConstruction(int roomId,
        QVSTypedActionCompletionHandler<QVServerMessage> endAction) =>
            Call("/RoomService/SpeedUpRoomConstructionUsingBoostGauge").LostInShort().Shared().With("roomId", roomId)
                .With("clientDateTime", SharedManager.CurrentTime()).Post().Token()
                .Read<QVUser>("User", UserManager.Instance.TakeBoost)
                .Read<QVMainRoom>("Room", TakeDates)
                .Send(endAction.Invoke);
}
