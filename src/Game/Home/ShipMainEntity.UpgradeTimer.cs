using Quorvane.Engine;

namespace Quorvane.Game;

public partial class ShipMainEntity
{
    private ShipUpgradeTimer? upgradeTimer;

    /// <summary>Asks to finish the upgrade early.</summary>
    public Action? rushUpgradeAction { get; set; }

    /// <summary>Finishing early costs no premium currency while there is stored boost.</summary>
    public Func<bool>? boostPaysUpgrade { get; set; }

    /// <summary>The time is up.</summary>
    public Action? upgradeCompleteAction { get; set; }

    /// <summary>Shows below the hull how long the next ship takes; nothing without one.</summary>
    public void StartShipUpgradeTimer()
    {
        if (QVShip.UpgradeShipDesign == null) return;
        if (!upgradeTimer.IsAlive())
        {
            upgradeTimer = Templates.Current.Get("ShipUpgradeTimer").Make<ShipUpgradeTimer>(Object);
            upgradeTimer.ship = this;
        }
        ToggleShipUpgradeTimer(true);
    }

    public void ToggleShipUpgradeTimer(bool show)
    {
        if (upgradeTimer.IsAlive()) upgradeTimer.Object.Active = show;
    }
}
