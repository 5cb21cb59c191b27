namespace Quorvane.Game;

/// <summary>A star system on a route, and the seconds from the start to it.</summary>
public readonly record struct PathStep(int StarSystemId, double Seconds);
