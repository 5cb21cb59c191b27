namespace Quorvane.Game;

/// <summary>What the ship can become, and for how much. Game and server reckon it alike.</summary>
public partial class QVShip
{
    /// <summary>Hulls that come with this research are only offered to who owns them.</summary>
    private const int ForeignHullsResearchId = 63;

    public bool CanBecome(ShipDesign next, QVUser owner)
    {
        if (ShipDesign is not { } now || next == now || next.ShipType != now.ShipType || next.RaceId != OriginalRaceId && !next.AllowInteracial) return false;
        var isOwned = owner.HasUnlockedShipDesign(next.ShipDesignId);
        var isNext = next.RequiredShipDesignId == now.ShipDesignId;
        var isFromOwned = owner.HasUnlockedShipDesign(next.UnlockFromShipDesignId) || next.UnlockFromShipDesignId == now.ShipDesignId;
        var isNextLevel = next.ShipLevel == now.ShipLevel + 1 && (isNext || next.UnlockFromShipDesignId == now.ShipDesignId);
        var isSameLevel = next.ShipLevel == now.ShipLevel && isFromOwned;
        if (!isOwned && (!isNextLevel && !isSameLevel || next.RequiredResearchDesignId == ForeignHullsResearchId)) return false;
        return QVResearch.IsCompleted(next.RequiredResearchDesignId) && (next.ShipLevel == now.ShipLevel || isOwned || isNext || isFromOwned && now.ShipLevel < next.ShipLevel);
    }

    /// <summary>Going back to a hull that was owned before, or to the one that this is a variant of, is free.</summary>
    public List<QVResourceGroup> PriceOf(ShipDesign next, QVUser owner)
    {
        if (owner.HasUnlockedShipDesign(next.ShipDesignId) || ShipDesign?.UnlockFromShipDesignId == next.ShipDesignId) return [];
        var isUpgrade = next.ShipLevel != ShipDesign?.ShipLevel || next.RequiredShipDesignId != 0 && owner.HasUnlockedShipDesign(next.RequiredShipDesignId);
        return isUpgrade ? next.UpgradeCost : next.UnlockCost;
    }
}
