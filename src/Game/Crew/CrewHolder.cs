using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Says on a list how the crew members in it look.</summary>
public sealed class CrewHolder : Component
{
    public Template figure = null!;
}
