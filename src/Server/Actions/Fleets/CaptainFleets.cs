using System.Globalization;
using System.Xml.Linq;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// The world's own captains have fleets, which all players can join. The first look each week puts everything in order
/// again: the captains have their ranks, and the admiral leaves a gift.
/// </summary>
internal static class CaptainFleets
{
    private const string Gift = "item:70x5", Prefix = "fleet ";

    private const int MeritPerDay = 5_000, BattlesPerDay = 3;

    /// <summary>The places that such a fleet has free each week, if enough members stay away.</summary>
    private const int FreePlaces = 10;

    private static readonly AllianceMembership[] Ranks =
    [
        AllianceMembership.FleetAdmiral, AllianceMembership.ViceAdmiral, AllianceMembership.Commander,
        AllianceMembership.Major, AllianceMembership.Lieutenant
    ];

    /// <summary>
    /// Ranks for players who have given this much to such a fleet: a lone player gets aboard a starbase in the first
    /// week.
    /// </summary>
    private static readonly (int Contribution, AllianceMembership Rank)[] Rewards =
    [
        (20_000, AllianceMembership.ViceAdmiral), (6_000, AllianceMembership.Commander),
        (2_000, AllianceMembership.Major), (500, AllianceMembership.Lieutenant)
    ];

    public static void RenewWeekly(Ask ask)
    {
        var week = (int)(ask.Now - DateTime.UnixEpoch).TotalDays / 7;
        var version = ask.World.Designs.FleetsVersion;
        var key = string.Create(CultureInfo.InvariantCulture, $"fleets {version} {week}");
        if (ask.World.Holder(Keys.Captain, key) != 0) return;
        foreach (var written in ask.World.Designs.Fleets)
        {
            // Members may have left a starbase in any state: each fleet is put in order by itself, not in this call.
            if (Find(ask, (string)written.Attribute("Name")!) is { } fleet)
                ask.World.Remind(ask.Now, "CaptainFleet", fleet.AllianceId);
            else Renew(ask, written);
        }
        // Applicants come in a turn of their own for each fleet: the player's call needn't wait for all of them.
        foreach (var fleet in ask.World.Every<QVAlliance>()
                .Where(fleet => !Has(ask, fleet) && Starbases.IdOf(ask, fleet.AllianceId) == 0))
            ask.World.Remind(ask.Now, "Applicants", fleet.AllianceId);
        // A key needs a holder that stays. Fleets may be dissolved, captains stay.
        ask.World.Hold(ask.World.Captains.Ranked[0], Keys.Captain, key);
        // The call may be refused, and the next one would do all of this again.
        ask.Commit();
    }

    public static bool Has(Ask ask, QVAlliance fleet) =>
        ask.World.Holder(Keys.Captain, Prefix + fleet.AllianceName) == World.OfFleet(fleet.AllianceId);

    /// <summary>
    /// A day of the finals: fleets that take part may win some stars, or players would have no rivals.
    /// </summary>
    public static void WinStars(Ask ask)
    {
        foreach (var fleet in ask.World.Designs.Fleets.Select(written => Find(ask, (string)written.Attribute("Name")!))
            .OfType<QVAlliance>().Where(static fleet => fleet.DivisionDesignId != 0))
        {
            fleet.Score += ask.Random.Next(BattlesPerDay) * StarBattles.MinStars;
            Fleets.Keep(ask, fleet);
        }
    }

    /// <summary>
    /// Records a member's gift. It doesn't give a candidate a rank, and a high rank can't be bought in a day.
    /// </summary>
    public static void Thank(Ask ask, QVUser member, int amount)
    {
        if (member.AllianceMembership <= AllianceMembership.Candidate || !Has(ask, ask.Fleet)) return;
        var merit = ask.World.Find<Merit>(member.Id, member.AllianceId) ?? new Merit { MeritId = member.AllianceId };
        if (merit.JoinDate != member.AllianceJoinDate)
        {
            merit.JoinDate = member.AllianceJoinDate;
            // Older worlds recorded no merit. Everything given there since joining counts in full.
            merit.Total = member.AllianceSupplyDonation - amount;
            merit.OfDay = 0;
        }
        if (merit.Day != ask.Now.Date)
        {
            merit.Day = ask.Now.Date;
            merit.OfDay = 0;
        }
        var counted = Math.Min(amount, MeritPerDay - merit.OfDay);
        merit.OfDay += counted;
        merit.Total += counted;
        ask.World.Save(member.Id, merit);
        var rank = Rewards.FirstOrDefault(reward => merit.Total >= reward.Contribution).Rank;
        if (rank > member.AllianceMembership) Fleets.Promote(ask, ask.Fleet, member, rank);
    }

