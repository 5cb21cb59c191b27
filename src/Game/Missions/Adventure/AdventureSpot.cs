namespace Quorvane.Game;

/// <summary>A place on the field, belonging to one side of a battle line. On the attack spot stands whoever strikes the figure of that line.</summary>
/// <param name="Line">Below 0 it is the defender's.</param>
public readonly record struct AdventureSpot(AdventureSpotKind Kind, int Line, bool IsPlayers);
