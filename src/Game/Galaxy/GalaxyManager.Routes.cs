namespace Quorvane.Game;

/// <summary>
/// Routes between the stars. Game and server use the same ones, so that a ship arrives at the same moment for both.
/// </summary>
public partial class GalaxyManager
{
    /// <summary>
    /// The fastest route for the player's ship, including its start; empty if there is none. A link is open if one of
    /// its ends is fully explored, and a star if the player meets its requirement.
    /// </summary>
    public static List<PathStep> FindPath(int fromSystemId, int toSystemId) => Search(fromSystemId, toSystemId, IsOpen);

    /// <summary>The fastest route without any conditions. Markers can fly to every star.</summary>
    public static List<PathStep> FindOpenPath(int fromSystemId, int toSystemId) =>
        Search(fromSystemId, toSystemId, static (_, _) => true);

    /// <summary>What <see cref="GetTravelTimeFromToStarSystem"/> returns if there is no route.</summary>
    private const double NoRoute = -1;

    /// <summary>
    /// The travel time of the player's ship, one second less than its route takes; -1 if there is no route.
    /// </summary>
    public static double GetTravelTimeFromToStarSystem(int fromStarId, int toStarId)
    {
        if (fromStarId == toStarId) return 0;
        QVSDebug.LogWarning(DebugMethodCall.DoMethodCallingCount(nameof(GetTravelTimeFromToStarSystem)));
        return FindPath(fromStarId, toStarId) is { Count: > 0 } path ? path[^1].Seconds - 1 : NoRoute;
    }

    private static bool IsOpen(int from, StarSystemDesign to)
    {
        var player = CurrentPlayer.Instance;
        return player.IsAtStarbase
            || (player.Meets(to.RequirementString) && (IsExplored(to.StarSystemId) || IsExplored(from)));
    }

    private static bool IsExplored(int starSystemId) =>
        (int)CurrentPlayer.Instance.ExploredPercentage(starSystemId) >= 100;

    /// <summary>
    /// Finds the fastest route. The difference between ids guides the search, and could hide a faster one through a
    /// distant id. It doesn't, since every link takes more seconds than its ids differ.
    /// </summary>
    private static List<PathStep> Search(int start, int goal, Func<int, StarSystemDesign, bool> isOpen)
    {
        double Total(PathNode node) => node.Seconds + Math.Abs(node.StarSystemId - goal);
        List<PathNode> open = [new(start, Seconds: 0, Parent: null)], closed = [];
        while (open.Count > 0)
        {
            // Of several stars with equal totals the first in the list is next.
            var node = open.MinBy(Total)!;
            open.Remove(node);
            if (node.StarSystemId == goal) return node.BuildPath();
            foreach (var (to, seconds) in GetSuccessorsForStarMap(node.StarSystemId, isOpen))
            {
                if (to == node.Parent?.StarSystemId) continue;
                var next = new PathNode(to, node.Seconds + seconds, node);
                // An equally fast route replaces the old one, unless its link takes no time: a ring of such links would
                // never end.
                bool IsBetter(PathNode known) => known.StarSystemId == to
                    && (known.Seconds < next.Seconds || (seconds == 0 && known.Seconds == next.Seconds));
                if (open.Exists(IsBetter) || closed.Exists(IsBetter)) continue;
                open.RemoveAll(known => known.StarSystemId == to);
                closed.RemoveAll(known => known.StarSystemId == to);
                open.Add(next);
            }
            closed.Add(node);
        }
        return [];
    }

    private static IEnumerable<(int To, int Seconds)> GetSuccessorsForStarMap(int from,
        Func<int, StarSystemDesign, bool> isOpen)
    {
        foreach (var link in DesignTables.StarSystemLinks.All)
        {
            // Between two stars there can be a link for each direction, so the time isn't always this one's.
            if (OtherEnd(link, from) is { } to && GetStarSystemDesignById(to) is { } star && isOpen(from, star))
                yield return (to, Math.Max(0, GetStarSystemLinkDesignByNodes(from, to)!.TravelTime));
        }
    }

    /// <summary>The star to which a link leads from another one; null if it can't be used from there.</summary>
    private static int? OtherEnd(StarSystemLinkDesign link, int from)
    {
        if (link.FromStarSystemId == from) return link.ToStarSystemId;
        return link.IsTwoWay && link.ToStarSystemId == from ? link.FromStarSystemId : null;
    }

    private sealed record PathNode(int StarSystemId, double Seconds, PathNode? Parent)
    {
        public List<PathStep> BuildPath()
        {
            var path = new List<PathStep>();
            for (var node = this; node != null; node = node.Parent) path.Add(new(node.StarSystemId, node.Seconds));
            path.Reverse();
            return path;
        }
    }
}
