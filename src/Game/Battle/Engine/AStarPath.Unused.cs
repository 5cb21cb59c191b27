/*
 * Adds to a path its total cost, copying, and a lookup by cell id that is faster on long paths.
 */
namespace Quorvane.Game;

/// <summary>Offered, and not used by the game itself.</summary>
public partial class AStarPath
{
    public int f => g + h;

    public void AddGridPoint(Grid cell) => path.Add(cell);
    public bool ContainsGridPoint(Grid cell) => path.Contains(cell);

    public AStarPath HardCopy()
    {
        var copy = new AStarPath { g = g, h = h, _visitedNodes = _visitedNodes == null ? null : [.. _visitedNodes] };
        copy.path.AddRange(path);
        return copy;
    }

    /// <summary>
    /// The ids are collected on the first call. Cells added later by AddGridPoint are missed until
    /// ClearCache; AddGridPointWithCache keeps both in step.
    /// </summary>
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
