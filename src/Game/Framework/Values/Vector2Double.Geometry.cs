/*
 * Plane geometry on vectors: distances, angles, steps towards a target and offsets by an angle.
 * Coordinates are doubles, but several results are narrowed to float at fixed points, and moving a
 * cast can change the bits that a replay must reproduce. Sines, cosines and arc cosines therefore
 * come from BattleMath, which works in radians, with the two constants converting from and to
 * degrees.
 */
namespace Quorvane.Game;

public sealed partial class Vector2Double
{
    internal const float RadiansPerDegree = 0.017453292f;
    internal const float DegreesPerRadian = 57.29578f;

    public static double Distance(Vector2Double a, Vector2Double b)
    {
        double dx = a.x - b.x, dy = a.y - b.y;
        return Math.Sqrt(dx * dx + dy * dy);
    }

    public static float Dot(Vector2Double lhs, Vector2Double rhs) => (float)(lhs.x * rhs.x + lhs.y * rhs.y);

    /// <summary>The angle between two directions in degrees, without a sign.</summary>
    public static float Angle(Vector2Double from, Vector2Double to)
    {
        var denominator = (float)Math.Sqrt((double)from.sqrMagnitude * to.sqrMagnitude);
        // A vector of length zero has no direction; returning 0 avoids dividing by zero.
        if (denominator < 1e-15f) return 0;
        // Rounding can push the quotient slightly past 1, and Acos would then take the root of a
        // negative number and return not-a-number.
        var cosine = Math.Clamp(Dot(from, to) / denominator, -1, 1);
        return (float)BattleMath.Acos(cosine) * DegreesPerRadian;
    }

    /// <summary>Returns <paramref name="target"/> itself, not a copy, once it is within reach.</summary>
    public static Vector2Double MoveTowards(Vector2Double current, Vector2Double target, double maxDistanceDelta)
    {
        double dx = target.x - current.x, dy = target.y - current.y;
        var square = dx * dx + dy * dy;
        // Comparing squares avoids a root, and a square of 0 must not reach the division. From (0,
        // 0) to (3, 4) with a step of 2, 25 exceeds 4, so the result is (1.2, 1.6). A negative
        // step moves away from the target.
        if (square == 0 || maxDistanceDelta >= 0 && square <= maxDistanceDelta * maxDistanceDelta) return target;
        // Rounded to single precision on purpose: a replay must come to the same place.
        double distance = (float)Math.Sqrt(square);
        return new Vector2Double(dx / distance * maxDistanceDelta + current.x,
            dy / distance * maxDistanceDelta + current.y);
    }

    /// <summary>
    /// Angle 0 points along x and 90 along y.
    /// </summary>
    public static Vector2Double GetPositionOffsetByAngle(Vector2Double position, float angleInDegrees, float distance)
    {
        var radians = angleInDegrees * RadiansPerDegree;
        var offsetX = (float)BattleMath.Cos(radians) * distance;
        var offsetY = (float)BattleMath.Sin(radians) * distance;
        return new Vector2Double(position.x + offsetX, position.y + offsetY);
    }
}
