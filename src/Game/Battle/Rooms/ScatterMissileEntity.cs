/*
 * Flies a missile at a room along a path that first swings away and then closes in. ShootFrom
 * draws the two swing distances, and RunActions works out the position anew from frameCounter in
 * each step instead of adding up movements. Shots at craft, missed shots and shots without a room
 * are left to the base class, as are those that LostTarget has marked. Renew clears this state
 * before the object flies again.
 */
namespace Quorvane.Game;

/// <summary>A missile that swings back before it closes in.</summary>
public partial class ScatterMissileEntity : RocketMissileEntity
{
    /// <summary>The frame in which the swing ends and the approach begins.</summary>
    private const int HomingStart = 20;
    private const int StepsWithoutTurn = 40;

    private int xHomingDistance, yHomingDistance;

    /// <summary>The target is lost, and the missile flies on like a rocket.</summary>
    private bool ignorePathing;

    public override void Renew()
    {
        base.Renew();
        xHomingDistance = 0;
        yHomingDistance = 0;
        ignorePathing = false;
    }

    public override void ShootFrom(Vector2Double startPosition, Vector2Double targetPosition)
    {
        int x = missileDesign?.FlightArgumentX ?? 0, y = missileDesign?.FlightArgumentY ?? 0;
        // Integer arithmetic: x = 100 and a draw of 30 give 30 + 50 = 80.
        xHomingDistance = x * Frames.GetRandomNumberWithCurrentFrameByGlobalIndex(50) / 100 + x / 2;
        // The sign depends on the draw: with y = 100, 30 gives -40, 50 gives 0 and 70 gives 40.
        yHomingDistance = 2 * y * Frames.GetRandomNumberWithCurrentFrameByGlobalIndex(100) / 100 - y;
        base.ShootFrom(startPosition, targetPosition);
    }

    public override void RunActions()
    {
        if (targetCraft != null || ignorePathing || missed || targetRoom is not { } room)
        {
            base.RunActions();
            return;
        }
        // Read again in each step, so the path bends along with a room that moves.
        shootTargetLocation.Set(room.PositionInWorld);
        recordTargetLocalPosition.Set(shootTargetLocation);
        var (start, target) = (shootStartLocation, shootTargetLocation);
        // Only the horizontal distance counts. A cost of exactly 20 arrives here in frame 20, so
        // the approach in Swing never divides by zero.
        var frameCost = BattleMath.ToInt(Math.Abs((start.x - target.x) / speed));
        bool hit;
        if (frameCost >= 1 && frameCounter >= frameCost)
        {
            Position.Set(target);
            hit = true;
        }
        else
        {
            Swing(start, target, frameCost);
            hit = HasMissileHitShield;
        }
        Place();
        MissileUpdate(hit, StepsWithoutTurn);
    }

    protected override void LostTarget()
    {
        base.LostTarget();
        ignorePathing = true;
    }

    private void Swing(Vector2Double start, Vector2Double target, int frameCost)
    {
        var now = frameCounter;
        var side = start.x < target.x ? 1 : -1;
        if (side < 0) isMirrored = true;
        var rise = start.y >= target.y ? -1 : 1;
        int forward;
        double height;
        if (now < HomingStart)
        {
            // With xHomingDistance 80, frame 10 gives -80, frame 15 gives 20 - 80 = -60, and the
            // curve reaches 0 at frame 20, where the approach takes over without a jump.
            const double Half = HomingStart / 2.0;
            // It slows down on its way back, and then gathers speed forward.
            forward = BattleMath.ToInt(now < HomingStart / 2
                ? -(xHomingDistance * (Math.Sqrt(now) / Math.Sqrt(Half)))
                : (now - Half) * (now - Half) / (Half * Half) * xHomingDistance - xHomingDistance);
            height = start.y + BattleMath.ToInt(now / (double)HomingStart * yHomingDistance) * rise;
        }
        else
        {
            // Runs from 0 at frame 20 to 1 at frameCost; with a cost of 60, frame 40 gives 0.5.
            var share = (now - HomingStart) / (double)(frameCost - HomingStart);
            forward = BattleMath.ToInt(share * Math.Abs(start.x - target.x));
            var turningPoint = start.y + yHomingDistance * rise;
            var awayFromTarget = turningPoint < target.y ? -1 : 1;
            // The two signs cancel out towards the target: from 50 to 90, a share of 0.5 gives -20
            // * -1, so 70.
            height = turningPoint + BattleMath.ToInt(-share * Math.Abs(turningPoint - target.y)) * awayFromTarget;
        }
        Position.Set(start.x + side * forward, height);
    }
}
