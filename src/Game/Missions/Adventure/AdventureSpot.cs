namespace Quorvane.Game;

/// <summary>
/// A place on the field, in one side's part of a battle line. The
/// attack spot is for a figure that attacks the one of this line.
/// </summary>
/// <param name="Line">The line's index, or <see cref="DefenderLine"/>.</param>
public readonly record struct AdventureSpot(AdventureSpotKind Kind, int Line, bool IsOnPlayerSide)
{
    /// <summary>Stands for the place of the figure that defends its side.</summary>
    public const int DefenderLine = -1;
}
