namespace Quorvane.Game;

/// <summary>A picture of a beam, an explosion or smoke.</summary>
public sealed class EffectEntity : PooledEffect
{
    protected override int Rest => 10;
}
