/*
 * Turns members' gifts into supplies or fleet credits, founds the starbase, and hands out what its
 * printers make. Both donations end in Contribute, which keeps the member's totals on the scale of
 * supplies. Printing joins two records: the room, whose ink the members share, and the player's
 * own UserFleetCollection, which holds the start of that player's wait. Collections shows these
 * records and Collect spends them; both get them from CollectionOf, so that one rule decides when
 * a wait begins.
 */
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Gifts of members to their fleet's starbase, and its own to them.</summary>
internal static class StarbaseActions
{
    /// <summary>
    /// A gift of Vorazir is put on the scale of supplies: 3 count as 150. FullPrint is the
    /// progress, seconds times ManufactureRate, that a wait must exceed.
    /// </summary>
    private const int ContributionPerVorazir = 50, FullPrint = 100;

    /// <summary>Items become supplies, as far as they are worth any.</summary>
    [Action("/AllianceService/DonateItems")]
    public static Reply DonateItems(Ask ask)
    {
        var (item, count) = (Items.Named(ask), ask.Int("quantity"));
        var starbase =
            Starbases.Of(ask, Fleets.Joined(ask).AllianceId) ?? throw new Refusal("Your fleet has no starbase.");
        if (!item.ItemDesign!.HasFlag(ItemDesignFlagType.AllowDonation)) throw new Refusal("This can't be donated.");
        // The worth is settled before Spend takes the items, so a refused gift costs nothing. A
        // negative quantity is valued as zero.
        var supplies = item.ItemDesign.SuppliesFor(Math.Max(0, count));
        if (supplies < 1) throw new Refusal("This is too little to be worth anything.");
        Items.Spend(ask, item, count);
        Starbases.Supply(ask, starbase, supplies);
        Contribute(ask, supplies);
        ask.Count(ObjectiveType.DonateSupplyCount, supplies);
        return new Reply { { AllianceManager.Starbase, [starbase] }, ask.Player };
    }

    /// <summary>
    /// Vorazir goes to the fleet's Credits and not to the starbase's, so this works without a
    /// starbase.
    /// </summary>
    [Action("/AllianceService/DonateVorazir")]
    public static Reply DonateVorazir(Ask ask)
    {
        ask.CheckByTime();
        var (fleet, count) = (Fleets.Joined(ask), ask.Int("quantity"));
        // A negative count would lower the fleet's credits and the member's totals further down.
        if (count < 1) throw new Refusal("The quantity is out of range.");
        // Whatever was due happens before the gift, and counts first for the gift's achievement. A player without a
        // ship may give, too.
        ask.DoWhatIsDueIfAny();
        ask.Pay(CurrencyType.Vorazir, count);
        fleet.Credits = (int)Math.Min(int.MaxValue, (long)fleet.Credits + count);
        Fleets.Keep(ask, fleet);
        // The product needs long: 50,000,000 Vorazir would count as 2,500,000,000, more than an
        // int holds, and are capped at 2,147,483,647.
        Contribute(ask, (int)Math.Min(int.MaxValue, (long)count * ContributionPerVorazir));
        return new Reply { Fleets.FillIn(ask, fleet), ask.Player };
    }

    /// <summary>Founds a starbase. Paying with Vorazir buys exactly what is missing.</summary>
    [Action("/AllianceService/CreateStarbase")]
    public static Reply Create(Ask ask)
    {
        var (fleet, name) = (ask.Fleet, PlayerNames.Read(ask, "shipName"));
        if (ask.Player.AllianceMembership != AllianceMembership.FleetAdmiral)
            throw new Refusal(AlliancePermissions.PermissionObstacle);
        if (Starbases.IdOf(ask, fleet.AllianceId) != 0) throw new Refusal("Your fleet already has a starbase.");
        Refusal.If(QVAlliance.StarbaseObstacle(Fleets.Members(ask.World, fleet.AllianceId)));
        var price = Starbases.FirstHull.UnlockCost;
        if (ask.Enum<CurrencyType>("currencyType") == CurrencyType.Vorazir)
        {
            // Only minerals and gas can be made up with Vorazir; Pay must find any other part of
            // the price in store. With 700 of 1,000 minerals, 300 are bought here.
            foreach (var part in price.Where(static part =>
                    part.resourceType is CurrencyType.Mineral or CurrencyType.Gas))
                ask.BuyMissing(part);
        }
        ask.Pay(price);
        // Make comes first, because Begin needs the account and the ship that it creates.
        var starbase = Starbases.Make(ask, fleet, name);
        Starbases.Begin(ask.Of(starbase.Id));
        Fleets.Keep(ask, fleet);
        Fleets.Tell(ask, fleet, Fleets.News(ask, ask.Player, ActivityType.AllianceSettingsUpdated,
            "{0} has built a starbase: {1}", name: name));
        return new Reply
        {
            ask.Player, Fleets.FillIn(ask, fleet), ask.Item(QVResourceGroup.MineralItemDesignId),
            ask.Item(QVResourceGroup.GasItemDesignId)
        };
    }

