using System.Runtime.CompilerServices;

namespace Quorvane.Game;

/// <summary>Calls about what rooms build and what is fitted to them.</summary>
public partial class RoomManager
{
    /// <summary>
    /// Sends a room's new queues. The rooms of the reply go to the
    /// caller; the ship only takes the date from which the server counts.
    /// </summary>
    public void BuyMissile(int roomId, string itemDesignString, string targetItemDesignString,
        string manufactureStartDate, Action<QVServerMessage?, List<QVMainRoom>?>? endAction)
    {
        var rooms = new List<QVMainRoom>();
        Call("/RoomService/BuyMissile4").With("roomId", roomId).With("itemDesignString", itemDesignString)
            .With("targetItemDesignString", targetItemDesignString).With("manufactureStartDate", manufactureStartDate)
            .Post().Token().Read<QVMainRoom>("Room", received =>
            {
                rooms.Add(received);
                if (ShipManager.Instance.PlayerShip?.GetRoomByRoomId(received.RoomId) is { } own)
                    TakeProductionStart(own, received);
            }).Send(message => endAction?.Invoke(message, rooms));
    }

    /// <summary>Finishes a room's whole queue for premium currency. The caller shows that, afterwards.</summary>
    public void RushMissileBuild(QVMainRoom room) =>
        Call("/RoomService/SpeedUpBuildingMissilesUsingCredits").With("roomId", room.RoomId).Post().Token()
            .Rushes(RoomPrices.SecondsToBuild(room, SharedManager.CurrentTime()), Haste.Ammunition)
            .Send(AlertController.ReloadOnFailure);

    public void AddItemIdToRoom(int roomId, int itemId, Action<QVServerMessage?>? endAction) =>
        Fit("/RoomService/AddItemIdToRoom", endAction, [("roomId", roomId), ("itemId", itemId)]);

    public void RemoveItemIdFromRoom(int roomId, int itemId, Action<QVServerMessage?>? endAction) =>
        Fit("/RoomService/RemoveItemIdFromRoom", endAction, [("roomId", roomId), ("itemId", itemId)]);

    public void MoveItemToRoom(int roomId, int toRoomId, int itemId) =>
        Fit("/RoomService/MoveItemIdToRoom3", AlertController.ReloadOnFailure,
            [("roomId", roomId), ("toRoomId", toRoomId), ("itemId", itemId)]);

    /// <summary>The reply brings every room that has changed.</summary>
    private void Fit(string path, Action<QVServerMessage?>? endAction, (string Name, object Value)[] fields,
        [CallerMemberName] string action = "")
    {
        var call = Call(path, action);
        foreach (var (name, value) in fields) call.With(name, value);
        call.Checked([
            .. fields.Select(static field => field.Value), ServerCall.Time, ServerCall.LoginToken,
            Configuration.ChecksumKey
        ]).Post().Token()
            .Read<QVMainRoom>("Room", Confirm).Send(endAction);
    }
}
