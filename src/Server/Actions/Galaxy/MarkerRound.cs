using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// The last time that a generator has made markers, for all players or for one. Never leaves the server.
/// </summary>
internal sealed class MarkerRound : QVObject
{
    /// <summary>The generator's id.</summary>
    public int MarkerRoundId { get; set; }

    /// <summary>The time for which they were made, not when the call came that made them.</summary>
    public DateTime Date { get; set; }
}
