using Quorvane.Game;

namespace Quorvane.Server.Tests;

internal static partial class Guards
{
    private static readonly Guard[] fleets =
    [
        new(FleetActions.Join, "You are already a member of a fleet.",
            static ask => new { OtherFleet(ask).AllianceId }),
        new(FleetActions.Join, "You need more trophies to join this fleet (at least {0}).", static ask =>
        {
            LeaveFleet(ask);
            var fleet = OtherFleet(ask);
            fleet.MinTrophyRequired = 10_000;
            Fleets.Keep(ask, fleet);
            return new { fleet.AllianceId };
        }),
        new(FleetActions.Join, "Your ship needs a Fleet Office.", static ask =>
        {
            LeaveFleet(ask);
            Room(ask, RoomType.Council).RoomStatus = RoomStatus.Inventory;
            return new { OtherFleet(ask).AllianceId };
        }),
        new(FleetActions.Edit, AlliancePermissions.PermissionObstacle, static ask =>
        {
            ask.Player.AllianceMembership = AllianceMembership.Commander;
            return new { };
        }),
        new(FleetActions.Edit, "This description can't be used.",
            static ask => new { allianceDescription = new string('x', 301), ask.Fleet.AllianceSpriteId }),
        new(FleetActions.Edit, "This badge can't be chosen.", static _ => new { allianceSpriteId = 1 }),
        // A guest, the captain, somebody who hasn't hatched, and somebody in the gym.
        new(LoanActions.Give, "This crew member can't be lent now.", static ask => new { Guest(ask).CharacterId }),
        new(LoanActions.Give, "This crew member can't be lent now.", static ask =>
            new { ask.Ship.QVMainCharacters.First(static member => member.IsCaptain).CharacterId }),
        new(LoanActions.Give, "This crew member can't be lent now.", static ask =>
        {
            Crew(ask)[0].AvailableDate = ask.Now.AddHours(1);
            return new { Crew(ask)[0].CharacterId };
        }),
        new(LoanActions.Give, "This crew member can't be lent now.", static ask =>
        {
            Train(ask);
            return new { Crew(ask)[0].CharacterId };
        }),
        new(LoanActions.Borrow,
            "You can't borrow anymore Crew from your Fleet as you have reached maximum capacity for this room!",
            static ask =>
            {
                foreach (var guest in Crew(ask))
                    (guest.OwnerShipId, guest.DeploymentDate) = (Stranger(ask).Ship.ShipId, ask.Now);
                var offer = Loans.Of(ask, ask.Player.AllianceId).Find(loan => loan.LenderId != ask.PlayerId)!;
                return new { characterId = offer.LoanId };
            }),
        // The admiral, a stranger, and the starbase's own account.
        new(Officers.SetMembership, "This player isn't a member of your fleet.",
            static ask => Promote(ask.PlayerId)),
        new(Officers.SetMembership, "This player isn't a member of your fleet.",
            static ask => Promote(Stranger(ask).PlayerId)),
        new(Officers.SetMembership, "This player isn't a member of your fleet.",
            static ask => Promote(Starbases.IdOf(ask, ask.Player.AllianceId))),
        new(Raids.Create, "You aren't a member of a fleet.", static ask =>
        {
            LeaveFleet(ask);
            return new { OtherFleet(ask).AllianceId };
        }),
        new(Raids.Create, "You have reached today's limit.", static ask =>
        {
            ask.Player.ServerDailyRewardStatus |= (int)DailyRewardStatus.StarbaseRaid;
            return new { OtherFleet(ask).AllianceId };
        }),
        new(Raids.Create, "This opponent is gone.", static ask =>
        {
            var fleet = OtherFleet(ask);
            fleet.ImmunityDate = ask.Now.AddHours(1);
            Fleets.Keep(ask, fleet);
            return new { fleet.AllianceId };
        }),
        new(Raids.Create, "This opponent is gone.", static ask =>
        {
            var target = ask.Of(Starbases.IdOf(ask, OtherFleet(ask).AllianceId));
            target.Ship.ImmunityDate = ask.Now.AddHours(1);
            target.Save(target.Ship);
            return new { OtherFleet(ask).AllianceId };
        }),
        new(StarbaseActions.DonateItems, "This can't be donated.",
            static ask => new { Item(ask, "Supply Crate").ItemId, quantity = 1 }),
        new(StarbaseActions.DonateVorazir, "The quantity is out of range.", static _ => new { quantity = -1 }),
        new(StarbaseActions.Create, AlliancePermissions.PermissionObstacle, static ask =>
        {
            ask.Player.AllianceMembership = AllianceMembership.ViceAdmiral;
            return new { shipName = "Second Home" };
        }),
        new(StarbaseActions.Create, "Your fleet already has a starbase.", static _ => new { shipName = "Second Home" }),
        new(StarbaseActions.Collect, "There is nothing to collect.", static ask =>
        {
            var printer = RichWorld.Printer(ask);
            printer.CapacityUsed = 0;
            ask.Of(Starbases.IdOf(ask, ask.Player.AllianceId)).Save(printer);
            return new { printer.RoomId };
        }),
        new(LoginActions.DeviceLogin, AlliancePermissions.PermissionObstacle, static ask =>
        {
            ask.Player.AllianceMembership = AllianceMembership.Ensign;
            return new { deviceKey = "device-of-one", deviceType = DeviceType.DeviceTypeGeneric, signal = true };
        }),
    ];

    /// <summary>A fleet of the world's captains. It has a starbase.</summary>
    private static QVAlliance OtherFleet(Ask ask) =>
        ask.World.Every<QVAlliance>().First(fleet => CaptainFleets.Has(ask, fleet));

    private static void LeaveFleet(Ask ask) =>
        Fleets.SetFleet(ask, ask.Player, fleet: null, AllianceMembership.None);

    private static object Promote(int userId) => new { userId, allianceMembership = AllianceMembership.Lieutenant };

    /// <summary>Sends a crew member to the gym.</summary>
    private static void Train(Ask ask) =>
        (Crew(ask)[0].TrainingDesignId, Crew(ask)[0].TrainingEndDate) = (1, ask.Now.AddSeconds(30));
}
