using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Lets the hull's skin show on a room's outer part.</summary>
public sealed class RoomExterior : Component
{
    public SceneObject skinMask = null!;
    public SceneObject skin = null!;
}
