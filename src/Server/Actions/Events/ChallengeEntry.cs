using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// A player's progress in a round of a challenge. A new entry goes on with the rewards that are left.
/// Never leaves the server.
/// </summary>
internal sealed class ChallengeEntry : QVObject
{
    /// <summary>The challenge's id.</summary>
    public int ChallengeEntryId { get; set; }
    public int Round { get; set; }

    /// <summary>The number of wins that were paid: each is paid once a round.</summary>
    public int WinsPaid { get; set; }

    /// <summary>
    /// Wins and losses of the series when the player left it. A player who comes back goes on with them.
    /// </summary>
    public int Wins { get; set; }
    public int Losses { get; set; }

    /// <summary>
    /// In a series of ships: the captains who were beaten, and the next one. 0 is one from before they were recorded.
    /// </summary>
    public List<int> Captains { get; set; } = [];
}
