/*
 * Steers a squadron from its launch to its orbit and then around it. SetInitialTarget chooses the
 * entry point, FlyToOrbit heads for it step by step, and ReachPosition notes the angle and the
 * frame of arrival. From then on AttackMove works out each position from these two and the current
 * frame, instead of adding up steps. Orbits around a ship are ellipses that PutOnOrbit and AngleOn
 * convert to and from an angle, while those around a spawner are circles that move with it.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The flight to the orbit, and around it. Attackers circle the enemy ship, defenders their own, and spawned squadrons
/// their spawner. The position in an orbit depends on the frame alone.
/// </summary>
public partial class CraftEntity
{
    private const int BASE_ATTACK_DISTANCE = 50;
    private const double BASE_SPAWN_ORBIT_DISTANCE = 150, FullCircle = 2 * Math.PI;

    /// <summary>Distances shorter than these count as 0: within a step, and to a target.</summary>
    private const double Nothing = 1e-9, AlmostNothing = 1e-6;

    /// <summary>
    /// The goal of the flight changes with the state: first the entry to the orbit, after arrival
    /// the target room, and on the way home the carrier.
    /// </summary>
    private readonly Vector2Double startLocation = new(0, 0), targetLocation = new(0, 0);

    /// <summary>The angle on the orbit at <see cref="QVCraft.ArrivedFrame"/>, in radians.</summary>
    private double EllipseStartAngle;
    /// <summary>
    /// Remembers that the angle was measured around a spawner, so that MoveOnOrbit notices when the
    /// spawner is gone.
    /// </summary>
    private bool _usesSpawnerParentOrbit;
    private int _flyFramesAfterLaunch;

    private bool IsOdd => (squadId & 1) != 0;
    private bool IsDefender => Design.CraftPathingType == CraftPathingType.Defend;
    private int OrbitDistance => Design.AttackDistance + BASE_ATTACK_DISTANCE;
    private ShipOrbit Orbit => (IsDefender ? ShipBattleEntity! : ShipBattleEntity!.enemyShipEntity).Orbit;

    /// <summary>The spawner that the squadron circles, while it lives.</summary>
    [LivesWithOwner]
    private CraftEntity? OrbitParent =>
        sourceEntity is CraftEntity
        {
            IsAlive: true,
            QVCraft.CraftDesign.CraftAttackType: CraftAttackType.Spawner
        } spawner
            ? spawner
            : null;

    public bool IsInAttackRange(Vector2Double targetPos) =>
        Vector2Double.Distance(Position, targetPos) <= Design.AttackRange;

    /// <summary>
    /// Squadrons from a carrier enter at the middle of the flight path, odd and even ones on
    /// different sides. One launched by a spawner, or by a squadron already in its orbit, takes its
    /// goal from where that squadron is.
    /// </summary>
    public void SetInitialTarget()
    {
        if (sourceEntity is CraftEntity source)
        {
            states = CraftStates.Fly;
            if (source.Design.CraftAttackType == CraftAttackType.Spawner || source.states == CraftStates.Attack)
            {
                ApplyOrbitTargetFromSourceCraftPosition(source);
                return;
            }
        }
        targetLocation.Set(Orbit.GetInnerCraftFlightPathMiddlePosition(IsOdd ? -1 : 1, OrbitDistance));
    }

    /// <summary>Moves the squadron to a beacon's place. From there it flies on to its orbit.</summary>
    public void RelocateToBeaconAndFlyToOrbit(CraftEntity beacon)
    {
        if (targetRoom is not { } room) return;
        Position.Set(beacon.Position);
        // The craft's own turn in this step may be over.
        Place();
        Appear();
        teleportStart = false;
        // A ramming squadron has no orbit, so it heads straight for the room from the beacon's
        // place.
        if (Design.CraftAttackType == CraftAttackType.Kamikaze)
        {
            states = CraftStates.Attack;
            targetLocation.Set(room.PositionInWorld);
            return;
        }
        states = CraftStates.Fly;
        ApplyOrbitTargetFromSourceCraftPosition(beacon);
    }

    /// <summary>Whether the squadron is at least as far from its goal as the beacon is from its own.</summary>
    public bool IsBehind(CraftEntity beacon) =>
        Vector2Double.Distance(beacon.Position, beacon.targetLocation) <= Vector2Double.Distance(Position,
            targetLocation);

    private void FlyToOrbit()
    {
        // Unlike OrbitParent, this doesn't ask whether the spawner is alive.
        var isChild = sourceEntity is CraftEntity { QVCraft.CraftDesign.CraftAttackType: CraftAttackType.Spawner };
        // The spawner moves, so the goal is worked out anew in each step.
        if (OrbitParent is { } spawner) ApplyOrbitTargetFromSourceCraftPosition(spawner);
        var left = Vector2Double.Distance(Position, targetLocation);
        // A spawned squadron has to fly at least one step before it can arrive, however close its
        // goal is.
        var arrives = left <= (float)_moveRate && (!isChild || _flyFramesAfterLaunch >= 1);
        if (!teleportStart && !arrives)
        {
            MoveToMidPoint();
            _flyFramesAfterLaunch++;
            return;
        }
        if (teleportStart)
        {
            PlayTeleportAnimation(Position);
            PlayTeleportAnimation(targetLocation);
            Appear();
        }
        // The last bit, at most one step long, is skipped by a jump to the goal. A spawned
        // squadron stays where it is instead, and its orbit begins at the angle it has there.
        if (teleportStart || !isChild) Position.Set(targetLocation);
        ReachPosition();
        if (targetRoom is { } room) targetLocation.Set(room.PositionInWorld);
        teleportStart = false;
    }

    /// <summary>
    /// Behind a spawner the goal lies on its circle, on the side of its target: from (100, 100)
    /// with the room at (400, 100) it is (250, 100). Otherwise the squadron takes the source's
    /// angle on the ship's orbit, but keeps its own distance. Without a target room the goal stays
    /// as it was.
    /// </summary>
    private void ApplyOrbitTargetFromSourceCraftPosition(CraftEntity source)
    {
        if (targetRoom is not { } own) return;
        if (source.Design.CraftAttackType == CraftAttackType.Spawner)
        {
            var (from, aim) = (source.Position, (source.targetRoom ?? own).PositionInWorld);
            double dx = aim.x - from.x, dy = aim.y - from.y;
            // A spawner right on its target gives no direction, so the middle of the ship is used.
            if (Math.Abs(dx) < AlmostNothing && Math.Abs(dy) < AlmostNothing && own.ShipBattleEntity is { } ship)
            {
                dx = ship.Orbit.InnerCenterPosition.x - from.x;
                dy = ship.Orbit.InnerCenterPosition.y - from.y;
            }
            var angle = BattleMath.Atan2(dy, dx);
            targetLocation.Set(from.x + BattleMath.Cos(angle) * BASE_SPAWN_ORBIT_DISTANCE,
                from.y + BattleMath.Sin(angle) * BASE_SPAWN_ORBIT_DISTANCE);
        }
        else PutOnOrbit(targetLocation, AngleOn(Orbit, source.OrbitDistance, source.Position));
    }

    /// <summary>
    /// Position must be final before this call, since the starting angle is measured from it.
    /// </summary>
    private void ReachPosition()
    {
        states = CraftStates.Attack;
        QVCraft.ArrivedFrame = Frames.currentFrame;
        _usesSpawnerParentOrbit = OrbitParent != null;
        EllipseStartAngle = OrbitParent is { } spawner
            ? BattleMath.Atan2(Position.y - spawner.Position.y, Position.x - spawner.Position.x)
            : AngleOn(Orbit, OrbitDistance, Position);
        ApplyOrbitEntryScale();
    }

    private void AttackMove()
    {
        double oldX = Position.x, oldY = Position.y;
        MoveOnOrbit();
        if (OrbitParent is { } spawner)
        {
            // The course is a quarter turn from the line to the spawner, so the spawner's own
            // movement doesn't tilt the craft. An even squadron to the right of it faces 90
            // degrees, an odd one -90.
            ApplyFlightFacing(Position.x - spawner.Position.x, Position.y - spawner.Position.y,
                across: IsOdd ? -Math.PI / 2 : Math.PI / 2);
            return;
        }
        double dx = Position.x - oldX, dy = Position.y - oldY;
        if (Math.Abs(dx) < Nothing && Math.Abs(dy) < Nothing) return;
        // Attackers are only turned; they keep the mirroring they got when they entered the orbit.
        if (IsDefender) ApplyFlightFacing(dx, dy);
        else if (!Frames.isUnseen) ShowFacing((float)BattleMath.Atan2(dy, dx) * Vector2Double.DegreesPerRadian);
    }

    private void MoveOnOrbit()
    {
        var (spawner, now) = (OrbitParent, Frames.currentFrame);
        // When the spawner is lost, the squadron changes once to the orbit around the ship, at the
        // angle where it is now. The frame is reset as well, or the old phase would carry it
        // further round.
        if (_usesSpawnerParentOrbit && spawner == null && targetRoom != null)
        {
            EllipseStartAngle = AngleOn(Orbit, OrbitDistance, Position);
            _usesSpawnerParentOrbit = false;
            QVCraft.ArrivedFrame = now;
            ApplyOrbitEntryScale();
        }
        if (spawner != null)
        {
            // A slowed spawner also slows the circling. With a spawner's rate of 4 and a flight
            // speed of 6 the speed is 6, so the circle of about 942 takes 157 frames.
            var speed = Math.Max(AlmostNothing, spawner._moveRate + Design.FlightSpeed / 3);
            var angle = EllipseStartAngle
                + Phase(Math.Max(1, BattleMath.ToInt(BASE_SPAWN_ORBIT_DISTANCE * FullCircle / speed)),
                    backwards: IsOdd);
            Position.Set(BattleMath.Cos(angle) * BASE_SPAWN_ORBIT_DISTANCE + spawner.Position.x,
                BattleMath.Sin(angle) * BASE_SPAWN_ORBIT_DISTANCE + spawner.Position.y);
            return;
        }
        var orbit = Orbit;
        // Uses the design's speed, so a slowdown doesn't change this orbit. With a width of 300, a
        // height of 100 and a speed of 8 the pace is 3, and a round takes 900 / 3 = 300 frames.
        var pace = Design.FlightSpeed * (orbit.InnerWidth / (orbit.InnerHeight + orbit.InnerWidth)) * 0.5;
        // Odd squadrons circle the opposite way to even ones, and defenders to attackers.
        var backwards = IsDefender ? !IsOdd : IsOdd;
        // An orbit takes as long as flying three times the width of the ship's body at this pace.
        PutOnOrbit(Position,
            EllipseStartAngle + Phase(Math.Max(1, BattleMath.ToInt(orbit.InnerWidth * 3 / pace)), backwards));

        // The angle flown since arrival: with a period of 300, frame 375 is 75 frames into the
        // second round, a quarter of a circle. The period must be at least 1.
        double Phase(int period, bool backwards)
        {
            var phase = (now - QVCraft.ArrivedFrame) % period / (double)period * FullCircle;
            return backwards ? -phase : phase;
        }
    }

    /// <summary>
    /// The distance is added to half the width and half the height, so the orbit keeps clear of the
    /// body on each side: a width of 300 and a distance of 80 reach 230 from the middle.
    /// </summary>
    private void PutOnOrbit(Vector2Double place, double angle)
    {
        var (orbit, distance) = (Orbit, OrbitDistance);
        place.Set(orbit.InnerCenterPosition.x + BattleMath.Cos(angle) * (orbit.InnerWidth * 0.5 + distance),
            orbit.InnerCenterPosition.y + BattleMath.Sin(angle) * (orbit.InnerHeight * 0.5 + distance));
    }

    /// <summary>
    /// The inverse of PutOnOrbit. Dividing by the half axes matters, as this isn't the plain angle
    /// to the place: with half axes of 200 and 100, a point 141 across and 71 up is at about 45
    /// degrees, not 27.
    /// </summary>
    private static double AngleOn(ShipOrbit orbit, double distance, Vector2Double place) => BattleMath.Atan2(
        (place.y - orbit.InnerCenterPosition.y) / (orbit.InnerHeight * 0.5 + distance),
        (place.x - orbit.InnerCenterPosition.x) / (orbit.InnerWidth * 0.5 + distance));
}
