/*
 * Offers new rooms, better rooms and the next hull. Rooms joins NewRooms and BetterRooms, each
 * offer with its design, so that FirstSteps and Mines can filter by design before they hand on the
 * offers. Growth takes them all and sorts by quantity of the price, where an offer without a price
 * comes first. New rooms need a place from PlaceFor, which tries each cell of the grid and keeps
 * the tightest fit.
 */
using Quorvane.Game;

namespace Quorvane.Checks;

/// <summary>Rooms and hulls.</summary>
internal sealed partial class Wishes
{
    /// <summary>The first purchases of every player; then the second ship.</summary>
    private IEnumerable<Offer> FirstSteps()
    {
        // Kept as a list because it is filtered twice, and each pass over Rooms would search the
        // whole grid again for its designs.
        var rooms = Rooms().ToList();
        var laser = rooms.FindAll(static room => room.Design is { RoomType: RoomType.Laser, Level: 1 });
        var beds = rooms.FindAll(static room => room.Design is { RoomType: RoomType.Bedroom, Level: 2 });
        return laser.Concat(beds).Select(static room => room.Offer).Concat(Recruit())
            .Concat(Ship.ShipDesign!.ShipLevel == 1 ? Hull() : []);
    }

    /// <summary>Builds mines: they pay for everything that follows.</summary>
    private IEnumerable<Offer> Mines() => Ship.ShipDesign!.ShipLevel == 1
        ? []
        : Rooms().Where(static room => Production.Gathers(room.Design) && room.Design.RoomType != RoomType.Laser)
            .Select(static room => room.Offer).OrderBy(static offer => offer.Price?.quantity);

    /// <summary>Buys the cheapest first, the next hull and the crew's levels among them.</summary>
    private IEnumerable<Offer> Growth() => Rooms().Select(static room => room.Offer).Concat(Hull()).Concat(Promotions())
        .OrderBy(static offer => offer.Price?.quantity);

    private IEnumerable<Offer> Hull()
    {
        // Nothing to order while an upgrade is already under way or when no further hull exists.
        if (Ship.UpgradeShipDesignId != 0
                || ShipManager.GetUpgradeShipDesignFromShipDesignId(Ship.ShipDesignId) is not { } next)
            yield break;
        // Single expects the hull to have exactly one cost and throws otherwise.
        if (Ship.CanBecome(next, User))
            yield return new($"orders {next.ShipDesignName}",
                () => game.Call(done => ShipManager.Instance.UpgradeShip(next.ShipDesignId, done)), 20,
                HullOffer.For(User, Ship.ShipDesign, next).Cost.Single())
            {
                IsOpen = ExpressionHelper.EvaluateExpression(Ship, User, next.RequirementString),
            };
    }

    /// <summary>
    /// At the construction limit there are no offers at all, neither for new rooms nor for better
    /// ones.
    /// </summary>
    private IEnumerable<(RoomDesign Design, Offer Offer)> Rooms() =>
        Ship.TotalRoomsUnderConstruction < ResearchManager.GetMaxConstructionLimit()
            ? NewRooms().Concat(BetterRooms())
            : [];

