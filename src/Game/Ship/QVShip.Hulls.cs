namespace Quorvane.Game;

/// <summary>
/// What the ship can become. Game and server use the same rules; <see cref="HullOffer"/> says what it takes.
/// </summary>
public partial class QVShip
{
    /// <summary>Hulls that need this research are only offered to players who had them before.</summary>
    private const int ForeignHullsResearchId = 63;

    public bool CanBecome(ShipDesign next, QVUser owner)
    {
        if (ShipDesign is not { } now || !IsOffered(next, owner)) return false;
        // Hulls that the player had before can always be taken again, and so can the one on which the
        // present hull is built.
        if (HullOffer.For(owner, now, next).IsOwned) return true;
        if (!QVResearch.IsCompleted(next.RequiredResearchDesignId)) return false;
        if (next.ShipLevel == now.ShipLevel || next.RequiredShipDesignId == now.ShipDesignId) return true;
        return now.ShipLevel < next.ShipLevel && IsFromOwned(next, now, owner);
    }

    /// <summary>Whether the yard shows it, even if something is still missing.</summary>
    public bool IsOffered(ShipDesign next, QVUser owner)
    {
        if (ShipDesign is not { } now || next == now || next.ShipType != now.ShipType || !SuitsRace(next)) return false;
        if (owner.HasUnlockedShipDesign(next.ShipDesignId)) return true;
        var isNextLevel = next.ShipLevel == now.ShipLevel + 1
            && (next.RequiredShipDesignId == now.ShipDesignId || next.UnlockFromShipDesignId == now.ShipDesignId);
        return (isNextLevel || next.ShipLevel == now.ShipLevel && IsFromOwned(next, now, owner))
            && next.RequiredResearchDesignId != ForeignHullsResearchId;
    }

    public bool SuitsRace(ShipDesign next) => next.AllowInteracial || next.RaceId == OriginalRaceId;

    private static bool IsFromOwned(ShipDesign next, ShipDesign now, QVUser owner) =>
        next.UnlockFromShipDesignId == now.ShipDesignId || owner.HasUnlockedShipDesign(next.UnlockFromShipDesignId);
}
