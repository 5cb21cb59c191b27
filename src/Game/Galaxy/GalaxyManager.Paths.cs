using Quorvane.Engine;

namespace Quorvane.Game;

public partial class GalaxyManager
{
    /// <summary>
    /// The fastest way, its start included; empty without one. The ship's destination may be entered even when it is unexplored.
    /// </summary>
    public static List<PathStep> FindPath(int fromSystemId, int toSystemId, int destinationSystemId) => Later.Answer<List<PathStep>>();
}
