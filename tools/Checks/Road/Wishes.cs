/*
 * Lists what a player could do at this moment, as offers in order of importance, and reports what
 * has been reached and what is coming. Look loads the lists that some wishes read, so it belongs
 * before Offers. Offers then goes through the wishes, which test the shared Ship and User and the
 * game's managers and wrap the matching request in an Offer. That request is sent when the offer
 * is carried out, and the state it changes decides what the next listing contains. Small helpers
 * judge prices, storage space and free rushes for several wishes.
 */
using System.Globalization;
using Quorvane.Game;

namespace Quorvane.Checks;

/// <summary>
/// A player's goals, in this order. Each wish lists what its screen offers now, affordable or not, by the same rules.
/// </summary>
internal sealed partial class Wishes(RoadGame game)
{
    /// <summary>Less in a room isn't worth a tap, nor is less than a hundredth of the store.</summary>
    private const int MinCollected = 60;

    /// <summary>Vorazir that the player saves for a graduate of the academy.</summary>
    private const int VorazirKept = 100;

    /// <summary>A price is small change if the player could pay it this many times.</summary>
    private const int SmallChange = 10;

    /// <summary>
    /// Asks RoadGame at every use instead of keeping a reference, so wishes work on whichever ship
    /// is current there.
    /// </summary>
    private static QVMainShip Ship => RoadGame.Ship;
    private static QVUser User => RoadGame.User;

    /// <summary>
    /// The order of the array is the priority. SelectMany is lazy: a wish is called only when the
    /// enumeration reaches it, so a caller that stops at the first suitable offer leaves the later
    /// ones untested. Carrying out an offer can change the collections behind the list, so take
    /// one, then call this again for the next.
    /// </summary>
    public IEnumerable<Offer> Offers() => ((Func<IEnumerable<Offer>>[])
    [
        Quiz, Rewards, Letters, Surprises, Finish, Collect, Crew, Partings, Items, Cards, FirstSteps, Mines, Bank,
        Starbase, Trophies, Map, Growth, Research, Ammunition, Sandbags, Repair, Account, Duties, Challenges, WarGames,
        StarBattles, Fleet, Fight, Points, OfferOfTheDay, Cargo, Market, Stall, Drifting, Lessons, Training, Adverts,
    ]).SelectMany(static wish => wish());

    /// <summary>Everything that a player can have or reach for the first time.</summary>
    public IEnumerable<string> Milestones =>
        Ship.Rooms.Where(static room => room.RoomStatus == RoomStatus.Normal).Select(static room => room.RoomName)
            .Concat(Ship.Characters.Select(static member => member.CharacterDesign!.CharacterDesignName))
            .Concat(ResearchManager.GetAllResearches()
                .Where(static research => research.ResearchState == ResearchState.Completed)
                .Select(static research => research.ResearchDesign!.ResearchName))
            .Concat(DesignTables.StarSystems.All.Where(static star =>
                    GalaxyManager.GetStarSystemExploredPercentage(star.StarSystemId) >= 100)
                .Select(static star => star.StarSystemTitle))
            .Concat((User.UserSeason?.UnlockedRewardDesignIdsList ?? []).Select(RewardManager.GetRewardDesignById)
                .OfType<RewardDesign>()
                .Select(static card => $"card {card.BattlePassTierIndex} of season {card.SeasonDesignId}"))
            .Concat(beaten.Select(static captain => $"beats {captain}"))
            .Concat([Ship.ShipDesign!.ShipDesignName, LeagueManager.GetLeagueForTrophyCount(User.Trophy)?.LeagueName
                ?? "", $"crew of level {Ship.Characters.Max(static member => member.Level)}"]);

