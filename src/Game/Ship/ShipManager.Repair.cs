namespace Quorvane.Game;

public partial class ShipManager
{
    /// <summary>Hull and balance change once the server says so: a refused repair leaves both as they were.</summary>
    public void RushShipRepair(bool freeRepair, QVSDownloadCompletionHandler? endAction) =>
        Call(freeRepair ? "/ShipService/SpeedUpShipHpFree" : "/ShipService/SpeedUpShipHp2").Post().Token()
            .Costs(freeRepair ? null : PlayerShip?.RepairPrice(SharedManager.CurrentTime()).ToVorazirObject())
            .Read<QVUser>("User", UserManager.Instance.TakeNewest)
            .Then(TakeRepair).Send((message, success, code) => endAction?.Invoke(message, success, code));

    public void TakeRepair()
    {
        PlayerShip?.RestoreHull();
        NotificationController.CancelNotification(NotificationType.HealShip, identifier: 0);
    }
}
