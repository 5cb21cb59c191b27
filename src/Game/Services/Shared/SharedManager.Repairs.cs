namespace Quorvane.Game;

public partial class SharedManager
{
    /// <summary>Offers to repair the hull, if it is damaged.</summary>
    public static void RepairShipRequested(QVSDownloadCompletionHandler? endAction = null)
    {
        if (ShipManager.Instance.PlayerShip is { } ship && ship.ShipCurrentHP < Math.Truncate(ship.MaxHp / 100)) AlertController.ShowShipRepairsPanel();
    }

    /// <param name="vorazirCost">None for a repair that costs nothing.</param>
    public static void RepairShip(QVResourceGroup? vorazirCost, QVSDownloadCompletionHandler? endAction)
    {
        if (vorazirCost == null || CanPay(vorazirCost)) RepairShipConfirmed(endAction);
    }

    /// <summary>The server takes the price. Hull and balance change once it has: a refused repair leaves both as they were.</summary>
    public static void RepairShipConfirmed(QVSDownloadCompletionHandler? endAction) =>
        ShipManager.Instance.RushShipRepair(false, new QVSDownloadCompletionHandler(Instance.Object, (message, success, code, source) =>
        {
            if (success)
            {
                NotificationController.CancelNotification(NotificationType.HealShip, 0);
                SoundManager.Instance.PlaySound("SpeedUp.ogg");
                ShipManager.Instance.PlayerShip?.RestoreHull();
            }
            endAction?.Invoke(message, success, code, source);
        }));
}
