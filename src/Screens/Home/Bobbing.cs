using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>Rises by one pixel and sinks again, as things floating in space do. Only the drawing moves.</summary>
public sealed class Bobbing : Component
{
    private const double Period = 3;

    protected override void OnFrame() =>
        Object.DrawOffset.Place = new Vector2(0, Clock.Current.Now % Period < Period / 2 ? 0 : 1);
}
