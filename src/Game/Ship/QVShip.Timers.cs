namespace Quorvane.Game;

/// <summary>Game and server reckon alike how long the next ship takes.</summary>
public partial class QVShip
{
    /// <summary>Changing to another hull of the same level takes a tenth of the time.</summary>
    private const int SameLevelSpeed = 10;

    /// <summary>Going back to a hull that was owned before, in seconds.</summary>
    public const int OwnedHullTime = 3600;

    /// <summary>In seconds; below 0 once it is over. Hulls that were owned before have their own time: <see cref="UpgradeSecondsLeft"/>.</summary>
    public double UpgradeTimeRemaining => UpgradeShipDesign is { } next ? TimeTo(next) - (SharedManager.CurrentTime() - UpgradeStartDate).TotalSeconds : 0;

    /// <summary>Until others may attack again; in seconds, below 0 once it is over.</summary>
    public double ImmunityTimeRemaining => (ImmunityDate - SharedManager.CurrentTime()).TotalSeconds;

    public double UpgradeSecondsLeft(QVUser? owner, DateTime now) =>
        UpgradeShipDesign is { } next ? (ReturnsToOwned(owner) ? OwnedHullTime : TimeTo(next)) - (now - UpgradeStartDate).TotalSeconds : 0;

    /// <summary>What finishing early is priced by: for an owned hull always its whole time.</summary>
    public double UpgradeSecondsToRush(QVUser? owner, DateTime now) => ReturnsToOwned(owner) ? OwnedHullTime : Math.Max(0, UpgradeSecondsLeft(owner, now));

    private int TimeTo(ShipDesign next) => next.ShipLevel == ShipDesign?.ShipLevel ? next.UpgradeTime / SameLevelSpeed : next.UpgradeTime;

    private bool ReturnsToOwned(QVUser? owner) =>
        UpgradeShipDesign is { } next && next.ShipLevel == ShipDesign?.ShipLevel && owner?.HasUnlockedShipDesign(next.ShipDesignId) == true;
}
