namespace Quorvane.Game;

/// <summary>
/// A way over a ship's cells that is put together cell by cell. The search itself keeps its ways in less space.
/// </summary>
public sealed partial class AStarPath
{
    public List<Grid> path { get; } = [];

    /// <summary>The steps taken, and the fewest that are still to come.</summary>
    public int g { get; set; }
    public int h { get; set; }

    /// <summary>The ids of the cells on the way, collected when they are first asked for.</summary>
    private HashSet<int>? _visitedNodes;
}
