/*
 * Resolves a beam's shot in a single call and then draws it. `RunActions` settles where the beam
 * ends and starts, passes the hit to `Frames.MissileHit`, and only then hands over to `ShowBeam`,
 * unless frames are being skipped, so the hit doesn't depend on the drawing. Each path leads to
 * `RemoveAndCleanup`, at once or when the launch animation has ended, because the hit is told not
 * to destroy the object.
 */
using System.Numerics;

namespace Quorvane.Game;

/// <summary>A beam: it strikes in the step in which it is fired. Only a cloak makes it miss.</summary>
public partial class LaserMissileEntity : MissileEntity
{
    /// <summary>How much longer a beam is if nothing stops it.</summary>
    private const float UnstoppedFactor = 5;

    public override GameEntityType GameEntityType => GameEntityType.Laser;

    /// <summary>The place that the beam hits. Its object stays at the muzzle.</summary>
    public override Vector3 StrikePlace => shootTargetLocation.ConvertToVector3();

    public override void RunActions()
    {
        var (start, design) = (recordStartLocalPosition, missileDesign!);
        // The cloak and the shield are read before `MissileHit`, so the beam is judged by the
        // state it met.
        var isCloaked = EnemyShip.Cloaking;
        var hitShip = targetRoom?.ShipBattleEntity;
        var hitShield = !isFriendly && hitShip is { } shielded
            && (shielded.AvailableShield > 0 || shielded.HasDroneShields) && design.MissileType == MissileType.Laser;
        var pierces = design.MissileEffect == MissileEffect.Pierce;
        // Only a hostile laser that doesn't pierce and isn't aimed at a craft ends at the shield's
        // hit position; other beams go to the recorded target.
        if (targetCraft != null || pierces || isFriendly || design.MissileType != MissileType.Laser)
            shootTargetLocation.Set(recordTargetLocalPosition);
        else shootTargetLocation.Set((hitShip ?? EnemyShip).GetShieldHitPosition(recordTargetLocalPosition, start));

        // Straight up or down, a beam ends after a tenth of the distance.
        if (shootTargetLocation.x == start.x)
            shootTargetLocation.Set(Vector2Double.MoveTowards(start, shootTargetLocation,
                Vector2Double.Distance(start, shootTargetLocation) / 10));
        // The quotient loses the direction: from (0, 0) towards (-100, 100) it is -1, or -45
        // degrees, the same as towards (100, -100). `side` and, in `ShowBeam`, `pointsLeft` bring
        // back left and right.
        var angle = BattleMath.Atan((shootTargetLocation.y - start.y) / (shootTargetLocation.x - start.x));
        shootStartLocation.Set(start);
        if (firingRoom?.RoomDesign is { } room)
        {
            var side = start.x < shootTargetLocation.x ? 0.5 : -0.5;
            shootStartLocation.Set(start.x + BattleMath.Cos(angle) * (Grid.GRID_WIDTH * room.Columns * Muzzle * side),
                start.y + BattleMath.Sin(angle) * (Grid.GRID_WIDTH * room.Rows * Muzzle * side));
        }
        Position.Set(shootStartLocation);
        Place();
        PlayLaunchSound();
        // The object has to outlast the hit, as `ShowBeam` may put the launch animation on it.
        Frames.MissileHit(this, hitShield, destroy: false, removeRegister: true, checkPierce: pierces);
        if (Frames.frameSkipping) RemoveAndCleanup(destroy: true);
        else ShowBeam(design, (float)(angle * Vector2Double.DegreesPerRadian), misses: isCloaked && !isFriendly);
    }

    private void ShowBeam(MissileDesign design, float angle, bool misses)
    {
        var look = design.Metadata;
        var effects = BattleController.Instance!.effects;
        var ship = targetRoom?.ShipBattleEntity ?? EnemyShip;
        // Without a delay the shots of a volley are fired together, so only the first one shows a
        // launch.
        var isLaterShot = shotInVolley > 1 && design.VolleyDelay == 0;
        var pointsLeft = shootTargetLocation.x < recordStartLocalPosition.x;
        var hasOwnLook = look is { DisableDefaultLaserAnimation: true };
        if (!hasOwnLook || shotInVolley == 1 || design.VolleyDelay > 0)
        {
            // A length of 200 becomes 1000 when the beam misses. The shield is looked at after the
            // hit here, unlike in `RunActions`.
            var length = (float)Vector2Double.Distance(shootStartLocation, shootTargetLocation);
            // The shield of a drone doesn't shorten the beam.
            if (misses
                    || look is { ExtendLaserBeamDistance: true } && (ship.AvailableShield <= 0 || ship.HasDroneShields))
                length *= UnstoppedFactor;
            ShowEffect(effects.laserBeamPool,
                WithSkin(design.QvAnimation ?? AnimationManager.Instance.GetAnimationByKey("RedLaserAnimation")),
                shootStartLocation.ConvertToVector3(), FlightTint, beam =>
                {
                    // A length of 200 and a picture 50 wide give a scale of 4, or -4 to the left,
                    // where mirroring supplies the direction that the angle lacks. The test on the
                    // width avoids a division by zero.
                    if (beam.Width > 0)
                        beam.LocalScale = new Vector3(length / beam.Width * (pointsLeft ? -1 : 1),
                            look is { EnvelopExplosionSizeToShip: true } && beam.Height > 0
                                ? (float)ship.Height / beam.Height
                                : 1,
                            1);
                    beam.LocalRotation = angle;
                });
        }
        if (!misses)
        {
            ShowEffect(effects.laserExplosionPool,
                WithSkin(design.HitQvAnimation ?? AnimationManager.Instance.GetAnimationByKey("LaserHitExplosion")),
                shootTargetLocation.ConvertToVector3(), HitTint);
            effects.CreateLightFlashOnce(shootTargetLocation.ConvertToVector3());
            if (design.HitSoundFileId != 0)
                SoundManager.Instance.PlaySound(design.HitSoundFileId, shootTargetLocation.ConvertToVector3(),
                    isGlobal: false);
        }
        if (firingRoom is { Room.RoomType: not RoomType.AntiCraft } room) room.RotateLauncher(angle);
        if (isLaterShot || hasOwnLook)
        {
            // No launch animation is started on this path, so cleanup can't wait for its end.
            RemoveAndCleanup(destroy: true);
            return;
        }
        var launch = AnimationManager.AddAnimationToObject(Object,
            WithSkin(design.LaunchQvAnimation ?? AnimationManager.Instance.GetAnimationByKey("ShipLaserFireLv1")),
            nativeSize: true);
        Object.LocalRotation = angle;
        Object.LocalScale = new Vector3(pointsLeft ? -1 : 1,
            look is { EnvelopExplosionSizeToShip: true } && Object.Height > 0 ? (float)ship.Height / Object.Height : 1,
            1);
        ChangeColor(LaunchTint);
        // Cleanup hangs on the end of this animation, so it mustn't loop. Handlers that were there
        // before are dropped, which leaves this one alone.
        launch.Loops = false;
        launch.Ended.Clear();
        launch.Ended.Add(launch, () => RemoveAndCleanup(destroy: true));
    }
}
