using Quorvane.Game;

namespace Quorvane.Server.Tests;

internal static partial class Guards
{
    private const string CantBeLent = "This crew member can't be lent now.", NoMember =
        "This player isn't a member of your fleet.";

    private static readonly Guard[] fleets =
    [
        new(FleetActions.Join, "You are already a member of a fleet.",
            static ask => new { OtherFleet(ask).AllianceId }),
        new(FleetActions.Join, "You need {0} trophies to join this fleet.", static ask =>
        {
            var fleet = OtherFleet(ask);
            fleet.MinTrophyRequired = 10_000;
            Fleets.Keep(ask, fleet);
            Fleets.Enlist(ask, ask.Player, fleet: null, AllianceMembership.None);
            return new { fleet.AllianceId };
        }),
        new(FleetActions.Join, "Your ship needs a Fleet Office.", static ask =>
        {
            Fleets.Enlist(ask, ask.Player, fleet: null, AllianceMembership.None);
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
        new(LoanActions.Give, CantBeLent, static ask => new { Guest(ask).CharacterId }),
        new(LoanActions.Give, CantBeLent, static ask => new { Captain(ask).CharacterId }),
        new(LoanActions.Give, CantBeLent, static ask =>
        {
            Crew(ask)[0].AvailableDate = ask.Now.AddHours(1);
            return new { Crew(ask)[0].CharacterId };
        }),
        new(LoanActions.Give, CantBeLent, static ask =>
        {
            Train(ask);
            return new { Crew(ask)[0].CharacterId };
        }),
        new(LoanActions.Borrow, "You can't borrow anymore Crew from your Fleet as you have reached maximum capacity for this room!", static ask =>
        {
            foreach (var guest in Crew(ask)) (guest.OwnerShipId, guest.DeploymentDate) = (Stranger(ask).Ship.ShipId, ask.Now);
            return new { characterId = Loans.Of(ask, ask.Fleet.AllianceId).Find(loan => loan.LenderId != ask.PlayerId)!.LoanId };
        }),
        new(Officers.SetMembership, NoMember, static ask =>
            new { userId = Stranger(ask).PlayerId, allianceMembership = AllianceMembership.Ensign }),
        new(Officers.SetMembership, NoMember, static ask =>
            new
            {
                userId = Starbases.IdOf(ask, ask.Fleet.AllianceId), allianceMembership = AllianceMembership.Ensign
            }),
        new(Raids.Create, "You aren't a member of a fleet.", static ask =>
        {
            var target = Target(ask);
            Fleets.Enlist(ask, ask.Player, fleet: null, AllianceMembership.None);
            return new { target.AllianceId };
        }),
        new(Raids.Create, "You have reached today's limit.", static ask =>
        {
            ask.Player.ServerDailyRewardStatus |= (int)DailyRewardStatus.StarbaseRaid;
            return new { Target(ask).AllianceId };
        }),
        new(Raids.Create, Gone, static ask =>
        {
            var target = Target(ask);
            target.ImmunityDate = ask.Now.AddHours(1);
            Fleets.Keep(ask, target);
            return new { target.AllianceId };
        }),
        new(Raids.Create, Gone, static ask =>
        {
            var starbase = ask.Of(Starbases.IdOf(ask, Target(ask).AllianceId));
            starbase.Ship.ImmunityDate = ask.Now.AddHours(1);
            starbase.Save(starbase.Ship);
            return new { Target(ask).AllianceId };
        }),
        new(StarbaseActions.DonateItems, "This can't be donated.",
            static ask => new { ask.Item(70).ItemId, quantity = 1 }),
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
            ask.Of(Starbases.IdOf(ask, ask.Fleet.AllianceId)).Save(printer);
            return new { printer.RoomId };
        }),
        new(LoginActions.DeviceLogin, AlliancePermissions.PermissionObstacle, static ask =>
        {
            ask.Player.AllianceMembership = AllianceMembership.Ensign;
            return new { deviceKey = "device-of-one", deviceType = DeviceType.DeviceTypeGeneric, signal = true };
        }),
    ];

    /// <summary>A fleet of the world's captains.</summary>
    private static QVAlliance OtherFleet(Ask ask) =>
        ask.World.Every<QVAlliance>().First(fleet => CaptainFleets.Has(ask, fleet));

    /// <summary>A fleet whose starbase can be raided.</summary>
    private static QVAlliance Target(Ask ask) => ask.World.Every<QVAlliance>()
        .First(fleet => CaptainFleets.Has(ask, fleet) && Starbases.IdOf(ask, fleet.AllianceId) != 0);

    private static void Train(Ask ask) =>
        (Crew(ask)[0].TrainingDesignId, Crew(ask)[0].TrainingEndDate) = (1, ask.Now.AddSeconds(30));
}
