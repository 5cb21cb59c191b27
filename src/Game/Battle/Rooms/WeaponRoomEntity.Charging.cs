/*
 * Shows a particle effect beside the room while the weapon charges. StartCharging creates or
 * reuses the effect and starts FollowRoom, which keeps it in place until EndCharging clears
 * _isCharging. The effect object survives between charges and goes only with the room.
 */
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The glow at the muzzle of a charging weapon. No step reads it.</summary>
public partial class WeaponRoomEntity
{
    private const double FollowSeconds = 0.05;

    private SceneObject? _chargingEffect;
    [NotState] private float chargeRadius;
    [NotState] private bool _isCharging;

    public virtual void StartCharging()
    {
        // RunActions calls this repeatedly while charging; the flag keeps a second FollowRoom from
        // starting.
        if (_isCharging || Frames.isUnseen || RoomDesign is not { } design) return;
        _isCharging = true;
        if (exteriorSprite is { } outside) chargeRadius = design.Metadata?.ChargingRadius ?? outside.Width / 2f;
        if (!_chargingEffect.IsAlive())
            _chargingEffect = Templates.Current.Get("ChargingParticle").Make(shipEntity!.particleLayer);
        foreach (var particles in _chargingEffect.GetAll<Particles>())
        {
            particles.StartColor = design.Metadata?.ChargingColor ?? Color.White;
            particles.Play();
        }
        Run(FollowRoom());
    }

    public virtual void EndCharging()
    {
        if (!_isCharging) return;
        _isCharging = false;
        // The effect may be gone or never made, and then there is nothing to stop.
        foreach (var particles in _chargingEffect.OrNull()?.GetAll<Particles>() ?? []) particles.Stop();
    }

    protected override void OnDestroyed() => _chargingEffect.OrNull()?.Destroy();

    private IEnumerator<Wait> FollowRoom()
    {
        while (_isCharging && _chargingEffect.IsAlive())
        {
            // The glow sits to the right of an attacker's room and to the left of a defender's.
            var side = ShipBattleEntity is { IsAttacker: true } ? chargeRadius : -chargeRadius;
            _chargingEffect.Position = new Vector3(Object.Position.X + side, Object.Position.Y, 0);
            yield return Wait.Seconds(FollowSeconds);
        }
    }
}
