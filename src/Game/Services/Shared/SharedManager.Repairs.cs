namespace Quorvane.Game;

public partial class SharedManager
{
    /// <summary>Offers to repair the hull, if it is damaged.</summary>
    /// <param name="endAction">Not called: the panel itself sends for the repair.</param>
    public static void RepairShipRequested(QVSDownloadCompletionHandler? endAction = null)
    {
        // The maximum is counted in hundredths.
        if (ShipManager.Instance.PlayerShip is { } ship && ship.ShipCurrentHP < Math.Truncate(ship.MaxHp / 100))
            AlertController.ShowShipRepairsPanel();
    }

    /// <param name="vorazirCost">
    /// Only compared with what the player has. The repair takes its own price, even if this is null.
    /// </param>
    public static void RepairShip(QVResourceGroup? vorazirCost, QVSDownloadCompletionHandler? endAction)
    {
        if (vorazirCost == null || EnsureCanPay(vorazirCost))
            ShipManager.Instance.RushShipRepair(freeRepair: false, endAction);
    }
}