    /// <summary>A member's gifts to a fleet of captains, as far as they count towards a rank there.</summary>
    internal sealed class Merit : QVObject
    {
        /// <summary>The fleet's id.</summary>
        public int MeritId { get; set; }
        public DateTime JoinDate { get; set; }
        public int Total { get; set; }
        public DateTime Day { get; set; }
        public int OfDay { get; set; }
    }

    private static QVAlliance? Find(Ask ask, string name) =>
        Fleets.Find(ask.World, World.NumberOf(ask.World.Holder(Keys.Captain, Prefix + name)));

    [Reminder("CaptainFleet")]
    private static void Renew(Ask ask, int id)
    {
        var name = Fleets.Find(ask.World, id)?.AllianceName;
        if (ask.World.Designs.Fleets.FirstOrDefault(written => (string?)written.Attribute("Name") == name) is { } known)
            Renew(ask, known);
    }

    private static void Renew(Ask ask, XElement written)
    {
        var name = (string)written.Attribute("Name")!;
        var fleet = Find(ask, name) ?? Fleets.Make(ask, name, World.Number(written, "Badge"));
        fleet.AllianceSpriteId = World.Number(written, "Badge");
        fleet.AllianceDescription = (string)written.Attribute("Description")!;
        fleet.RequiresApproval = false;
        fleet.MinTrophyRequired = 0;
        // Captains win stars without their members, so members need to add few.
        fleet.MinScoreContribution = StarBattles.MinStars;
        Fleets.Keep(ask, fleet);
        ask.World.Hold(World.OfFleet(fleet.AllianceId), Keys.Captain, Prefix + name);

        var captains = ((string)written.Attribute("Captains")!).Split(' ').Select(ask.World.Captains.Named)
            .Select(id => ask.Of(id).Player).ToList();
        foreach (var (captain, rank) in captains.Zip(Ranks))
        {
            if (captain.AllianceId != fleet.AllianceId) Fleets.SetFleet(ask, captain, fleet, rank);
            captain.AllianceMembership = rank;
            ask.World.Save(captain.Id, captain);
        }
        var (admiral, viceAdmiral) = (captains[0], captains[1]);
        var model = ask.Of(viceAdmiral.Id).Ship;
        if (Starbases.IdOf(ask, fleet.AllianceId) is not 0 and var starbase) Restore(ask.Of(starbase), model);
        else
        {
            var hull = Designs.Find<ShipDesign>(World.Number(written, "Hull"));
            var made = Starbases.Make(ask, fleet, (string)written.Attribute("Starbase")!, hull);
            Arm(ask.Of(made.Id), model);
        }
        MakeRoom(ask.Of(admiral.Id), fleet);
        // The text of a gift lists those who have taken a piece. It begins empty.
        Fleets.Tell(ask, fleet, Messages.Line(ask, admiral, MessageType.Alliance, text: "", ActivityType.Gift, Gift));
    }

    /// <summary>Sends members away who don't play any more, the longest absent first: new ones want to join.</summary>
    private static void MakeRoom(Ask admiral, QVAlliance fleet)
    {
        var missing = FreePlaces + admiral.World.StandingOf(fleet.AllianceId).Members - QVAlliance.MaxMembers;
        if (missing < 1) return;
        foreach (var member in Fleets.Players(admiral.World, fleet.AllianceId)
            .Where(member => Fleets.IsAway(admiral, member))
            .OrderBy(static member => member.LastLoginDate).Take(missing))
            Fleets.Leave(admiral, admiral.Of(member.Id).Player, "{0} has left the fleet");
    }

