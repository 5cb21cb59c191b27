namespace Quorvane.Game;

public partial class QVShip
{
    /// <summary>Changing to another hull of the same level takes a tenth of the time.</summary>
    private const int SameLevelSpeed = 10;

    /// <summary>In seconds; below 0 once it is over.</summary>
    public double UpgradeTimeRemaining => UpgradeTimeRemainingAt(SharedManager.CurrentTime());

    /// <summary>Until others may attack again; in seconds, below 0 once it is over.</summary>
    public double ImmunityTimeRemaining => (ImmunityDate - SharedManager.CurrentTime()).TotalSeconds;

    public double UpgradeTimeRemainingAt(DateTime now)
    {
        if (UpgradeShipDesign is not { } next) return 0;
        var whole = next.ShipLevel == ShipDesign?.ShipLevel ? next.UpgradeTime / SameLevelSpeed : next.UpgradeTime;
        return whole - (now - UpgradeStartDate).TotalSeconds;
    }
}
