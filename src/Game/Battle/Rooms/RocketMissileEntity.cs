/*
 * Moves a shot in a straight line from the muzzle to a craft or room and settles whether it hits.
 * ShootFrom places it, then RunActions runs once per frame: it picks the aim, FlyTowards takes a
 * step and tests the shield, and MissileUpdate either calls TargetHit or turns the shot. A miss
 * sets missed, after which the shot only flies on until its timer runs out. Renew must clear the
 * timer and shield flags before a shot is used again.
 */
namespace Quorvane.Game;

/// <summary>A shot that flies straight at its target.</summary>
public partial class RocketMissileEntity : MissileEntity
{
    private const int MissFrames = 140;

    private int missileMissTimer;
    private bool hitShield, pierceShield;

    public override GameEntityType GameEntityType => GameEntityType.Rocket;

    public override void Renew()
    {
        base.Renew();
        missileMissTimer = 0;
        hitShield = false;
        pierceShield = false;
    }

    public override void ShootFrom(Vector2Double startPosition, Vector2Double targetPosition)
    {
        base.ShootFrom(startPosition, targetPosition);
        PlayLaunchSound();
        // This start remains in use if there is no firing room with a design.
        shootStartLocation.Set(startPosition);
        if (firingRoom?.RoomDesign is { } room)
        {
            // The arctangent of a slope can't tell left from right, so side supplies the
            // direction. For a target straight to the left the angle is 0 and side is -1, which
            // moves the muzzle left.
            var angle =
                (float)BattleMath.Atan((targetPosition.y - startPosition.y) / (targetPosition.x - startPosition.x));
            var side = startPosition.x < targetPosition.x ? 1 : -1;
            shootStartLocation.Set(startPosition.x
                + (float)BattleMath.Cos(angle) * (float)(side * Grid.GRID_WIDTH * room.Columns * Muzzle / 2),
                startPosition.y
                + (float)BattleMath.Sin(angle) * (float)(side * Grid.GRID_WIDTH * room.Rows * Muzzle / 2));
        }
        Position.Set(shootStartLocation);
        Place();
        ShowLaunch();
    }

    public override void RunActions()
    {
        if (missed)
        {
            // A missed shot moves for 140 frames and dies in the next one.
            if (missileMissTimer < 1) MissileDeath();
            else
            {
                missileMissTimer--;
                MoveForward();
            }
            return;
        }
        if (targetCraft is { IsAlive: true } craft) recordTargetLocalPosition.Set(craft.Position);
        else
        {
            // The craft is gone. A shot that also has a target room goes on to that room from
            // here; one without looks for another craft and doesn't move in this frame.
            if (targetCraft != null || targetType == TargetType.Craft)
            {
                if (targetRoom == null)
                {
                    LostTarget();
                    return;
                }
                targetCraft = null;
                targetType = TargetType.SingleRoom;
                isRedirected = false;
            }
            if (targetRoom is { } room) recordTargetLocalPosition.Set(room.PositionInWorld);
        }
        var hit = FlyTowards(recordTargetLocalPosition, missileDesign?.FlownSpeed ?? 0);
        Place();
        MissileUpdate(hit, distanceLock: 1);
    }

    /// <summary>
    /// Only lasers aimed at a hostile ship's room are stopped by a shield, and only while the ship
    /// is uncloaked and has shield left.
    /// </summary>
    protected bool HasMissileHitShield => targetCraft == null && !isFriendly && targetRoom?.ShipBattleEntity is { } ship
        && !EnemyShip.Cloaking && missileDesign!.MissileType == MissileType.Laser
        && ship.IsPointInShield(Position.x, Position.y) && ship.AvailableShield > 0;

    /// <summary>Reused shots aim at the origin until they have a target.</summary>
    private bool HasAim => recordTargetLocalPosition is not { x: 0, y: 0 };

    /// <summary>
    /// A shot that has reached its target or a shield hits or misses now; any other one turns towards its target.
    /// </summary>
    /// <param name="distanceLock">The last steps before the target, in which the shot keeps its heading.</param>
    protected void MissileUpdate(bool missileHit, int distanceLock)
    {
        if (missileHit)
        {
            TargetHit();
            return;
        }
        var aim = recordTargetLocalPosition;
        // Close to the aim both differences shrink towards zero and the slope would swing wildly
        // or become 0 / 0, so it is left alone there.
        if (Vector2Double.Distance(aim, Position) > speed * distanceLock)
        {
            slope = (aim.y - Position.y) / (aim.x - Position.x);
            ShowHeading();
        }
        if (!HasAim) LostTarget();
    }

    /// <summary>Reacts to the loss of the target. A shot that was meant for a craft looks for another one.</summary>
    protected virtual void LostTarget()
    {
        isRedirected = false;
        if (targetType == TargetType.Craft)
        {
            // NextCraft measures from the lost craft, so targetCraft must not be cleared before
            // this call.
            if (NextCraft() is { } next) targetCraft = next;
            else MissileMissed(showMissText: true);
        }
        else if (targetRoom == null) targetCraft = null;
    }

