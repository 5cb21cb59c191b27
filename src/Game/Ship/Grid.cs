namespace Quorvane.Game;

/// <summary>One cell of a ship.</summary>
public partial class Grid;
