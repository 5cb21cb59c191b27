/*
 * Lists refused requests that depend on the fleet: its ranks, its star systems and its starbase's
 * rooms and items. Rows set the member's rank or change the owner of a star, and then return the
 * body. Attack and GiveStarTo both work on the first star that the fleet owns, so the order of
 * lookup and transfer matters. Changes to a star go through Systems.SaveAndTell, while changes to
 * the member are made directly on the Ask.
 */
using Quorvane.Game;

namespace Quorvane.Server.Tests;

internal static partial class Guards
{
    private static readonly Guard[] starbase =
    [
        new(ProfileActions.SetTipStatus, "Please log in again.", static ask =>
        {
            ask.Member.AllianceId = OtherFleet(ask).AllianceId;
            return new { tipStatus = 1 };
        }),
        new(SystemActions.Attack, AlliancePermissions.PermissionObstacle,
            static ask => Attack(ask, EngagementType.Boss)),
        new(SystemActions.Attack, AlliancePermissions.PermissionObstacle, static ask =>
        {
            // Even this rank may not start an invasion, whereas the row above tries a boss with
            // the rank the member already has.
            ask.Member.AllianceMembership = AllianceMembership.Commander;
            return Attack(ask, EngagementType.Invasion);
        }),
        new(SystemActions.Attack, "This star system can't be attacked now.",
            static ask => Attack(ask, EngagementType.Raid, isOwn: true)),
        new(SystemActions.Attack, "Each fleet can only control up to {0} star systems!",
            static ask => Attack(ask, EngagementType.Raid)),
        new(SystemActions.Build, "This isn't yours.", static ask =>
        {
            // The body is made while the star is still the fleet's. After the transfer the first
            // owned star would be another one, or there would be none.
            var building = Building(ask);
            GiveStarTo(ask, OtherFleet(ask));
            return building;
        }),
        new(SystemActions.Build, "This can't be upgraded any further.", static ask =>
        {
            var star = Systems.Owned(ask, ask.Player.AllianceId)[0];
            // Raises all the buildings, so it doesn't matter which one the request names. The end
            // date lies a day ahead, which keeps the investments running.
            foreach (var building in star.StarSystemInfrastructures)
                (building.InvestmentLevel, building.InvestmentEndDate) = (99, ask.Now.AddDays(1));
            Systems.SaveAndTell(ask, star);
            return Building(ask);
        }),
        new(PlacingActions.Swap, AlliancePermissions.PermissionObstacle, static ask =>
        {
            ask.Member.AllianceMembership = AllianceMembership.Major;
            // The council room is stowed, so the swap would bring it into the reactor's place, and
            // that is what the rank must not allow.
            Room(ask, RoomType.Council).RoomStatus = RoomStatus.Inventory;
            return new { Room(ask, RoomType.Council).RoomId, newRoomId = Room(ask, RoomType.Reactor).RoomId };
        }),
        new(UseActions.Activate, AlliancePermissions.PermissionObstacle, static ask =>
        {
            ask.Member.AllianceMembership = AllianceMembership.Lieutenant;
            return new { Item(ask, "Painter's Coupon").ItemId, quantity = 1 };
        }),
        new(UseActions.Activate, AlliancePermissions.PermissionObstacle, static ask =>
        {
            // The same rank as in the row above, but here the item is used on a room and not on
            // the starbase as a whole.
            ask.Member.AllianceMembership = AllianceMembership.Lieutenant;
            return new
            {
                Item(ask, "Tactics for Beginners").ItemId, quantity = 1, targetId = Room(ask, RoomType.Reactor).RoomId
            };
        }),
    ];

    /// <summary>Attacks a star that belongs to nobody, or to the fleet itself.</summary>
    private static object Attack(Ask ask, EngagementType type, bool isOwn = false)
    {
        // Taken before the transfer, since GiveStarTo gives away this same first star and the
        // index would then point elsewhere. The fleet must own at least one star, or the index
        // throws.
        var star = Systems.Owned(ask, ask.Player.AllianceId)[0];
        if (!isOwn) GiveStarTo(ask, fleet: null);
        // Offers the smallest cost for this type of attack, so that the price isn't what gets
        // refused.
        return new { star.StarSystemId, engagementType = type, cost = star.SuppliesFor(type).Min };
    }

    /// <summary>One of the fleet's stars changes its owner.</summary>
    private static void GiveStarTo(Ask ask, QVAlliance? fleet)
    {
        // A null fleet leaves the star without an owner. The transfer is followed by SaveAndTell,
        // so that later lookups of the fleet's stars see the change.
        var star = Systems.Owned(ask, ask.Player.AllianceId)[0];
        Systems.GiveTo(star, fleet);
        Systems.SaveAndTell(ask, star);
    }
}
