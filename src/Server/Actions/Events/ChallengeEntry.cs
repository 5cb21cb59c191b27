using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>How far a player came in a round of a challenge. Who enters anew plays for what is left. Never leaves the server.</summary>
internal sealed class ChallengeEntry : QVObject
{
    /// <summary>The challenge's id.</summary>
    public int ChallengeEntryId { get; set; }
    public int Round { get; set; }

    /// <summary>Each win is paid once a round.</summary>
    public int WinsPaid { get; set; }

    /// <summary>What the series stood at when the player left it. Who comes back goes on with that.</summary>
    public int Wins { get; set; }
    public int Losses { get; set; }

    /// <summary>In a series of ships: whom the player has beaten, and who waits next. 0 is somebody from before they were noted.</summary>
    public List<int> Captains { get; set; } = [];
}
