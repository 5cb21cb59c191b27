namespace Quorvane.Game;

public partial class GridMap
{
    private const int NoPrevious = -1;

    /// <summary>A cell that the search has reached, with the index of the node before it.</summary>
    private readonly record struct PathNode(Grid Cell, int Previous, int Steps, int Estimate)
    {
        public int Cost => Steps + Estimate;
    }

    // The lists are kept from search to search, so that nothing is allocated.
    private readonly List<PathNode> nodes = [];
    private readonly List<int> open = [];
    private readonly List<Grid> neighbors = new(NeighborOffsets.Length);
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
        nodes.Clear();
        open.Clear();
        closed.Clear();
        Open(new(start, NoPrevious, Steps: 0, CalculateHeuristic(start, des)));
        for (var tries = Rows * Columns * 2; tries > 0 && open.Count > 0; tries--)
        {
            var best = 0;
            for (var i = 1; i < open.Count; i++)
            {
                if (nodes[open[i]].Cost < nodes[open[best]].Cost) best = i;
            }
            var at = open[best];
            var node = nodes[at];
            closed.Add(node.Cell.ID);
            if (node.Cell.ID == des.ID)
            {
                for (; at != NoPrevious; at = nodes[at].Previous) found.Add(nodes[at].Cell);
                found.Reverse();
                return;
            }
            open.RemoveAt(best);
            neighbors.Clear();
            AddValidNeighbors(node.Cell, neighbors);
            // The cells of a path are closed, so none is entered twice.
            foreach (var next in neighbors)
            {
                if (!closed.Contains(next.ID)) Open(new(next, at, node.Steps + 1, CalculateHeuristic(next, des)));
            }
        }
    }

    private void Open(PathNode node)
    {
        open.Add(nodes.Count);
        nodes.Add(node);
    }

    /// <summary>Makes the lists large enough for searches on this ship.</summary>
    private void ReserveSearch()
    {
        var cells = Rows * Columns;
        nodes.EnsureCapacity(cells);
        open.EnsureCapacity(cells);
        closed.EnsureCapacity(cells);
    }
}
