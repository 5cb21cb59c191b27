namespace Quorvane.Game;

public partial class GridMap
{
    /// <summary>A way that is being tried: its last cell, and the way that led there.</summary>
    private sealed record Way(Grid Cell, Way? Before, int Steps, int Rest)
    {
        public int Cost => Steps + Rest;

        public bool Holds(Grid cell)
        {
            for (var way = this; way != null; way = way.Before)
            {
                if (way.Cell.ID == cell.ID) return true;
            }
            return false;
        }
    }

    /// <summary>
    /// The shortest way from cell to cell, both included, or an empty list. Everybody who runs the battle must find the same
    /// one: the order of the open ways decides among equals.
    /// </summary>
    public List<Grid> ImproveFromStart(Grid start, Grid des)
    {
        if (start.ID == des.ID) return [start];
        var closed = new HashSet<int>();
        var open = new List<Way> { new(start, null, 0, CalculateHeuristic(start, des)) };
        for (var tries = Rows * Columns * 2; tries > 0 && open.Count > 0; tries--)
        {
            var best = 0;
            for (var i = 1; i < open.Count; i++)
            {
                if (open[i].Cost < open[best].Cost) best = i;
            }
            var way = open[best];
            closed.Add(way.Cell.ID);
            if (way.Cell.ID == des.ID) return Cells(way);
            open.RemoveAt(best);
            foreach (var next in GetValidNeighbors(way.Cell))
            {
                if (!closed.Contains(next.ID) && !way.Holds(next)) open.Add(new(next, way, way.Steps + 1, CalculateHeuristic(next, des)));
            }
        }
        return [];
    }

    public List<Grid> FindPathFromStart(Grid start, Grid des) => ImproveFromStart(start, des);

    public static int CalculateHeuristic(Grid from, Grid to) => Math.Abs(from.column - to.column) + Math.Abs(from.row - to.row);

    private static List<Grid> Cells(Way? way)
    {
        var cells = new List<Grid>();
        for (; way != null; way = way.Before) cells.Add(way.Cell);
        cells.Reverse();
        return cells;
    }
}
