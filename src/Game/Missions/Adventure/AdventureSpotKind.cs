/*
 * Tells where in a line a figure stands; new enemies begin at Spawn and walk to Start.
 */
namespace Quorvane.Game;

public enum AdventureSpotKind { Start, Spawn, Defense, Attack }
