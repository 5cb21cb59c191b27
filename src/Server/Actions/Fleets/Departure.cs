using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Who leaves a fleet in a tournament's finals doesn't come back, nor wins a fleet's prize, before they end. Then it is forgotten.</summary>
internal sealed class Departure : QVObject
{
    /// <summary>The fleet's id.</summary>
    public int DepartureId { get; set; }
    public int UserId { get; set; }
}
