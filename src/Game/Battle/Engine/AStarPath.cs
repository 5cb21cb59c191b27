namespace Quorvane.Game;

/// <summary>A way over a ship's cells that is put together cell by cell. The search itself keeps its ways in less space.</summary>
public sealed class AStarPath
{
    public List<Grid> path { get; } = [];

    /// <summary>Steps taken, and at least so many to come.</summary>
    public int g { get; set; }
    public int h { get; set; }
    public int f => g + h;
}
