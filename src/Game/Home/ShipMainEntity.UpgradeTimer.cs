using Quorvane.Engine;

namespace Quorvane.Game;

public partial class ShipMainEntity
{
    private ShipUpgradeTimer? upgradeTimer;

    /// <summary>Called when the player wants to finish the upgrade early.</summary>
    public Action? rushUpgradeAction { get; set; }

    /// <summary>Whether stored boost pays for finishing early, so that it costs no premium currency.</summary>
    public Func<bool>? boostPaysForUpgrade { get; set; }

    /// <summary>Called when the time is up.</summary>
    public Action? upgradeCompleteAction { get; set; }

    /// <summary>Shows the time until the next ship below the hull, if one is being built.</summary>
    public void StartShipUpgradeTimer()
    {
        if (QVShip.UpgradeShipDesign == null) return;
        if (!upgradeTimer.IsAlive())
        {
            upgradeTimer = Templates.Current.Get("ShipUpgradeTimer").Make<ShipUpgradeTimer>(Object);
            upgradeTimer.ship = this;
        }
        ToggleShipUpgradeTimer(show: true);
    }

    public void ToggleShipUpgradeTimer(bool show)
    {
        if (upgradeTimer.IsAlive()) upgradeTimer.Object.Active = show;
    }
}
