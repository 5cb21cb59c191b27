namespace Quorvane.Game;

/// <summary>Two actions that pull opposite ways.</summary>
public sealed record QVSKeyInputAxis(string Axis, string Negative, string Positive);
