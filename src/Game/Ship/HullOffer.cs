namespace Quorvane.Game;

/// <summary>What it takes a player to change to another hull. The shipyard shows it, the server charges it.</summary>
/// <param name="IsOwned">
/// Whether it is a hull that the player had before, or the one that the present one is built on.
/// </param>
/// <param name="IsUpgrade">Whether the price is for an upgrade, not for a new hull.</param>
/// <param name="Seconds">The time until the yard is done.</param>
public sealed record HullOffer(bool IsOwned, bool IsUpgrade, IReadOnlyList<QVResourceGroup> Cost, int Seconds)
{
    private const int OwnedHullTime = 3600;

    /// <summary>Changing to another hull of the same level takes a tenth of the time.</summary>
    private const int SameLevelSpeed = 10;

    public static HullOffer For(QVUser? player, ShipDesign? present, ShipDesign next)
    {
        if (player?.HasUnlockedShipDesign(next.ShipDesignId) == true
                || present?.UnlockFromShipDesignId == next.ShipDesignId)
            return new(IsOwned: true, IsUpgrade: false, [], OwnedHullTime);
        if (next.ShipLevel != present?.ShipLevel)
            return new(IsOwned: false, IsUpgrade: true, next.UpgradeCost, TimeTo(next, present));
        var isUpgrade = next.RequiredShipDesignId != 0
            && player?.HasUnlockedShipDesign(next.RequiredShipDesignId) == true;
        return new(IsOwned: false, isUpgrade, isUpgrade ? next.UpgradeCost : next.UnlockCost, TimeTo(next, present));
    }

    /// <summary>The seconds that the yard takes for a hull that the player never had.</summary>
    public static int TimeTo(ShipDesign next, ShipDesign? present) =>
        next.ShipLevel == present?.ShipLevel ? next.UpgradeTime / SameLevelSpeed : next.UpgradeTime;
}
