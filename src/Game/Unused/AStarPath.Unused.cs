namespace Quorvane.Game;

/// <summary>
/// A path over a ship's cells that is put together cell by cell. The search itself keeps its paths in less space.
/// </summary>
public sealed class AStarPath
{
    public List<Grid> path { get; } = [];

    /// <summary>The steps taken, and the fewest that are still to come.</summary>
    public int g { get; set; }
    public int h { get; set; }

    /// <summary>The ids of the cells on the path, collected when they are first asked for.</summary>
    private HashSet<int>? _visitedNodes;

    public int f => g + h;

    public void AddGridPoint(Grid cell) => path.Add(cell);
    public bool ContainsGridPoint(Grid cell) => path.Contains(cell);

    public AStarPath HardCopy()
    {
        var copy = new AStarPath { g = g, h = h, _visitedNodes = _visitedNodes == null ? null : [.. _visitedNodes] };
        copy.path.AddRange(path);
        return copy;
    }

    public bool ContainsGridPointOptimized(Grid cell)
    {
        _visitedNodes ??= [.. path.Select(static known => known.ID)];
        return _visitedNodes.Contains(cell.ID);
    }

    public void AddGridPointWithCache(Grid cell)
    {
        path.Add(cell);
        _visitedNodes?.Add(cell.ID);
    }

    public void ClearCache() => _visitedNodes = null;
}
