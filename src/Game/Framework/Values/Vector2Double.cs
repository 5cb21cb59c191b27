/*
 * Holds a pair of doubles that is changed in place by Set, the indexer and Normalize, while the
 * operators and normalized leave their operands alone and return new instances. Components keep
 * double precision until a length is taken or a conversion is made, where they are rounded to
 * float.
 */
using System.Numerics;

namespace Quorvane.Game;

/// <summary>
/// Every position in a battle. Replays compare the outcome, so the steps that round to single precision must
/// stay as they are. Shared by reference: copy it before changing it, and never change <see cref="zero"/>.
/// </summary>
public sealed partial class Vector2Double(double newX, double newY)
{
    public double x = newX;
    public double y = newY;

    private static readonly Vector2Double zeroVector = new(0, 0);

    public Vector2Double(Vector2Double other) : this(other.x, other.y) { }
    public Vector2Double(Vector2 other) : this(other.X, other.Y) { }
    public Vector2Double(Vector3 other) : this(other.X, other.Y) { }

    public static Vector2Double zero => zeroVector;

    public double this[int index]
    {
        get => index switch { 0 => x, 1 => y, _ => throw OutOfRange() };
        set
        {
            switch (index)
            {
                case 0: x = value; break;
                case 1: y = value; break;
                default: throw OutOfRange();
            }
        }
    }

    /// <summary>
    /// Rounded to float, then widened again, so Normalize divides by the rounded length: (1, 1)
    /// gives about 1.41421354, not 1.41421356.
    /// </summary>
    public double magnitude => (float)Math.Sqrt(x * x + y * y);

    public float sqrMagnitude => (float)(x * x + y * y);

    public Vector2Double normalized
    {
        get
        {
            // Normalize overwrites its own instance, so it runs on a copy here.
            var copy = new Vector2Double(this);
            copy.Normalize();
            return copy;
        }
    }

    public void Set(double newX, double newY)
    {
        x = newX;
        y = newY;
    }

    public void Set(Vector2Double other) => Set(other.x, other.y);

    public void Normalize()
    {
        var length = magnitude;
        // (3, 4) has length 5 and becomes (0.6, 0.8). A length of 1e-5 or less, or NaN, fails the
        // test and gives (0, 0), which avoids a division by zero.
        if (length > 1e-5f) Set(x / length, y / length);
        else Set(0, 0);
    }

    /// <summary>
    /// Compares exactly, without tolerance: a vector with a NaN component doesn't even equal
    /// itself, and null throws.
    /// </summary>
    public bool Equals(Vector2Double other) => other.x == x && other.y == y;

    public Vector2 ConvertToVector2() => new((float)x, (float)y);

    public Vector3 ConvertToVector3() => new((float)x, (float)y, 0);

    public static Vector2Double operator +(Vector2Double a, Vector2Double b) => new(a.x + b.x, a.y + b.y);
    public static Vector2Double operator -(Vector2Double a, Vector2Double b) => new(a.x - b.x, a.y - b.y);
    public static Vector2Double operator *(Vector2Double a, double d) => new(a.x * d, a.y * d);
    public static Vector2Double operator *(double d, Vector2Double a) => a * d;
    /// <summary>
    /// A zero divisor doesn't throw: as usual for doubles, 1 / 0 gives infinity and 0 / 0 gives
    /// NaN.
    /// </summary>
    public static Vector2Double operator /(Vector2Double a, double d) => new(a.x / d, a.y / d);
    public static Vector2Double operator /(Vector2Double a, Vector2Double b) => new(a.x / b.x, a.y / b.y);

    /// <summary>Divides the vector by the number, whichever comes first.</summary>
    public static Vector2Double operator /(double d, Vector2Double a) => a / d;

    private static IndexOutOfRangeException OutOfRange() => new("Invalid Vector2 index!");
}
