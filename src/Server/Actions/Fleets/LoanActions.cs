using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Lending crew to the fleet and borrowing it.</summary>
internal static class LoanActions
{
    private static readonly TimeSpan FirstHour = TimeSpan.FromHours(1);

    /// <summary>
    /// Lends a crew member: one at a time, members with a subscription two. One who is already lent stays lent.
    /// </summary>
    [Action("/AllianceService/GiveCharacter")]
    public static Reply Give(Ask ask)
    {
        var (fleet, member) = (Fleets.Joined(ask), Crews.Named(ask));
        var lent = Loans.Of(ask, fleet.AllianceId).FindAll(loan => loan.LenderId == ask.PlayerId);
        if (lent.Exists(loan => loan.LoanId == member.CharacterId)) return new Reply { ask.Player };
        if (!member.IsOwnedByPlayer || member.IsCaptain || !member.IsAvailable || member.IsTraining)
            throw new Refusal("This crew member can't be lent now.");
        if (lent.Count >= (ask.Player.IsVIP ? 2 : 1))
            throw new Refusal("You can't lend more crew until somebody comes back.");
        member.RoomId = Office(ask).RoomId;
        member.DeploymentDate = ask.Now;
        ask.Save(member);
        Loans.Keep(ask, new Loan
        {
            LoanId = member.CharacterId, FleetId = fleet.AllianceId, LenderId = ask.PlayerId,
            EndDate = ask.Now + Loans.Day
        });
        ask.Player.CrewDonated++;
        Fleets.KeepMember(ask, ask.Player);
        ask.Count(ObjectiveType.DonateCrew);
        Fleets.Tell(ask, fleet, Fleets.News(ask, ask.Player, ActivityType.Donated, "{0} has lent {1}",
            name: Markup.Uncolored(Crews.KindName(ask, ask.Player, member) ?? member.CharacterName)));
        return new Reply { ask.Player };
    }

    /// <summary>Crew that is free to be borrowed, with its gear. The captains lend their best.</summary>
    [Action("/AllianceService/ListCharactersGivenInAlliance")]
    public static Reply List(Ask ask)
    {
        var fleet = Fleets.Joined(ask);
        return new Reply
        {
            { "Characters", Offered(ask, fleet).Select(offer => Guest(ask, offer.Lender, offer.Member)) }
        };
    }

    [Action("/AllianceService/BorrowCharacter", Right = nameof(AlliancePermissions.canDeployCrew))]
    public static Reply Borrow(Ask ask)
    {
        var fleet = Fleets.Joined(ask);
        var id = ask.Int("characterId");
        var office = Office(ask);
        var offer = Offered(ask, fleet).Find(offer => offer.Member.CharacterId == id);
        // A game that lost the answer asks again: the guest is already aboard.
        if (Loans.Of(ask, fleet.AllianceId).Find(loan => loan.LoanId == id && loan.BorrowerId == ask.PlayerId)
                is { } mine)
            return new Reply { Crews.Find(ask, mine.CopyId), ask.Player };
        if (offer.Member == null) throw new Refusal("This crew member is no longer available.");
        Refusal.If(ask.Ship.BorrowObstacle);

        var guest = Guest(ask, offer.Lender, offer.Member);
        guest.CharacterId = 0;
        guest.ShipId = ask.Ship.ShipId;
        guest.RoomId = office.RoomId;
        ask.Save(guest);
        ask.Ship.QVMainCharacters.Add(guest);
        var loan = offer.Loan ?? new Loan
        {
            LoanId = id, FleetId = fleet.AllianceId, LenderId = offer.Lender.Id,
            EndDate = guest.DeploymentDate + Loans.Day
        };
        loan.BorrowerId = ask.PlayerId;
        loan.CopyId = guest.CharacterId;
        loan.ReturnDate = guest.DeploymentDate + Loans.Day;
        Loans.Keep(ask, loan);
        ask.Player.CrewReceived++;
        ask.Save(ask.Player);
        return new Reply { guest, ask.Player };
    }

