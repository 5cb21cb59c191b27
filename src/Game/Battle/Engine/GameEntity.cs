using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The scene object that shows a ship, a room, a crew member or another record.</summary>
public abstract partial class GameEntity : Component;
