using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// A player who leaves a fleet during a tournament's finals can't come back until they end, unless somebody else sent
/// them away. After the finals this is forgotten.
/// </summary>
internal sealed class Departure : QVObject
{
    /// <summary>The fleet's id.</summary>
    public int DepartureId { get; set; }
    public int UserId { get; set; }

    /// <summary>
    /// The player left by choice, and wins no other fleet's prize either, as the game said beforehand. A player who was
    /// sent away keeps this fleet's, unless they win more elsewhere, and may come back with all their stars.
    /// </summary>
    public bool IsOwnWish { get; set; }

    /// <summary>The stars that the player had won for the fleet.</summary>
    public int Stars { get; set; }

    /// <summary>
    /// The stars that were needed for the prize by then, without those that members could still win: otherwise an
    /// admiral could ask for more, and send away those who lack them.
    /// </summary>
    public int StarsForPrize { get; set; }
}
