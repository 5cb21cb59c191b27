namespace Quorvane.Game;

/// <summary>The cells of a ship, and the ways that the crew walks between them.</summary>
public partial class GridMap(Grid[,] grid)
{
    /// <summary>By column and row; row 0 is on top.</summary>
    public Grid[,] grid { get; } = grid;

    /// <summary>The ship is drawn mirrored.</summary>
    public bool isFlipped { get; set; }
}
