namespace Quorvane.Game;

/// <summary>How long the next ship takes. Game and server calculate it the same way.</summary>
public partial class QVShip
{
    /// <summary>
    /// In seconds; below 0 once it is over. Hulls that were owned
    /// before have their own time: <see cref="UpgradeSecondsLeft"/>.
    /// </summary>
    public double UpgradeTimeRemaining => UpgradeShipDesign is { } next
        ? HullOffer.TimeTo(next, ShipDesign) - (SharedManager.CurrentTime() - UpgradeStartDate).TotalSeconds
        : 0;

    /// <summary>
    /// Whether a new starbase is still being built. Its record then has an upgrade to the hull that it already has.
    /// </summary>
    public bool IsUnderFirstConstruction => UpgradeShipDesignId != 0 && UpgradeShipDesignId == ShipDesignId;

    /// <summary>Seconds until others may attack again, below 0 once they may.</summary>
    public double ImmunityTimeRemaining => (ImmunityDate - SharedManager.CurrentTime()).TotalSeconds;

    /// <summary>Why an item that brings this many seconds of immunity would be wasted.</summary>
    public string? ImmunityObstacle(double seconds) => ImmunityTimeRemaining < seconds ? null
        : "You can't use this item as you still have available immunity time more than the amount provided by the item!";

    public double UpgradeSecondsLeft(QVUser? owner, DateTime now) =>
        Upgrade(owner) is { } offer ? offer.Seconds - (now - UpgradeStartDate).TotalSeconds : 0;

    /// <summary>The time by which finishing early is priced: for an owned hull, always the whole time.</summary>
    public double UpgradeSecondsToRush(QVUser? owner, DateTime now) =>
        Upgrade(owner) is { IsOwned: true } back ? back.Seconds : Math.Max(0, UpgradeSecondsLeft(owner, now));

    private HullOffer? Upgrade(QVUser? owner) =>
        UpgradeShipDesign is { } next ? HullOffer.For(owner, ShipDesign, next) : null;
}
