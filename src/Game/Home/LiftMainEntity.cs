namespace Quorvane.Game;

/// <summary>A lift car that travels along the lift rooms of its lane.</summary>
public partial class LiftMainEntity : GameEntity;
