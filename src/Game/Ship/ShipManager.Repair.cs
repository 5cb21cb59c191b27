namespace Quorvane.Game;

public partial class ShipManager
{
    public void RushShipRepair(bool freeRepair, QVSDownloadCompletionHandler? endAction) =>
        Call(freeRepair ? "/ShipService/SpeedUpShipHpFree" : "/ShipService/SpeedUpShipHp2").Post().Token().Costs(freeRepair ? null : PlayerShip?.RepairPrice(SharedManager.CurrentTime()).ToVorazirObject()).Read<QVUser>("User", UserManager.Instance.TakeNewest)
            .Send((message, success, code) => endAction?.Invoke(message, success, code));
}
