using Quorvane.Game;

namespace Quorvane.Server;

internal enum LotKind { None, WarGame, Players, Fleets, Qualified }

/// <summary>
/// Players whose places are noted, to be paid together, or to be told that their fleet has qualified. Never leaves the
/// server.
/// </summary>
internal sealed class Lot : QVObject
{
    public int LotId { get; set; }
    public LotKind Kind { get; set; }

    /// <summary>The ladder or the division.</summary>
    public int Of { get; set; }

    /// <summary>The number of places: of players, or of fleets for a fleet's prize.</summary>
    public int Total { get; set; }
    public List<int> Players { get; set; } = [];

    /// <summary>The place of each of them; 0 for a member who has won too few stars for the fleet's prize.</summary>
    public List<int> Ranks { get; set; } = [];
}
