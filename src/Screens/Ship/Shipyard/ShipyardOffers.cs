/*
 * Works out the hulls for the shipyard in one pass through a short-lived instance. Of and From
 * both send hulls through Sort, which drops a hull or puts it into available or locked, and
 * InOrder then joins the two lists into Hulls. Of also has First pick the player's own ship and
 * its neighbours, which lead the list and are kept out of the sorting so that they don't appear
 * twice. From takes only the hulls that cost the given blueprint.
 */
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Which hulls the shipyard offers, in which order.</summary>
internal sealed class ShipyardOffers
{
    private readonly List<ShipDesign> available = [], locked = [];
    private readonly QVMainShip ship;
    private readonly QVUser player;
    private readonly ShipDesign present;
    private readonly ShipyardViewMode mode;

    private ShipyardOffers(QVMainShip ship, QVUser player, ShipyardViewMode mode)
    {
        this.ship = ship;
        this.player = player;
        this.mode = mode;
        present = ship.ShipDesign ?? new ShipDesign();
    }

    public List<ShipDesign> Hulls { get; private set; } = [];

    /// <summary>Whether there are hulls built on others, so that it makes sense to show them alone.</summary>
    public bool HasVariants { get; private set; }

    /// <param name="showsLayouts">The current ship then comes first: its saved layouts are on its page.</param>
    public static ShipyardOffers Of(QVMainShip ship, QVUser player, ShipyardViewMode mode, bool showsLayouts)
    {
        var offers = new ShipyardOffers(ship, player, mode);
        var first = offers.First(showsLayouts);
        foreach (var hull in ShipManager.GetShipDesignList().Except(first)) offers.Sort(hull);
        // Such hulls appear only once the ship can become them. This has to follow the sorting,
        // which decides what is locked.
        offers.locked.RemoveAll(static hull => hull.VisibilityFlags == VisibilityFlags.HideWhenNotSatisfied);
        return offers.InOrder(first);
    }

    /// <summary>What can be built from a blueprint, and nothing else.</summary>
    public static ShipyardOffers From(ItemDesign blueprint, QVMainShip ship, QVUser player, ShipyardViewMode mode)
    {
        var offers = new ShipyardOffers(ship, player, mode);
        foreach (var hull in HullsOf(blueprint)) offers.Sort(hull);
        return offers.InOrder([]);
    }

    /// <summary>All hulls that a blueprint unlocks, even those that don't fit the player's ship.</summary>
    public static IEnumerable<ShipDesign> HullsOf(ItemDesign blueprint) =>
        ShipManager.GetShipDesignList().Where(hull => hull.UnlockCost.Exists(cost =>
            cost.resourceType == CurrencyType.Item && cost.resourceId == blueprint.ItemDesignId));

    private List<ShipDesign> First(bool showsLayouts)
    {
        var isVariant = IsVariant(present);
        var isShown = IsShown(present);
        var next = isShown ? ShipManager.GetUpgradeShipDesignFromShipDesignId(present.ShipDesignId) : null;
        ShipDesign? related = null;
        // If the present hull 12 is built on 5, the related hull is 5, unless only variants are
        // shown. A hull that stands alone gets the one looked up by its own id instead, unless
        // variants are hidden.
        if (isVariant && mode != ShipyardViewMode.Extended) related = present.UnlockFromShipDesign;
        else if (!isVariant && mode != ShipyardViewMode.Original)
            related = ShipManager.GetUnlockFromShipDesignFromShipDesignId(present.ShipDesignId);
        var own = isShown && !TutorialManager.tutorialing ? present : null;
        ShipDesign?[] first = showsLayouts ? [own, related, next] : [next, own, related];
        // OfType drops the nulls, and Distinct is needed because the next upgrade and the related
        // hull can be the same.
        return [.. first.OfType<ShipDesign>().Distinct()];
    }

    private ShipyardOffers InOrder(List<ShipDesign> first)
    {
        // Among the available hulls, owned ones lead, then those with the highest base id, so
        // hulls that stand alone (base id 0) follow the variants. Locked hulls run the other way,
        // from base id 0 upwards. Ties go to the lower Vorazir price.
        Hulls =
        [
            .. first,
            .. available.OrderByDescending(IsOwned).ThenByDescending(static hull => hull.UnlockFromShipDesignId)
                .ThenBy(Premium),
            .. locked.OrderBy(static hull => hull.UnlockFromShipDesignId).ThenBy(Premium),
        ];
        return this;
    }

    private void Sort(ShipDesign hull)
    {
        // Hulls of the ship's own level stay; only lower ones are dropped.
        if (hull.ShipLevel < present.ShipLevel || !ship.IsOffered(hull, player)) return;
        // Noted before the mode filter, so that variants count even while Original mode hides
        // them.
        HasVariants |= IsVariant(hull);
        if (!IsShown(hull)) return;
        (ship.CanBecome(hull, player) ? available : locked).Add(hull);
    }

    private bool IsShown(ShipDesign hull) => mode switch
    {
        ShipyardViewMode.Extended => IsVariant(hull),
        ShipyardViewMode.Original => !IsVariant(hull),
        _ => true,
    };

    private bool IsOwned(ShipDesign hull) => player.HasUnlockedShipDesign(hull.ShipDesignId);
    private static bool IsVariant(ShipDesign hull) => hull.UnlockFromShipDesignId != 0;
    /// <summary>
    /// A hull without a Vorazir cost counts as 0 and comes before the priced ones in its group.
    /// </summary>
    private static int Premium(ShipDesign hull) =>
        hull.UnlockCost.Find(static cost => cost.resourceType == CurrencyType.Vorazir)?.quantity ?? 0;
}
