using Quorvane.Game;

namespace Quorvane.Server.Tests;

internal static partial class Guards
{
    private const string Denied = AlliancePermissions.PermissionObstacle;

    private static readonly Guard[] starbase =
    [
        new(SystemActions.Attack, Denied, static ask => Attack(ask, EngagementType.Boss)),
        new(SystemActions.Attack, Denied, static ask =>
        {
            ask.Member.AllianceMembership = AllianceMembership.Commander;
            return Attack(ask, EngagementType.Invasion);
        }),
        new(SystemActions.Attack, "This star system can't be attacked now.",
            static ask => Attack(ask, EngagementType.Raid, isOwn: true)),
        new(SystemActions.Attack, "Each fleet can only control up to {0} star systems!",
            static ask => Attack(ask, EngagementType.Raid)),
        new(SystemActions.Build, "This isn't yours.", static ask =>
        {
            var star = Systems.Owned(ask, ask.Player.AllianceId)[0];
            Systems.GiveTo(star, OtherFleet(ask));
            Systems.SaveAndTell(ask, star);
            return new { star.StarSystemId, star.StarSystemInfrastructures[0].StarSystemInfrastructureId };
        }),
        new(SystemActions.Build, "This can't be upgraded any further.", static ask =>
        {
            var star = Systems.Owned(ask, ask.Player.AllianceId)[0];
            var building = star.StarSystemInfrastructures[0];
            (building.InvestmentLevel, building.InvestmentEndDate) = (99, ask.Now.AddDays(1));
            Systems.SaveAndTell(ask, star);
            return new { star.StarSystemId, building.StarSystemInfrastructureId };
        }),
        new(PlacingActions.Swap, Denied, static ask =>
        {
            ask.Member.AllianceMembership = AllianceMembership.Major;
            var (held, stowed) = (Room(ask, RoomType.Reactor), Room(ask, RoomType.Council));
            stowed.RoomStatus = RoomStatus.Inventory;
            return new { stowed.RoomId, newRoomId = held.RoomId };
        }),
        new(UseActions.Activate, Denied, static ask =>
        {
            ask.Member.AllianceMembership = AllianceMembership.Lieutenant;
            return new { ask.Give(new QVResourceGroup(CurrencyType.Item, 1, 395))[0].ItemId, quantity = 1 };
        }),
        new(UseActions.Activate, Denied, static ask =>
        {
            ask.Member.AllianceMembership = AllianceMembership.Lieutenant;
            return new
            {
                ask.Give(new QVResourceGroup(CurrencyType.Item, 1, 76))[0].ItemId, quantity = 1,
                targetId = Room(ask, RoomType.Reactor).RoomId
            };
        }),
        new(ProfileActions.SetTipStatus, "Please log in again.", static ask =>
        {
            ask.Member.AllianceId = OtherFleet(ask).AllianceId;
            return new { tipStatus = 1 };
        }),
    ];

    private static object Attack(Ask ask, EngagementType type, bool isOwn = false)
    {
        var star = Systems.Owned(ask, ask.Player.AllianceId)[0];
        if (!isOwn)
        {
            Systems.GiveTo(star, fleet: null);
            Systems.SaveAndTell(ask, star);
        }
        return new { star.StarSystemId, engagementType = type, cost = star.SuppliesFor(EngagementType.Raid).Item1 };
    }
}
