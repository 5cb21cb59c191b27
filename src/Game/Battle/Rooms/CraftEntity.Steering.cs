namespace Quorvane.Game;

/// <summary>
/// Straight flight to an orbit, and steered flight at a room. In steered flight each step moves the
/// squadron along its heading.
/// </summary>
public partial class CraftEntity
{
    private const float MaxTurn = 60;

    /// <summary>The distance and the angle to the target within which a squadron turns more sharply.</summary>
    private const double Near = 300, NearlyAhead = 120;

    /// <summary>The heading in degrees after steered flight.</summary>
    private float steeredAngle;

    /// <summary>
    /// The last movement of a squadron that isn't steered, and the angle at which it flies across it. After steered
    /// flight the movement has no length.
    /// </summary>
    private readonly Vector2Double way = new(0, 0);
    private double acrossWay;

    /// <summary>
    /// The direction of flight in degrees, from 0 to 360. After a flight to the left that wasn't steered it is the
    /// opposite one, since the picture is mirrored. The movement changes in every step, so its angle is only worked out
    /// on request.
    /// </summary>
    public float FacingAngle
    {
        get
        {
            if (way is { x: 0, y: 0 }) return steeredAngle;
            var (dx, dy) = Heading;
            return NormalizeAngle(
                (float)((dx < 0 ? BattleMath.Atan2(-dy, -dx) : BattleMath.Atan2(dy, dx)) * 180 / Math.PI));
        }
        private set
        {
            steeredAngle = NormalizeAngle(value);
            way.Set(0, 0);
            ShowFacing(steeredAngle);
        }
    }

    private (double X, double Y) Heading
    {
        get
        {
            if (acrossWay == 0) return (way.x, way.y);
            var angle = BattleMath.Atan2(way.y, way.x) + acrossWay;
            return (BattleMath.Cos(angle), BattleMath.Sin(angle));
        }
    }

    private void MoveToMidPoint()
    {
        double x = Position.x, y = Position.y, rise = y - targetLocation.y, run = x - targetLocation.x;
        if (rise == 0 && run == 0) return;
        var angle = BattleMath.Atan(Math.Abs(rise / run));
        var (dx, dy) = (_moveRate * BattleMath.Cos(angle), _moveRate * BattleMath.Sin(angle));
        if (x > targetLocation.x) dx = -dx;
        if (y > targetLocation.y) dy = -dy;
        Position.Set(x + dx, y + dy);
        ApplyFlightFacing(dx, dy);
    }

    private void MoveToTarget(double distanceToTarget)
    {
        RotateTowardsTarget(distanceToTarget);
        ShowMirrored(mirrored: false);
        var angle = FacingAngle * Math.PI / 180;
        Position.Set(Position.x + _moveRate * BattleMath.Cos(angle), Position.y + _moveRate * BattleMath.Sin(angle));
    }

    /// <summary>Turns the squadron towards its target room, or towards home. Near it the turn is sharper.</summary>
    private void RotateTowardsTarget(double distanceToTarget)
    {
        var room = states == CraftStates.Return ? SourceRoomEntity : targetRoom;
        if (room == null) return;
        var aim = room.PositionInWorld;
        var desired = BattleMath.Atan2(aim.y - Position.y, aim.x - Position.x) * 180 / Math.PI;
        if (desired < 0) desired += 360;
        var heading = FacingAngle;
        var difference = heading - desired;
        var size = Math.Abs(difference);
        var turn = Math.Min(MaxTurn, _moveRate * 0.25 + 480 / (size * _moveRate));
        if (size < NearlyAhead && distanceToTarget < Near && room.ShipBattleEntity is not { Cloaking: true })
            turn = Math.Max(turn * 3, size * 0.25);
        var step = (float)turn;
        // It turns the shorter way round.
        var turnsClockwise = difference >= 0 ? size < 180 : size > 180;
        if (size <= step) FacingAngle = (float)desired;
        else FacingAngle = turnsClockwise ? heading - step : heading + step;
    }

    /// <summary>Mirrors a squadron that flies to the left. Its heading is kept as if it flew to the right.</summary>
    private void ApplyFlightFacing(double dx, double dy, double across = 0)
    {
        if (Math.Abs(dx) < Nothing && Math.Abs(dy) < Nothing) return;
        way.Set(dx, dy);
        acrossWay = across;
        if (Frames.isUnseen) return;
        ShowMirrored(Heading.X < 0);
        ShowFacing(FacingAngle);
    }

    private static float NormalizeAngle(float degrees) => degrees < 0 ? degrees % 360 + 360 : degrees % 360;
}
