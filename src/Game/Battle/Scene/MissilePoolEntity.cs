namespace Quorvane.Game;

/// <summary>The place of a missile in its pool.</summary>
public sealed class MissilePoolEntity : PooledEffect;