    /// <summary>Things that will be there on one of the next visits, and those that the player saves for.</summary>
    public IEnumerable<string> Ahead =>
        Ship.Rooms.Where(static room => room.RoomStatus is RoomStatus.Building or RoomStatus.Upgrading)
            .Select(static room => (room.UpgradeToRoomDesign ?? room.RoomDesign)!.RoomName)
        .Append(Ship.UpgradeShipDesign?.ShipDesignName)
        .Append(ResearchManager.GetCurrentResearch(false)?.ResearchDesign?.ResearchName)
        .Append(GalaxyManager.GetStarSystemExploredPercentage(Here) < 100 ? NameOf(Here) : null).OfType<string>();

    /// <summary>Loads the lists that the menus ask for when they are opened.</summary>
    public void Look()
    {
        LookAtFleets();
        // Market and Stall have nothing current to read before this.
        LookAtMarket();
        // Attacks takes an empty list of wars to mean that a raid may begin, so the list has to be
        // loaded before offers are made.
        LookAtWars();
        // Other types of challenge get no request for ladders here.
        foreach (var open in ChallengeManager.AvailableActiveChallenges.Where(static open =>
            open.ChallengeType == ChallengeType.WarGame))
            game.Call((Action<QVServerMessage?> done) =>
                ChallengeManager.Instance.DownloadUserChallengeLadders(open.ChallengeDesignId, done));
    }

    /// <summary>
    /// Goes through achievements, tasks, the box of the day and finished training, in that order.
    /// None of these offers has a price.
    /// </summary>
    private IEnumerable<Offer> Rewards()
    {
        foreach (var record in AchievementManager.GetAvailableAchievements()
            .Where(static record => record.IsCollectable))
            yield return new($"is rewarded for {record.AchievementDesign!.AchievementTitle}", () => game.Call(done =>
                AchievementManager.Instance.CollectAchievements(record.AchievementDesign.AchievementKey, done)))
            {
                Purse = Purse.Gifts
            };
        // A reward that doesn't fit stays with its task and is offered again once there is space.
        foreach (var task in TaskManager.GetAllObjectiveTasks()
            .Where(static task => task.IsCollectable && HasSpaceFor(task.TaskDesign!.RewardItems)))
            yield return new($"is rewarded for {task.TaskDesign!.Name}",
                () => game.Call((QVSDownloadCompletionHandler done) =>
                    TaskManager.Instance.CollectTask(task.TaskDesignId, done)))
            { Purse = Purse.Tasks };
        // The status marks the box as opened, which ends the offer until the status is reset.
        if (!User.UserHasDailyRewardStatus(DailyRewardStatus.Box))
            yield return new("opens the box of the day",
                () => game.Ask(done => UserManager.Instance.CollectDailyReward(DailyRewardStatus.Box,
                    SettingsManager.Instance.liveOps.DailyRewardArgument,
                    reply => done(reply.hasError ? reply.Message : null))))
            { Purse = Purse.Gifts };
        // Both tests are needed: a design other than 0 means that there is a training, and no time
        // left means that it can be concluded.
        foreach (var member in Ship.Characters.Where(static member =>
            member is { TrainingDesignId: not 0, TrainingTimeRemaining: <= 0 }))
            yield return new($"sees what {member.CharacterName} has learnt",
                () => game.Ask(done => TrainingManager.Instance.FinishTraining(member.CharacterId,
                    new(UserManager.Instance.Object, (_, _, _, fault) => done(fault?.Message)))));
    }

    /// <summary>Takes goods from letters once there is room for them.</summary>
    private IEnumerable<Offer> Letters() =>
        from letter in MessageManager.Instance.inboxMessageDict.Values.ToList()
        where letter is { MessageType: MessageType.System, ActivityType: ActivityType.Reward }
            && (letter.SaleId != 0 || HasSpaceFor([.. letter.ActivityArgumentResourceGroup]))
            && (HasBed || !Array.Exists(letter.ActivityArgumentResourceGroup,
                static good => good.resourceType == CurrencyType.Character))
        select new Offer($"takes from a letter {string.Join(", ", letter.ActivityArgumentResourceGroup.Select(static good => $"{good.quantity} {good.GetRewardName()}"))}",
            () => game.Ask(done => MessageManager.Instance.ProcessClaim(letter, () => done("The letter was refused."),
                () => done(null))))
        { Purse = PurseOf(letter) };

