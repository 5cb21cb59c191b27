/*
 * Restarts an object's particles and, once the given duration has passed, hands it back to its
 * pool.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Splinters and sparks where a room was hit.</summary>
public sealed class RoomDamageEffectController : PooledEffect
{
    public void ResetEffect(float duration)
    {
        foreach (var particles in Object.GetAll<Particles>())
        {
            particles.Clear();
            particles.Play();
        }
        Motion.After(this, duration, () =>
        {
            // If the object was in use, this records the battle frame from which its rest is
            // counted.
            InUse = false;
            Object.Active = false;
            BattleEffectsController.Instance.OrNull()?.roomDamageEffectPool.GiveBack(Object);
        });
    }
}
