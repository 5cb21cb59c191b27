using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>When markers of a generator were made last, for everybody or for one player. Never leaves the server.</summary>
internal sealed class MarkerRound : QVObject
{
    /// <summary>The generator's.</summary>
    public int MarkerRoundId { get; set; }

    /// <summary>The time for which they were made, not when somebody looked.</summary>
    public DateTime Date { get; set; }
}
