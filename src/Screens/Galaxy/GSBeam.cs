/*
 * Draws one stretch of a journey by passing both end points and the colour on to its Route.
 */
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>A link of a ship's journey.</summary>
public sealed class GSBeam : Component
{
    public Route route = null!;

    public void StartFromPosToPos(Vector2 origin, Vector2 destination, Color color)
    {
        route.From = origin;
        route.To = destination;
        route.Color = color;
    }
}