    /// <summary>The source of a letter's Vorazir. Adverts are paid by letter, too.</summary>
    private static Purse PurseOf(QVMessage letter) =>
        letter.SaleId != 0 ? Purse.Sales : letter.ActivityArgument == "vorazir:3" ? Purse.Adverts : Purse.Events;

    /// <summary>Whether a price can be paid without the money that is kept for crew.</summary>
    private static bool IsSpare(QVResourceGroup price) =>
        price.resourceType != CurrencyType.Vorazir || User.Credits - price.quantity >= VorazirKept;

    /// <summary>
    /// Multiplies the quantity in a new group, so the price that goes into the offer keeps its own.
    /// A price of 7 counts as small change if the player lacks nothing towards 70.
    /// </summary>
    private static bool IsSmallChange(QVResourceGroup price) =>
        PaymentHelper.CurrencyLackAmount(new QVResourceGroup(price) { quantity = price.quantity * SmallChange }) == 0;

    private static bool HasSpaceFor(List<QVResourceGroup> rewards)
    {
        // Partial losses are ruled out, so a reward that would fit only in part counts as having
        // no space. The verdict is the warning text: empty means that there is room.
        RewardHelper.ProcessResourceGroup(rewards, acceptPartialLosses: false, out var warning, out _);
        return warning.Length == 0;
    }

    /// <summary>The last minutes of all work are free.</summary>
    private IEnumerable<Offer> Finish()
    {
        // The status is tested before the time, so that rooms without work in progress are never
        // rushed.
        foreach (var room in Ship.Rooms.Where(static room =>
            room.RoomStatus is RoomStatus.Building or RoomStatus.Upgrading
            && IsFree(room.ConstructionTimeRemaining, Haste.Construction)))
            yield return new($"finishes {room.RoomName}",
                () => game.Call((QVSTypedActionCompletionHandler<QVServerMessage> done) =>
                    RoomManager.Instance.RushRoomConstruction(room.RoomId, done)));
        // A design of 0 means that no upgrade is under way. The test comes first because the name
        // of the next hull is read below.
        if (Ship.UpgradeShipDesignId != 0 && IsFree(Ship.UpgradeSecondsToRush(User, game.Now), Haste.ShipUpgrade))
            yield return new($"finishes {Ship.UpgradeShipDesign!.ShipDesignName}",
                () => game.Call(done => ShipManager.Instance.RushShipUpgrade(Ship.ShipId, done)), 20);
        // The pattern tests the time and names it at once. A research with no time left is passed
        // over, as there is nothing to shorten.
        if (ResearchManager.GetCurrentResearch(false) is { ResearchTimeRemaining: > 0 and var left } research
            && IsFree(left, Haste.Research))
            yield return new($"finishes {research.ResearchDesign!.ResearchName}",
                () => game.Call((QVSTypedActionCompletionHandler<QVServerMessage> done) =>
                    ResearchManager.Instance.RushResearch(research, done)));
    }

    /// <summary>
    /// Anything priced below one Vorazir counts as free. How many seconds that covers depends on
    /// the kind of work, since the price is worked out for each Haste.
    /// </summary>
    private static bool IsFree(double seconds, Haste haste) => SharedManager.RushPrice(seconds, haste) < 1;