    /// <summary>A printer makes something for each member, as long as its ink lasts.</summary>
    [Action("/AllianceService/InteractWithStarbaseRoom")]
    public static Reply Collect(Ask ask)
    {
        ask.CheckByTime();
        // This second Ask belongs to the starbase's account, where the room is found and saved.
        // The reward and the wait stay with the player's own.
        var starbase = ask.Of((Starbases.Of(ask, Fleets.Joined(ask).AllianceId)
            ?? throw new Refusal("Your fleet has no starbase.")).Id);
        var room = Rooms.Find(starbase, ask.Int("roomId"));
        if (room is not
            {
                RoomStatus: RoomStatus.Normal, CapacityUsed: > 0,
                RoomDesign: { RoomType: RoomType.Printer } design
            })
            throw new Refusal("There is nothing to collect.");
        var own = CollectionOf(ask, room);
        // The later start counts, so a member of long standing gains nothing from the time before
        // the printer began.
        var since = own.StartDate > room.ManufactureStartDate ? own.StartDate : room.ManufactureStartDate;
        // At a rate of 0.01 a second, 10,000 seconds make exactly 100 and are still refused.
        if ((ask.Now - since).TotalSeconds * design.ManufactureRate <= FullPrint)
            throw new Refusal("There is nothing to collect.");

        // Next leaves out its upper bound, so the + 1 lets Range itself come up: 2 and 5 give 2 to
        // 5. A design with zeros still prints 1.
        var printed = new QVResourceGroup(CurrencyType.Vorazir,
            ask.Random.Next(Math.Max(1, design.MinRange), Math.Max(1, design.Range) + 1));
        var items = ask.Give(printed);
        // Only this player's wait starts again. The room's ManufactureStartDate stays, so other
        // members keep their progress.
        own.StartDate = ask.Now;
        own.CollectionDate = ask.Now;
        own.RewardsString = printed.ConvertCurrencyTypeToStringFormat();
        ask.Save(own);
        room.CapacityUsed--;
        starbase.Save(room);
        var reply = new Reply().Add(items);
        reply.Add(own);
        reply.Add(Fleets.WithFleet(ask, ask.Player));
        return reply;
    }

    [Action("/AllianceService/GetControllingStarbaseUser")]
    public static Reply GetController(Ask ask)
    {
        var starbase = Starbases.Of(ask, Fleets.Joined(ask).AllianceId);
        // Without a starbase the left side is null, which equals no id, and the answer is empty.
        return starbase?.Id == ask.Int("starbaseUserId") ? new Reply { Starbases.Aboard(ask, starbase) } : [];
    }

    /// <summary>
    /// When the player last emptied each printer in their own fleet's starbase. For a new member this begins with the
    /// day of joining.
    /// </summary>
    public static IEnumerable<QVObject> Collections(Ask ask, QVMainShip ship)
    {
        if (ship.UserId == ask.PlayerId || ask.Player.AllianceId == 0) return [];
        // The ship of a fellow member has the same fleet, so the account's type has to be checked
        // as well.
        var isOfOwnFleet = ask.World.User(ship.UserId) is { UserType: UserType.UserTypeAlliance } starbase
            && starbase.AllianceId == ask.Player.AllianceId;
        if (!isOfOwnFleet) return [];
        // Records made for printers not used yet are only shown here; Collect is what saves them.
        return ship.QVMainRooms.Where(static room => room.RoomDesign?.RoomType == RoomType.Printer)
            .Select(room => CollectionOf(ask, room));
    }

    /// <summary>Adds to the member's gifts to the fleet since joining it.</summary>
    public static void Contribute(Ask ask, int amount)
    {
        var player = ask.Player;
        // Both totals stop at int.MaxValue instead of wrapping, and change before KeepMember gets
        // the player.
        player.AllianceSupplyDonation = (int)Math.Min(int.MaxValue, (long)player.AllianceSupplyDonation + amount);
        player.TotalSupplyDonation = (int)Math.Min(int.MaxValue, (long)player.TotalSupplyDonation + amount);
        Fleets.KeepMember(ask, player);
        CaptainFleets.Thank(ask, player, amount);
    }

    /// <summary>
    /// The player's last visit to a printer. A player who comes back to a fleet waits as new members do.
    /// </summary>
    private static UserFleetCollection CollectionOf(Ask ask, QVRoom room)
    {
        var joined = ask.Player.AllianceJoinDate;
        var own = ask.World.All<UserFleetCollection>(ask.PlayerId).Find(collection => collection.RoomId == room.RoomId)
            ?? new UserFleetCollection
            {
                UserId = ask.PlayerId, RoomId = room.RoomId, StartDate = joined, CollectionDate = joined
            };
        // After a last print on Monday and a return to the fleet on Wednesday, the wait counts
        // from Wednesday. A start in the future would block the printer until then, so it is reset
        // too.
        if (own.StartDate < joined || own.StartDate > ask.Now) own.StartDate = joined;
        return own;
    }
}
