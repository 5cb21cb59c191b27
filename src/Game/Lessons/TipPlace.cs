using System.Numerics;

namespace Quorvane.Game;

/// <summary>
/// Where a tip stands: at an edge or corner of the window (1, 1 is the upper
/// right), so far from it, and so wide. Without a width it is one line.
/// </summary>
public readonly record struct TipPlace(Vector2 Edge, Vector2 Away, float Width = 0);