    /// <summary>
    /// Resources come first, then crates. The amount is fixed when the offer is listed, so the
    /// offer's text, the local store and the request agree.
    /// </summary>
    private IEnumerable<Offer> Collect()
    {
        foreach (var room in Ship.Rooms)
        {
            var type = room.RoomDesign?.ManufactureType;
            var (store, held) =
                type == ItemType.Gas ? (Ship.GasCapacity, Ship.TotalGas) : (Ship.MineralCapacity, Ship.TotalMinerals);
            // Takes no more than fits. With a store of 10000 that holds 9950, a room that made 300
            // could give 50; the threshold is the larger of 60 and 10000 / 100, so 100, and there
            // is no offer. If the store held 9000, all 300 would be collected. In a store of 5000
            // the hundredth is just 50, and the minimum of 60 applies.
            var amount = Math.Min(store - held, Made(room));
            if (amount >= Math.Max(MinCollected, store / 100))
                yield return new($"collects {amount} {type}", () =>
                {
                    // Updates the ship in memory. The request below reports the same amount, and
                    // the two must stay equal.
                    Store(type, amount);
                    game.Send(() => RoomManager.Instance.CollectResources(room.RoomId, amount, game.Now));
                }, 2);
        }
        foreach (var room in Ship.QVMainRooms.Where(static room =>
            room is { RoomStatus: RoomStatus.Normal, SalvageItems.Count: > 0 }))
            yield return new($"empties the crate in the {room.RoomName}", () =>
            {
                // Empties the room's own record of the crate before the request, whatever the
                // answer will be.
                room.SalvageString = "";
                game.Call(done => RoomManager.Instance.CollectSalvage(room.RoomId, done));
            }, 2);
    }

    /// <summary>
    /// What the room has made up to now, with the end and the factor of the mining boost taken into
    /// account.
    /// </summary>
    private int Made(QVRoom room) => Production.Produced(room, XmlValues.WholeSecond(game.Now), User.BoostEndDate,
        SettingsManager.Instance.settings.BoostMultiplier);

    /// <summary>In the game, the room itself adds what it has made.</summary>
    private static void Store(ItemType? type, int amount)
    {
        // Caps the sum at the capacity, so a store that has filled up since the listing can't
        // overflow. A type other than gas or mineral, or null, changes nothing.
        if (type == ItemType.Gas) Ship.TotalGas = Math.Min(Ship.GasCapacity, Ship.TotalGas + amount);
        else if (type == ItemType.Mineral)
            Ship.TotalMinerals = Math.Min(Ship.MineralCapacity, Ship.TotalMinerals + amount);
    }

    /// <summary>
    /// Not an iterator: the laboratory and the current research are checked as soon as the method
    /// is called, the designs when the result is enumerated. The starbase uses it as well, through
    /// Jobs.
    /// </summary>
    private IEnumerable<Offer> Research()
    {
        // A laboratory that is being built or upgraded doesn't count, so research pauses during
        // its upgrade.
        var lab = Ship.GetRoomsByType(RoomType.Research).Find(static room => room.RoomStatus == RoomStatus.Normal);
        // One research at a time: while one is current, finished or not, no other is offered.
        if (lab == null || ResearchManager.GetCurrentResearch(false) != null) return [];
        // The cheapest comes first. Quantities are compared without regard to currency, and a
        // design without a cost sorts before the others, because null is the lowest key.
        return ResearchManager.GetResearchDesigns()
            .Where(design => ResearchManager.AvailableForResearch(design, lab.Level))
            .OrderBy(static design => design.Cost?.quantity)
            .Select(design => new Offer($"researches {design.ResearchName}",
                () => game.Ask(done => ResearchManager.Instance.StartResearch(design.ResearchDesignId, game.Now,
                    (fault, _) => done(fault?.Message))),
                20, design.Cost));
    }

