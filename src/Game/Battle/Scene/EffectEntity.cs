namespace Quorvane.Game;

/// <summary>A beam, an explosion, smoke.</summary>
public sealed class EffectEntity : PooledEffect
{
    protected override int Rest => 10;
}
