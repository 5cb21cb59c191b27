/*
 * Holds a position with a room id, and gives the direction from one point to another; the degrees
 * are the radians converted.
 */
namespace Quorvane.Game;

/// <summary>A place on a grid, and the room it belongs to.</summary>
public sealed class Point : PersistanceObject
{
    private const double DegreesPerRadian = 57.29577951308232;

    public Point() { }

    public Point(double x, double y)
    {
        X = x;
        Y = y;
    }

    public double X { get; set; }
    public double Y { get; set; }
    [NotXml] public int RoomId { get; set; }

    /// <summary>
    /// The order of the points matters: from (0,0) to (0,1) is a quarter turn, 90 degrees, and
    /// swapping them gives the opposite direction.
    /// </summary>
    public static double GetRadianOfLineBetweenTwoPoints(Point p1, Point p2) =>
        BattleMath.Atan2(p2.Y - p1.Y, p2.X - p1.X);

    public static double GetAngleOfLineBetweenTwoPoints(Point p1, Point p2) =>
        GetRadianOfLineBetweenTwoPoints(p1, p2) * DegreesPerRadian;
}
