using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>A crew member who is lent to the fleet, from the lending to its end. Belongs to the fleet.</summary>
internal sealed class Loan : QVObject
{
    /// <summary>The crew member's own id.</summary>
    public int LoanId { get; set; }
    public int FleetId { get; set; }
    public int LenderId { get; set; }
    public DateTime EndDate { get; set; }

    /// <summary>The player who has the guest now; 0 for none.</summary>
    public int BorrowerId { get; set; }

    /// <summary>The guest is a copy that leaves without a trace.</summary>
    public int CopyId { get; set; }
    public DateTime ReturnDate { get; set; }
}
