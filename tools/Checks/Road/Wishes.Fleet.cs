/*
 * Offers what a player can do in a fleet, or a fleet to join while there is none. Fleet works on
 * two lists, fleets and printers, which LookAtFleets fills from the server. Until that has run
 * both are empty, so there is nobody to join or raid and no printer to empty. Gifts, crew and
 * minerals are read from the managers and the ship instead.
 */
using Quorvane.Game;
using Quorvane.Screens;

namespace Quorvane.Checks;

/// <summary>Belongs to a fleet: gives, takes, and raids others.</summary>
internal sealed partial class Wishes
{
    /// <summary>
    /// ShareToGive is a divisor: of 10000 minerals, 500 are given. FullPrint is what HasPrinted
    /// compares the progress of a printer with.
    /// </summary>
    private const int ShareToGive = 20, FullPrint = 100, MinCrewToLend = 6;

    private List<QVAlliance> fleets = [];
    private List<QVRoom> printers = [];

    private IEnumerable<Offer> Fleet()
    {
        // Everything below this block needs a fleet, so a player without one gets at most the
        // offer to join.
        if (User.AllianceId == 0)
        {
            // Picks the fleet whose trophies per member are closest to the player's own: 3000
            // trophies among 10 members make 300, which is 50 away from a player with 250. Max
            // keeps a fleet without members from causing a division by zero.
            if (Ship.HasRoomOfType(RoomType.Council)
                && fleets.Where(static fleet => fleet.MinTrophyRequired <= User.Trophy).MinBy(static fleet =>
                    Math.Abs(fleet.Trophy / Math.Max(1, fleet.NumberOfMembers) - User.Trophy)) is { } like)
                yield return new($"joins {like.AllianceName}",
                    () => game.Ask(done => AllianceManager.Instance.JoinAlliance(
                        (joined, message) => done(joined == null ? message : null), like.AllianceId)),
                    60);
            yield break;
        }
        // Room for a single piece of the gift is enough. ToList takes a snapshot, as the messages
        // may change when a gift is taken between two offers.
        foreach (var gift in MessageManager.Instance.allianceMessageDict.Values.Where(static gift =>
            gift.ActivityType == ActivityType.Gift && gift.UserId != User.Id
                && gift.GetCurrentFleetGiftQuantity() > 0 && !gift.HasThisUserCollectedGift(User.Id)
                && HasSpaceFor([new(gift.ActivityArgumentResourceGroup[0]) { quantity = 1 }])).ToList())
            yield return new($"takes a gift of {gift.UserName}",
                () => game.Ask(done => MessageManager.Instance.CollectGiftRewardFromFleet(gift.MessageId,
                    (failure, _) => done(failure?.Message))));
        foreach (var printer in printers.Where(HasPrinted))
            yield return new("empties a printer", () => game.Call((Action<QVServerMessage?> done) =>
                AllianceManager.Instance.InteractWithStarbaseRoom(printer.RoomId, done)))
            { Purse = Purse.Fleet };
        // The weakest fleet by trophies among those that the menu itself would let the player
        // raid. The raid has no price, and its opponent isn't added to Opponents.
        if (IsReady
            && fleets.Where(AllianceMenuSearchResultsSelection.MayRaid).MinBy(static fleet => fleet.Trophy) is { } prey)
            yield return Battle($"raids {prey.AllianceName}", () =>
                Find(done => BattleManager.Instance.CreateRaidBattle(done, prey.AllianceId, (int)Ship.ConvertedHp)));
        // The crew member who is missed least serves others for a day.
        if (Ship.QVMainCharacters.Count >= MinCrewToLend
            && !Ship.QVMainCharacters.Any(static member => member.IsOwnCrewDonatedToFleet)
            && Ship.QVMainCharacters.Where(static member => member is
            {
                // If nobody fits, MinBy gives null and nobody is lent. The check above keeps a
                // second member from being lent while one is away.
                IsOwnedByPlayer: true, IsCaptain: false,
                IsAvailable: true, TrainingDesignId: 0,
                IsBorrowedCrew: false
            }).MinBy(static member => member.Level) is { } spare)
            yield return new($"lends {spare.CharacterName}", () => game.Call((Action<QVServerMessage?> done) =>
                AllianceManager.Instance.DonateCharacter(spare.CharacterId, done)), 10);
        // No price is above what the hull itself can hold, so a full store can spare some.
        if (AllianceManager.Instance.PlayerQvAlliance is { AllianceShipUserId: not 0 }
            && Ship.MineralQvItem is QVMainItem minerals && minerals.Quantity > Ship.ShipDesign!.MineralCapacity * 0.95)
            yield return new($"donates {minerals.Quantity / ShareToGive} minerals",
                () => game.Call((Action<QVServerMessage?> done) => AllianceManager.Instance.DonateItemsToAlliance(
                    minerals.ItemId, minerals.Quantity / ShareToGive, done)),
                10);
    }

    /// <summary>The lists that these menus ask for when they are opened.</summary>
    private void LookAtFleets()
    {
        // Ask waits until done has been called, so the list is in place before the next step.
        game.Ask(done => AllianceManager.Instance.SearchAlliances(found =>
        {
            fleets = found;
            // This callback brings no message of a failure, so the search itself reports none.
            done(null);
        }, "", 0, 25));
        // The list of fleets is all that joining needs. Messages and starbase exist for members.
        if (AllianceManager.Instance.PlayerQvAlliance is not { } own) return;
        game.Call((QVSDownloadCompletionHandler done) => MessageManager.Instance.ListAllianceMessagesFromServer(done));
        // Zero stands for a fleet without a starbase, which has no printers to look at.
        if (own.AllianceShipUserId == 0) return;
        game.Ask(done => ShipManager.Instance.InspectShipByUserId(own.AllianceShipUserId, true,
            new(UserManager.Instance.Object, (starbase, message, success, _) =>
            {
                // If the starbase can't be loaded the list becomes empty, so no printers from an
                // earlier look are offered.
                printers = starbase?.ship?.Rooms.Where(static room =>
                    room is { RoomType: RoomType.Printer, RoomStatus: RoomStatus.Normal }).ToList() ?? [];
                done(success ? null : message);
            })));
    }

    /// <summary>
    /// Progress is the time since this user's last record for the room, times the rate of the
    /// printer. At a rate of 0.5, 200 s give exactly 100, which isn't enough yet, and 201 s give
    /// 100.5, which is. Without a record there is nothing to take.
    /// </summary>
    private bool HasPrinted(QVRoom printer) =>
        printer.CapacityUsed > 0 && UserManager.GetUserFleetCollectionByRoomId(printer.RoomId) is { } own
            && (game.Now - own.StartDate).TotalSeconds * printer.RoomDesign!.ManufactureRate > FullPrint;
}
