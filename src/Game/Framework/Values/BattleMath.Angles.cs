namespace Quorvane.Game;

public static partial class BattleMath
{
    private static readonly TwinDouble Pi = new(Math.PI, 1.2246467991473532e-16);
    private static readonly TwinDouble HalfPi = Pi * 0.5;

    /// <summary>The difference between π/2 and the sum of both parts of <see cref="HalfPi"/>.</summary>
    private const double HalfPiRemainder = -1.4973849048591833e-33;

    /// <summary>1, 1/3!, 1/5!, … and 1, 1/2!, 1/4!, …</summary>
    private static readonly TwinDouble[] SineCoefficients = Coefficients(count: 13, k => 1 / Factorial(2 * k + 1));
    private static readonly TwinDouble[] CosineCoefficients = Coefficients(count: 13, k => 1 / Factorial(2 * k));

    public static double Sin(double radians) => Wave(radians, quarters: 0);

    public static double Cos(double radians) => Wave(radians, quarters: 1);

    public static double Atan(double value) => Atan2(value, 1);

    /// <summary>The direction of (x, y) in radians, from -π to π.</summary>
    public static double Atan2(double y, double x)
    {
        if (double.IsNaN(x) || double.IsNaN(y)) return double.NaN;
        double width = Math.Abs(x), height = Math.Abs(y);
        var angle = height > width ? HalfPi - AtanOfRatio(width, height) : AtanOfRatio(height, width);
        if (double.IsNegative(x)) angle = Pi - angle;
        return double.IsNegative(y) ? -angle.High : angle.High;
    }

    public static double Acos(double cosine) => 2 * Atan2(Math.Sqrt(1 - cosine), Math.Sqrt(1 + cosine));

    /// <summary>The sine of an angle that is turned further by some quarters of a circle.</summary>
    private static double Wave(double radians, int quarters)
    {
        if (!double.IsFinite(radians)) return double.NaN;
        // An angle beyond 1e15 has lost its direction to rounding, so a rough remainder is good enough.
        if (Math.Abs(radians) > 1e15) radians %= 2 * Math.PI;

        var turned = Math.Floor(radians / HalfPi.High + 0.5);
        var rest = radians - TwinDouble.Product(turned, HalfPi.High) - TwinDouble.Product(turned, HalfPi.Low)
            - turned * HalfPiRemainder;
        var square = -(rest * rest);
        var quarter = ((int)(turned - 4 * Math.Floor(turned / 4)) + quarters) & 3;
        var wave = (quarter & 1) == 0
            ? rest * TwinDouble.Series(SineCoefficients, square)
            : TwinDouble.Series(CosineCoefficients, square);
        return quarter < 2 ? wave.High : -wave.High;
    }

    /// <summary>The arc tangent of a / b, for a ≤ b.</summary>
    private static TwinDouble AtanOfRatio(double a, double b)
    {
        if (a == 0) return 0;
        if (double.IsInfinity(b)) return double.IsInfinity(a) ? HalfPi * 0.5 : 0;
        // A TwinDouble multiplies the halves of its numbers. Those of very large and very small ones
        // would leave the range.
        var scale = 1.0;
        if (b > 1e280) scale = PowerOfTwo(-600);
        else if (b < 1e-280) scale = PowerOfTwo(600);
        var tangent = (TwinDouble)(a * scale) / (b * scale);
        // Halving the angle twice brings it to where the series is short.
        for (var i = 0; i < 2; i++) tangent /= 1 + TwinDouble.Sqrt(1 + tangent * tangent);
        return 4 * tangent * TwinDouble.Series(OddReciprocals, -(tangent * tangent));
    }
}
