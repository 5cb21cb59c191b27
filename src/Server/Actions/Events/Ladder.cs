using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// One round of a war game. Its entries belong to an owner of their
/// own, numbered by the player. Never leaves the server.
/// </summary>
internal sealed class Ladder : QVObject
{
    /// <summary>A number from the fleets' counter, so that the ladder can own records as a fleet does.</summary>
    public int LadderId { get; set; }
    public int ChallengeDesignId { get; set; }
    public int Round { get; set; }

    /// <summary>The ladder's places are final, and their prizes on their way.</summary>
    public bool IsClosed { get; set; }

    public int Owner => World.OfFleet(LadderId);
}