    /// <summary>The starbase gets what a ship has, wherever there is room for it.</summary>
    private static void Arm(Ask starbase, QVMainShip like)
    {
        var ship = starbase.Ship;
        foreach (var room in like.QVMainRooms.Where(static room => room is
        {
            RoomStatus: RoomStatus.Normal,
            RoomDesign: { IsSingleGrid: false, RoomType: not (RoomType.Bridge or RoomType.Council) }
        }))
        {
            if (PlaceFor(ship, room.RoomDesign!, moving: null) is not { } place) continue;
            var copy = QVObject.Deserialize<QVMainRoom>(room.Serialize());
            copy.RoomId = 0;
            copy.ShipId = ship.ShipId;
            copy.Row = place.Row;
            copy.Column = place.Column;
            // Modules belong to the captain's ship and aren't copied.
            copy.ModuleItemIds = null;
            starbase.Save(copy);
            ship.AddRoom(copy);
        }
        Load(starbase, like);
    }

    private static void Load(Ask starbase, QVMainShip like)
    {
        foreach (var stack in like.QVMainItems.Where(static item =>
            item.ItemDesign?.ItemType is ItemType.Missile or ItemType.Craft))
            starbase.Give(new QVResourceGroup(CurrencyType.Item,
                Math.Max(0, stack.Quantity - starbase.Item(stack.ItemDesignId).Quantity), stack.ItemDesignId));
    }

    /// <summary>
    /// Lets the starbase stand and fight again, whatever members
    /// have stored, deleted or thrown away, as far as there is room.
    /// </summary>
    private static void Restore(Ask starbase, QVMainShip like)
    {
        var ship = starbase.Ship;
        foreach (var room in ship.QVMainRooms.Where(static room => room.RoomDesign != null))
        {
            if (room.RoomStatus == RoomStatus.Inventory && PlaceFor(ship, room.RoomDesign!, room) is { } place)
                room.LeaveStorage(place.Row, place.Column, starbase.Now);
            // Older worlds named the captain's modules in copied rooms, where they blocked places.
            room.ModuleItemIds?.RemoveAll(id => ship.GetItemByItemId(id) == null);
            if (room.RoomActions.Count == 0)
                room.RoomActions = like.QVMainRooms.FirstOrDefault(other =>
                    other.RoomDesign?.RoomType == room.RoomDesign!.RoomType)?.RoomActions ?? [];
            starbase.Save(room);
        }
        Complete(starbase);
        Load(starbase, like);
    }

    /// <summary>
    /// Adds first rooms that larger hulls of older worlds lacked, such as a printer and places for guests.
    /// </summary>
    private static void Complete(Ask starbase)
    {
        var ship = starbase.Ship;
        foreach (var first in starbase.World.Designs.StartOf(ship.ShipDesignId)
            .Where(static thing => thing.Name == "Room")
            .Select(static thing => QVObject.Deserialize<QVMainRoom>(thing.ToString())))
        {
            if (first.RoomDesign is not { } design || design.IsSingleGrid
                    || ship.QVMainRooms.Any(room => room.RoomType == first.RoomType)
                    || PlaceFor(ship, design, moving: null) is not { } place)
                continue;
            first.ShipId = ship.ShipId;
            first.Row = place.Row;
            first.Column = place.Column;
            first.ManufactureStartDate = starbase.Now;
            starbase.Save(first);
            if (design.IsBattleRoom) RuleActions.GiveFirst(starbase, first);
            ship.AddRoom(first);
        }
    }

    private static (int Row, int Column)? PlaceFor(QVMainShip ship, RoomDesign room, QVMainRoom? moving)
    {
        for (var row = 0; row < ship.rows; row++)
        {
            for (var column = 0; column < ship.columns; column++)
            {
                if (RoomSpace.Judge(ship, room, row, column, moving) is { IsInvalid: false, Swap: null })
                    return (row, column);
            }
        }
        return null;
    }
}
