namespace Quorvane.Game;

/// <summary>
/// Straight flight to an orbit, and steered flight at a room. In steered flight each step moves the
/// squadron along its heading.
/// </summary>
public partial class CraftEntity
{
    private const float MostTurn = 60;

    /// <summary>The distance and the angle to the target within which a squadron turns more sharply.</summary>
    private const double Near = 300, NearlyAhead = 120;

    /// <summary>The heading in degrees after steered flight.</summary>
    private float steeredAngle;

    /// <summary>The heading after straight flight. It has no length after steered flight.</summary>
    private readonly Vector2Double straightHeading = new(0, 0);

    /// <summary>
    /// The direction of flight in degrees, from 0 to 360. After straight flight to the left it is the opposite one,
    /// since the picture is mirrored. Straight flight changes it in every step and hardly ever needs it, so the angle
    /// is only reckoned for who asks.
    /// </summary>
    public float FacingAngle
    {
        get => straightHeading is { x: 0, y: 0 }
            ? steeredAngle
            : InCircle((float)(BattleMath.Atan2(straightHeading.y, straightHeading.x) * 180 / Math.PI));
        private set
        {
            steeredAngle = InCircle(value);
            straightHeading.Set(0, 0);
            ShowFacing(steeredAngle);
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
        var turn = Math.Min(MostTurn, _moveRate * 0.25 + 480 / (size * _moveRate));
        if (size < NearlyAhead && distanceToTarget < Near && room.ShipBattleEntity is not { Cloaking: true })
            turn = Math.Max(turn * 3, size * 0.25);
        var step = (float)turn;
        // It turns the shorter way round.
        var turnsClockwise = difference >= 0 ? size < 180 : size > 180;
        if (size <= step) FacingAngle = (float)desired;
        else FacingAngle = turnsClockwise ? heading - step : heading + step;
    }

    /// <summary>Mirrors a squadron that flies to the left. Its heading is kept as if it flew to the right.</summary>
    private void ApplyFlightFacing(double dx, double dy)
    {
        if (Math.Abs(dx) < Nothing && Math.Abs(dy) < Nothing) return;
        ShowMirrored(dx < 0);
        if (dx < 0) straightHeading.Set(-dx, -dy);
        else straightHeading.Set(dx, dy);
        if (!Frames.isUnseen) ShowFacing(FacingAngle);
    }

    private static float InCircle(float degrees) => degrees < 0 ? degrees % 360 + 360 : degrees % 360;
}
