namespace Quorvane.Game;

/// <summary>Members that the game doesn't use, kept for their names.</summary>
public partial class GridMap
{
    /// <summary>The shortest path from cell to cell, both included, or an empty list.</summary>
    public List<Grid> ImproveFromStart(Grid start, Grid des)
    {
        var found = new List<Grid>();
        FindPath(start, des, found);
        return found;
    }

    public List<Grid> FindPathFromStart(Grid start, Grid des) => ImproveFromStart(start, des);

    /// <summary>Extends the path to the cell. False if it can't get there, or has been there before.</summary>
    public bool MoveAStarPath(AStarPath path, Grid point, Grid des)
    {
        if (!AddNextPointFromPath(path.path[^1], point, path.path)) return false;
        path.g++;
        path.h = CalculateHeuristic(point, des);
        return true;
    }

    public bool AddNextPointFromPath(Grid start, Grid nextPoint, List<Grid> cells)
    {
        if (!LinkAvailableFromPoint(start, nextPoint) || cells.Contains(nextPoint)) return false;
        cells.Add(nextPoint);
        return true;
    }

    public static int DistanceBetweenGridPoints(Grid first, Grid second) => CalculateHeuristic(first, second);

    /// <summary>The paths that are nearest to the goal at that step.</summary>
    public static List<AStarPath> CompareStep(int step, List<AStarPath> paths, Grid des) =>
        [.. paths.GroupBy(path => DistanceBetweenGridPoints(path.path[step], des)).MinBy(static same => same.Key)
            ?? Enumerable.Empty<AStarPath>()];

    public List<Grid> GetValidNeighbors(Grid current)
    {
        var found = new List<Grid>(NeighborOffsets.Length);
        AddValidNeighbors(current, found);
        return found;
    }
}