    /// <summary>
    /// Offers each idle missile room one order, as large as the room and the storage allow.
    /// </summary>
    private IEnumerable<Offer> Ammunition()
    {
        foreach (var room in Ship.QVMainRooms.Where(static room => room is
        {
            // An empty ManufactureString means that nothing is queued in the room; a busy room is
            // left alone.
            RoomStatus: RoomStatus.Normal,
            RoomDesign.ManufactureType: ItemType.Missile, ManufactureString: ""
        }))
        {
            // Picks the item with the lowest root design. A missing or empty list gives null, and
            // the room is skipped.
            if (room.ValidManufactureItems?.MinBy(static item => item.ItemDesign!.RootItemDesignId)
                    is not { ItemDesign: { } design } stack)
                continue;
            // Orders already queued count as used space; otherwise several rooms could together
            // build more than the ship can hold.
            var free = Ship.GetMaxStorageSpaceForAmmo(design) - Ship.GetTotalStorageSpaceUsedForAmmo(design)
                - Ship.GetTotalItemsQueuedStorageUsedByItemDesign(design);
            // With a maximum of 100, 70 stored and 10 queued, 20 is free. At a space of 3 per item
            // that makes 6, the fraction being dropped, and a room with a capacity of 10 then
            // builds 6.
            var count = Math.Min(room.RoomDesign!.ManufactureCapacity, free / design.ItemSpace);
            if (count < 1) continue;
            // Design 42 and a count of 6 give "42x6".
            var queue = string.Create(CultureInfo.InvariantCulture, $"{design.ItemDesignId}x{count}");
            var price = design.PriceToBuild(count);
            // The price is deducted only after the order was accepted, as a deposit of a negative
            // amount for each of its parts. A refused order costs nothing.
            yield return new($"builds {count} {design.ItemDesignName}", () =>
            {
                // One call stands for several presses in the menu, which takes the price itself. So it is taken here.
                if (game.Ask(done => RoomManager.Instance.BuyMissile(room.RoomId, queue, "",
                        game.Now.FormatStringInvariantCulture(), (fault, _) => done(fault?.Message))))
                    price.ForEach(static part => PaymentHelper.MakeADeposit(part.resourceType, -part.quantity));
            }, 10, price.FirstOrDefault());
        }
    }

    /// <summary>Repairs sandbags, and other items that battles have torn.</summary>
    private IEnumerable<Offer> Sandbags() =>
        from item in Ship.QVMainItems
        where item is { Quantity: > 0, ItemDesign: { IsDestroyed: true, ManufactureCost: not null } }
        select new Offer($"has {item.Quantity} {item.ItemDesign!.ItemDesignName} repaired",
            () => game.Call(done => ItemManager.Instance.RepairItem(0, item.ItemId, item.Quantity, done)), 5,
            new QVResourceGroup(item.ItemDesign.ManufactureCost!)
            {
                quantity = item.ItemDesign.ManufactureCost!.quantity * item.Quantity
            });

    /// <summary>Repairs the hull. Once a day that is free; then a little Vorazir is better than a long wait.</summary>
    private IEnumerable<Offer> Repair()
    {
        // MaxHp counts in hundredths of the unit of ShipCurrentHP, hence the division here and in
        // the price below.
        if (Ship.ShipCurrentHP >= Ship.MaxHp / 100 * HullForBattle) yield break;
        // Tries the free repair first, then the one for an advert, and pays only when both are
        // used up for the day. The price is the missing hull, rounded up: with a MaxHp of 1000 and
        // 6.5 left, 10 - 6.5 = 3.5 becomes 4 Vorazir. Two limits apply to it. At 4 the reserve is
        // the stricter one, with 104 credits needed against 40; from 12 upwards it is the tenfold
        // price, with 120 against 112.
        if (!User.UserHasDailyRewardStatus(DailyRewardStatus.FreeShipHullRepair))
            yield return new("has the hull repaired", () =>
                game.Call((QVSDownloadCompletionHandler done) => ShipManager.Instance.RushShipRepair(true, done)));
        else if (!User.UserHasDailyRewardStatus(DailyRewardStatus.ShipHullRepairViaAd))
            yield return Advert("an advert for the dockers", RewardVideoIntention.RepairShipHp);
        else if (((int)Math.Ceiling(Ship.MaxHp / 100 - Ship.ShipCurrentHP)).ToVorazirObject() is var price
            && IsSpare(price) && IsSmallChange(price))
            yield return new("has the hull repaired", () => game.Call((QVSDownloadCompletionHandler done) =>
                ShipManager.Instance.RushShipRepair(false, done)), 5, price);
    }
}