    /// <summary>Flies on for a frame. True if the shot has reached its target, or a shield that stops it.</summary>
    private bool FlyTowards(Vector2Double aim, int pace)
    {
        // The last step lands exactly on the aim, so the shot can't overshoot it.
        if (Vector2Double.Distance(Position, aim) <= pace)
        {
            Position.Set(aim);
            return true;
        }
        double x = Position.x, y = Position.y;
        // The absolute slope gives an angle without direction; the comparisons below choose the
        // signs. From (0, 0) towards (-30, 40) at pace 5, dx is 3 and dy is 4, so the shot moves
        // to (-3, 4).
        var angle = BattleMath.Atan(Math.Abs((y - aim.y) / (x - aim.x)));
        if (x > aim.x) isMirrored = true;
        var (dx, dy) = (BattleMath.Cos(angle) * pace, BattleMath.Sin(angle) * pace);
        Position.Set(x > aim.x ? x - dx : x + dx, y > aim.y ? y - dy : y + dy);
        // The shield is met once per flight. After that hitShield is set, and a shot that has
        // pierced flies on without another test.
        if (hitShield || !HasMissileHitShield) return false;
        hitShield = true;
        // Equal strength is enough to pierce: 5 gets through a shield of 5 but is stopped by one
        // of 6.
        if (missileDesign is not { MissileEffect: MissileEffect.Pierce, MissileEffectArgument: var strength }
                || strength < EnemyShip.AvailableShield)
            return true;
        // The shield takes its hit while the shot stays in flight. The call comes first, so it
        // still sees the shot's old maxDamage; the rest of the flight is limited to the piercing
        // strength.
        Frames.MissileHit(this, hitShield: true, destroy: false, removeRegister: false, checkPierce: false);
        pierceShield = true;
        maxDamage = strength;
        return false;
    }

    private void TargetHit()
    {
        var isCloaked = EnemyShip.Cloaking;
        var isRocket = missileDesign!.MissileType == MissileType.Rocket;
        // A shot that has pierced the shield no longer counts as striking it, and goes on to the
        // room behind.
        var strikesShield = hitShield && !pierceShield && !isFriendly;
        var alwaysHits = isFriendly || targetCraft != null;
        // A cloaked ship is missed without asking for evasion, unless the shot strikes its shield.
        // Friendly shots and shots at craft hit in either case.
        var findsNothing = isCloaked && !strikesShield;
        // Evasion draws a number, so it is asked last, and only if nothing else decides.
        var hits = alwaysHits || !findsNothing && !ShouldDodge;
        Count(hits, isRocket);
        if (hits)
        {
            var damage = Math.Abs(missileDesign.HullDamage) + Math.Abs(missileDesign.SystemDamage)
                + Math.Abs(missileDesign.CharacterDamage);
            // The EMP picture needs an EMP length above the summed damage: with damages of 2, 1
            // and 0, a length of 4 shows it and 3 doesn't.
            Explode(empEffect: damage < missileDesign.EMPLength);
            Frames.MissileHit(this, strikesShield, destroy: true, removeRegister: true, checkPierce: false);
            return;
        }
        if (MissileReport is { } report) report.missed = true;
        MissileMissed(showMissText: !isCloaked);
    }

    private void MissileMissed(bool showMissText)
    {
        // From the next frame on this flag sends RunActions into its countdown, so the target is
        // no longer followed.
        missed = true;
        missileMissTimer = MissFrames;
        if (showMissText) BattleController.Instance!.effects.MissEffect(this);
    }

    private void MoveForward()
    {
        var pace = missileDesign?.FlownSpeed ?? 0;
        if (pace < 1) return;
        // A mirrored shot's heading is turned by half a circle: heading 0 then means 180 degrees,
        // a flight to the left.
        var angle = (heading + (isMirrored ? 180 : 0)) * Vector2Double.RadiansPerDegree;
        Position.Set(Position.x + BattleMath.Cos(angle) * pace, Position.y + BattleMath.Sin(angle) * pace);
        Place();
    }

    private void MissileDeath()
    {
        missed = false;
        missileMissTimer = 0;
        // The explosion reads the shot's position and rotation, so it comes before the removal.
        Explode(empEffect: false);
        Frames.RemoveFromObjectRegister(this);
        RemoveAndCleanup(destroy: true);
    }

    /// <summary>
    /// The enemy craft that is nearest to the shot. It must be closer than the range of the room that fired, less the
    /// distance to the lost craft.
    /// </summary>
    private CraftInterface? NextCraft()
    {
        if (firingRoom is not AntiCraftRoomEntity { RoomDesign: { } design } || targetCraft is not { } lost)
            return null;
        // With a design range of 500 and the lost craft 120 away, a new craft must be closer than
        // 380.
        var range = design.Range - Vector2Double.Distance(lost.Position, Position);
        CraftInterface? nearest = null;
        if (range <= 0) return null;
        foreach (var squadron in Frames.GetCandidateTargetCraftOfTargetShip(EnemyShip))
        {
            foreach (var craft in squadron.craftParts)
            {
                var place = craft.Position;
                float dx = (float)place.x - (float)Position.x, dy = (float)place.y - (float)Position.y;
                var distance = MathF.Sqrt(dx * dx + dy * dy);
                // The range shrinks to the distance of each craft found, so the last one kept is
                // the nearest. Of two at equal distance the first stays.
                if (distance >= range) continue;
                nearest = craft;
                range = distance;
            }
        }
        return nearest;
    }

    private void Count(bool hits, bool isRocket)
    {
        // Without a report for the enemy ship nothing is counted, not even for the firing room or
        // squadron.
        if (EnemyShip.ShipReport is not { } enemy) return;
        var room = firingRoom?.QVBattleRoom?.RoomReport;
        var squadron = firingCraft?.hostEntity.CraftReport;
        if (isRocket)
        {
            if (hits) enemy.missileHits++;
            else enemy.missileDodges++;
            if (room != null && hits) room.missilesHit++;
            else if (room != null) room.missilesMissed++;
            if (squadron != null && hits) squadron.missilesHit++;
            else if (squadron != null) squadron.missilesMissed++;
            return;
        }
        if (hits) enemy.shotHits++;
        else enemy.shotDodges++;
        if (room != null && hits) room.shotsHit++;
        else if (room != null) room.shotsMissed++;
        if (squadron != null && hits) squadron.shotsHit++;
        else if (squadron != null) squadron.shotsMissed++;
    }
}