    private IEnumerable<(RoomDesign Design, Offer Offer)> NewRooms()
    {
        // Plates are built only on the last hull: on the next one they would be in the way.
        var isFinished = Ship.ShipDesign!.ShipLevel == ShipManager.HighestLevelForShipDesigns
            && PlaceFor(DesignTables.RoomDesigns.All.First(static design => design.RoomType == RoomType.Laser)) == null;
        // Groups the designs that can be bought by rank, and only the lowest rank with a place is
        // offered. If a Council fits, its rank of -1 holds back beds and all else until it is
        // built or no longer possible. Single-grid designs are let in only when isFinished holds,
        // that is on the highest hull level with no place left for a laser.
        var places = from design in DesignTables.RoomDesigns.All
                     where design is
                     {
                         UpgradeFromRoomDesignId: 0, RequirementsMet: true,
                         RoomType: not (RoomType.Lift or RoomType.Corridor)
                     }
                         && RoomManager.GetValidRoomDesignPurchaseByRootRoomDesignIdForShipLevel(design.RoomDesignId,
                                 Ship, false) is { } rule
                         && RoomManager.CountOf(Ship, design.RoomDesignId) < rule.TotalQuantity
                     let place = PlaceFor(design)
                     where place != null && (isFinished || !design.IsSingleGrid)
                     group (Design: design, place.Value.Row, place.Value.Column) by Rank(design);
        // MinBy gives null when no design has a place, hence the empty fallback. BuyRoom takes the
        // column before the row, the other way round from the tuple.
        foreach (var (design, row, column) in places.MinBy(static rank => rank.Key)
            ?? Enumerable.Empty<(RoomDesign, int, int)>())
            yield return (design, new($"builds {design.RoomName}",
                () => game.Ask(done => RoomManager.Instance.BuyRoom(design.RoomDesignId, column, row,
                    game.Now.FormatStringInvariantCulture(), 0, game.Hull, (fault, _) => done(fault?.Message), null)),
                20, RoomPrices.New(design)));

        // Rooms that open new menus come first: fleets, rules, recycling. On small ships laboratory and gym come before
        // more beds. Plates go where nothing else fits.
        static int Rank(RoomDesign design) =>
            design.RoomType is RoomType.Council or RoomType.Command or RoomType.Recycling ? -1
                : design.IsSingleGrid ? 2
                : design.RoomType == RoomType.Bedroom && Ship.ShipDesign!.ShipLevel < 3 ? 1
                : 0;
    }

    /// <summary>
    /// A room that is being built or upgraded is passed over, and the successor must have a higher
    /// level than the room has now.
    /// </summary>
    private IEnumerable<(RoomDesign Design, Offer Offer)> BetterRooms() =>
        from room in Ship.Rooms
        where room.RoomStatus == RoomStatus.Normal
        from next in RoomUpgrades.Of(room.RoomDesign!)
        where next.Level > room.Level && next.RequirementsMet
        select (next, new Offer($"begins {next.RoomName}",
            () => game.Call(done => RoomManager.Instance.UpgradeRoom(room.RoomId, next.RoomDesignId, done)), 15,
            RoomPrices.New(next)));

    /// <summary>The place for a room that is closest to others, so that little space is lost.</summary>
    private static (int Row, int Column)? PlaceFor(RoomDesign design)
    {
        var places = from row in Enumerable.Range(0, Ship.rows) from column in Enumerable.Range(0,
            Ship.columns) where !RoomSpace.Judge(Ship, design, row, column, null).IsInvalid select (row, column);
        // The cast to a nullable makes MinBy return null for an empty list, where a plain tuple
        // would throw. Among equal places the first wins, so the lowest row and then the lowest
        // column.
        return places.Select(static place => ((int, int)?)place)
            .MinBy(place => FreeAround(design, place!.Value.Item1, place.Value.Item2));
    }

    /// <summary>
    /// Counts the free cells in the room's area and a border of one cell around it; fewer means a
    /// tighter fit. A design of 2 rows and 3 columns covers 4 * 5 = 20 cells, but in the corner at
    /// row 0, column 0 only 3 * 4 = 12 of them lie on the grid. The mask is indexed by column
    /// first, RoomAt by row first.
    /// </summary>
    private static int FreeAround(RoomDesign design, int row, int column) =>
        (from r in Enumerable.Range(row - 1, design.Rows + 2) from c in Enumerable.Range(column - 1, design.Columns + 2)
         where r >= 0 && c >= 0 && r < Ship.rows && c < Ship.columns && Ship.mask[c, r] != 0
             && RoomSpace.RoomAt(Ship, r, c) == null select 1).Sum();
}
