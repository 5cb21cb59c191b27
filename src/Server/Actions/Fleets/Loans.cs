using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Members lend each other crew for a day. The borrower gets a guest who brings their own gear; in the meantime the
/// lender's crew member sits in the office.
/// </summary>
internal static class Loans
{
    private const string Kind = "Loan";

    public static readonly TimeSpan Day = TimeSpan.FromHours(24);

    /// <summary>Saves a loan, and sets the reminder for its end.</summary>
    public static void Keep(Ask ask, Loan loan)
    {
        ask.World.Save(World.OfFleet(loan.FleetId), loan);
        ask.World.Remind(loan.BorrowerId != 0 ? loan.ReturnDate : loan.EndDate, Kind, loan.LoanId);
    }

    public static List<Loan> Of(Ask ask, int fleet) => fleet == 0 ? [] : ask.World.All<Loan>(World.OfFleet(fleet));

    /// <summary>
    /// Ends all loans of a player who leaves a fleet: all guests go
    /// home, both ways. Call it while the player is still a member.
    /// </summary>
    public static void EndAll(Ask ask, QVUser user)
    {
        foreach (var loan in Of(ask, user.AllianceId)
            .Where(loan => loan.LenderId == user.Id || loan.BorrowerId == user.Id))
        {
            SendHome(ask, loan, isEarly: true);
            // Offers by the world's captains need no record.
            if (loan.LenderId == user.Id || ask.World.Captains.Find(loan.LenderId) != null) Close(ask, loan);
            else Keep(ask, loan);
        }
    }

    /// <summary>Puts the lender's new name over the guests aboard other ships.</summary>
    public static void Rename(Ask ask)
    {
        foreach (var loan in Of(ask, ask.Player.AllianceId).Where(loan => loan.LenderId == ask.PlayerId))
        {
            if (ask.World.Find<QVMainCharacter>(loan.BorrowerId, loan.CopyId) is not { } guest) continue;
            guest.OwnerUsername = Messages.NameOf(ask, ask.Player);
            ask.World.Save(loan.BorrowerId, guest);
        }
    }

    /// <summary>Takes out the crew members who are lent: they can't fight.</summary>
    public static void RemoveLent(Ask ask, QVMainShip ship)
    {
        if (ask.World.Captains.Find(ship.UserId) != null) return;
        foreach (var lent in ship.QVMainCharacters.Where(member => member.OwnerShipId == ship.ShipId
                && member.DeploymentDate + Day > ask.Now).ToList())
            ship.QVMainCharacters.Remove(lent);
    }

    [Reminder(Kind, Days = 1, IsKept = true)]
    internal static void End(Ask ask, int id)
    {
        if (ask.World.Find<Loan>(id) is not { } loan) return;
        SendHome(ask, loan, isEarly: false);
        if (loan.EndDate <= ask.Now || ask.IsAhead(loan.EndDate)) Close(ask, loan);
        else Keep(ask, loan);
    }

    /// <summary>Takes the guest from the borrower, if there is one.</summary>
    private static void SendHome(Ask ask, Loan loan, bool isEarly)
    {
        if (loan.BorrowerId == 0) return;
        var guest = ask.World.Find<QVMainCharacter>(loan.BorrowerId, loan.CopyId);
        ask.World.Delete<QVMainCharacter>(loan.BorrowerId, loan.CopyId);
        // The game ends a loan after a day by itself. One that ends early must look as if that day had passed.
        if (isEarly && guest != null)
        {
            guest.DeploymentDate = ask.Now - Day;
            ask.TellChange(loan.BorrowerId, guest);
        }
        loan.BorrowerId = 0;
        loan.CopyId = 0;
    }

    /// <summary>The lender's crew member is free again, and isn't in any room.</summary>
    private static void Close(Ask ask, Loan loan)
    {
        ask.World.Delete<Loan>(World.OfFleet(loan.FleetId), loan.LoanId);
        if (ask.World.Captains.Find(loan.LenderId) != null
                || ask.World.Find<QVMainCharacter>(loan.LenderId, loan.LoanId) is not { } member)
            return;
        member.RoomId = 0;
        member.DeploymentDate = ask.Now - Day;
        ask.World.Save(loan.LenderId, member);
        Messages.Letter(ask, loan.LenderId, "{0} is back from the fleet and is waiting in your inventory.", reward: "",
            [Markup.Uncolored(member.CharacterName)]);
    }
}
