using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Who leaves a fleet in a tournament's finals can't come back before they end, but for those whom somebody else has
/// sent away. Then this is forgotten.
/// </summary>
internal sealed class Departure : QVObject
{
    /// <summary>The fleet's id.</summary>
    public int DepartureId { get; set; }
    public int UserId { get; set; }

    /// <summary>
    /// The player left by choice, and wins no fleet's prize either, as the game has said before. One who was sent away
    /// keeps this fleet's, unless more is won elsewhere, and may come back with all stars.
    /// </summary>
    public bool IsOwnWish { get; set; }

    /// <summary>The stars that the player had won for the fleet.</summary>
    public int Stars { get; set; }

    /// <summary>
    /// The stars that were needed for the prize by then, without those that members could still win: an admiral could
    /// ask for more, and send away who hasn't won them yet.
    /// </summary>
    public int StarsForPrize { get; set; }
}
