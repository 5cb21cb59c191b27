using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// A player on the way into a live battle: searches for an opponent, then loads. Never leaves the server.
/// </summary>
internal sealed class LiveSearch : QVObject
{
    /// <summary>The player's id.</summary>
    public int LiveSearchId { get; set; }
    public int ChallengeDesignId { get; set; }

    /// <summary>The battle against a captain who is held back, or against the player who was found.</summary>
    public int BattleId { get; set; }
    public bool IsMatched { get; set; }

    /// <summary>How much of the battle the player's game has, in percent.</summary>
    public int Loaded { get; set; }
}
