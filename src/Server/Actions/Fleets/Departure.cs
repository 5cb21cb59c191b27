using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Who leaves a fleet in a tournament's finals doesn't come back before they end. Then it is forgotten.</summary>
internal sealed class Departure : QVObject
{
    /// <summary>The fleet's id.</summary>
    public int DepartureId { get; set; }
    public int UserId { get; set; }

    /// <summary>Such a player wins no fleet's prize either, as the question has said. Who was sent away can win one elsewhere.</summary>
    public bool IsOwnWish { get; set; }
}
