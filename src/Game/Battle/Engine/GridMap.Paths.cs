namespace Quorvane.Game;

public partial class GridMap
{
    private const int NoPrevious = -1;

    /// <summary>A path that is being tried: its last cell, and the index of the path that led there.</summary>
    private readonly record struct Way(Grid Cell, int Before, int Steps, int Rest)
    {
        public int Cost => Steps + Rest;
    }

    // The lists are kept from search to search, so that nothing is allocated.
    private readonly List<Way> ways = [];
    private readonly List<int> open = [];
    private readonly List<Grid> neighbors = new(Neighbours.Length);
    private readonly HashSet<int> closed = [];

    public static int CalculateHeuristic(Grid from, Grid to) =>
        Math.Abs(from.column - to.column) + Math.Abs(from.row - to.row);

    /// <summary>
    /// Finds the shortest path, and adds it to an empty list. Every device must find the same one: among equally short
    /// paths the order of the open ones decides.
    /// </summary>
    internal void FindPath(Grid start, Grid des, List<Grid> found)
    {
        if (start.ID == des.ID)
        {
            found.Add(start);
            return;
        }
        ways.Clear();
        open.Clear();
        closed.Clear();
        Open(new(start, NoPrevious, Steps: 0, CalculateHeuristic(start, des)));
        for (var tries = Rows * Columns * 2; tries > 0 && open.Count > 0; tries--)
        {
            var best = 0;
            for (var i = 1; i < open.Count; i++)
            {
                if (ways[open[i]].Cost < ways[open[best]].Cost) best = i;
            }
            var at = open[best];
            var way = ways[at];
            closed.Add(way.Cell.ID);
            if (way.Cell.ID == des.ID)
            {
                for (; at != NoPrevious; at = ways[at].Before) found.Add(ways[at].Cell);
                found.Reverse();
                return;
            }
            open.RemoveAt(best);
            neighbors.Clear();
            AddValidNeighbors(way.Cell, neighbors);
            // The cells of a path are closed, so none is entered twice.
            foreach (var next in neighbors)
            {
                if (!closed.Contains(next.ID)) Open(new(next, at, way.Steps + 1, CalculateHeuristic(next, des)));
            }
        }
    }

    private void Open(Way way)
    {
        open.Add(ways.Count);
        ways.Add(way);
    }

    /// <summary>Makes the lists large enough for searches on this ship.</summary>
    private void ReserveSearch()
    {
        var cells = Rows * Columns;
        ways.EnsureCapacity(cells);
        open.EnsureCapacity(cells);
        closed.EnsureCapacity(cells);
    }
}
