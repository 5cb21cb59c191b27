using System.Numerics;

namespace Quorvane.Game;

/// <summary>
/// Where a tip is: at an edge or corner of the window (1, 1 is the upper right), how far from it, and how wide. Without
/// a width it is one line.
/// </summary>
public readonly record struct TipPlace(Vector2 Edge, Vector2 Away, float Width = 0);