    /// <summary>Renews a loan, for the next borrower. In the first hour nothing changes.</summary>
    [Action("/AllianceService/ExtendDonatedCharacterDuration")]
    public static Reply Extend(Ask ask)
    {
        var member = Crews.Named(ask);
        var loan = Loans.Of(ask, ask.Fleet.AllianceId)
                .Find(loan => loan.LoanId == member.CharacterId && loan.LenderId == ask.PlayerId)
            ?? throw new Refusal("This crew member isn't on loan.");
        if (member.DeploymentDate + FirstHour <= ask.Now)
        {
            member.DeploymentDate = ask.Now;
            loan.EndDate = ask.Now + Loans.Day;
            ask.Save(member);
            Loans.Keep(ask, loan);
        }
        return new Reply { member };
    }

    private static QVMainRoom Office(Ask ask) => ask.Ship.QVMainRooms.FirstOrDefault(static room =>
            room is { RoomType: RoomType.Council, RoomStatus: RoomStatus.Normal })
        ?? throw new Refusal("Your ship needs a Fleet Office.");

    private static List<(QVUser Lender, QVMainCharacter Member, Loan? Loan)> Offered(Ask ask, QVAlliance fleet)
    {
        var loans = Loans.Of(ask, fleet.AllianceId);
        var offers = new List<(QVUser Lender, QVMainCharacter Member, Loan? Loan)>();
        foreach (var loan in loans.Where(loan => loan.BorrowerId == 0 && loan.LenderId != ask.PlayerId))
        {
            if (ask.World.User(loan.LenderId) is { } lender
                    && ask.World.Find<QVMainCharacter>(lender.Id, loan.LoanId) is { } member)
                offers.Add((lender, member, loan));
        }
        foreach (var captain in Fleets.Members(ask.World, fleet.AllianceId)
            .Where(member => ask.World.Captains.Find(member.Id) != null && !ask.World.Captains.HasApplied(member.Id)))
        {
            // Each captain in a fleet has a different rank. It picks among equals, so that they don't all lend the same
            // kind.
            var crew = ask.World.All<QVMainCharacter>(captain.Id)
                .Where(member => !member.IsCaptain && member.CharacterName != captain.Name)
                .OrderByDescending(static member => member.Level).ToList();
            var equals = crew.TakeWhile(member => member.Level == crew[0].Level).ToList();
            var best = equals.ElementAtOrDefault((int)captain.AllianceMembership % Math.Max(1, equals.Count));
            if (best == null || loans.Exists(loan => loan.LoanId == best.CharacterId)) continue;
            // Nothing records when a captain's offer began, so it counts from the day's start and ends at midnight.
            best.DeploymentDate = ask.Now.Date;
            offers.Add((captain, best, Loan: null));
        }
        return offers;
    }

    /// <summary>A lent crew member as the borrower gets it, with the gear.</summary>
    private static QVMainCharacter Guest(Ask ask, QVUser lender, QVMainCharacter member)
    {
        var guest = QVObject.Deserialize<QVMainCharacter>(member.Serialize());
        guest.OwnerUsername = Messages.NameOf(ask, lender);
        guest.OwnerSpriteId = lender.Face?.SpriteId ?? 0;
        guest.RoomId = 0;
        guest.IsNew = false;
        if (Crews.KindName(ask, lender, member) is { } kind) guest.CharacterName = ask.Translated(kind);
        // A finished training waits for the lender, who sees its result. Dates would reveal when the lender was there.
        guest.TrainingDesignId = 0;
        guest.TrainingDataString = "";
        (guest.Fatigue, guest.TrainingEndDate) = (member.CurrentFatigue, ask.Now);
        guest.AvailableDate = XmlValues.OriginDate;
        guest.Flags = 0;
        foreach (var gear in member.EquippedItemIds.Select(id => ask.World.Find<QVMainItem>(lender.Id, id))
                .OfType<QVMainItem>())
            guest.QVMainItems.Add(gear);
        return guest;
    }
}
