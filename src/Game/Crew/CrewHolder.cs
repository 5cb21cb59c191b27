using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Tells a list how to show its crew members.</summary>
public sealed class CrewHolder : Component
{
    public Template figure = null!;
}
