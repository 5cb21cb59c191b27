namespace Quorvane.Game;

public static partial class BattleMath
{
    private static readonly TwinDouble Ln2 = new(0.6931471805599453, 2.3190468138462996e-17);

    /// <summary>1, 1/3, 1/5, …</summary>
    private static readonly TwinDouble[] OddReciprocals = Coefficients(count: 17, k => 1 / (TwinDouble)(2 * k + 1));

    /// <summary>1, 1/2!, 1/3!, …</summary>
    private static readonly TwinDouble[] ExpCoefficients = Coefficients(count: 13, k => 1 / Factorial(k + 1));

    /// <summary>
    /// A power as the standard demands it: 1 for the power 0, not-a-number for a fractional power of a negative number.
    /// </summary>
    public static double Pow(double value, double power)
    {
        if (power == 0 || value == 1) return 1;
        if (double.IsNaN(value) || double.IsNaN(power)) return double.NaN;
        var size = Math.Abs(value);
        if (double.IsInfinity(power))
        {
            if (size == 1) return 1;
            var grows = power > 0 ? size > 1 : size < 1;
            return grows ? double.PositiveInfinity : 0;
        }

        var whole = Math.Floor(power) == power;
        var odd = whole && Math.Floor(power / 2) != power / 2;
        var sign = double.IsNegative(value) && odd ? -1.0 : 1.0;
        if (size == 0) return sign * (power > 0 ? 0 : double.PositiveInfinity);
        if (double.IsInfinity(size)) return sign * (power > 0 ? double.PositiveInfinity : 0);
        if (value < 0 && !whole) return double.NaN;

        var logarithm = LogOf(size);
        // An exponent beyond 800 gives infinity or 0 in any case, and its exact product could overflow itself.
        var exponent = logarithm.High * power;
        return sign * (Math.Abs(exponent) > 800 ? ExpOf(exponent) : ExpOf(logarithm * power));
    }

    public static double Exp(double value) => ExpOf(value);

    /// <summary>The natural logarithm.</summary>
    public static double Log(double value)
    {
        if (value == 0) return double.NegativeInfinity;
        if (value < 0 || double.IsNaN(value)) return double.NaN;
        return double.IsInfinity(value) ? value : LogOf(value).High;
    }

    private static double ExpOf(TwinDouble value)
    {
        if (double.IsNaN(value.High)) return double.NaN;
        // A double holds no larger and no smaller result.
        if (value.High > 710) return double.PositiveInfinity;
        if (value.High < -750) return 0;

        var doublings = Math.Floor(value.High / Ln2.High + 0.5);
        // The series is short for a sixteenth of the rest. Squaring the result four times makes up for that.
        var rest = (value - Ln2 * doublings) * (1 / 16.0);
        var result = 1 + rest * TwinDouble.Series(ExpCoefficients, rest);
        for (var i = 0; i < 4; i++) result *= result;
        // The power of two is multiplied in two steps, since 2^1024 and 2^-1074 don't fit into one factor.
        var half = (int)doublings / 2;
        return result.High * PowerOfTwo(half) * PowerOfTwo((int)doublings - half);
    }

    private static TwinDouble LogOf(double value)
    {
        var doublings = 0;
        // The exponent alone doesn't give the size of the smallest numbers.
        if (value < 1e-300)
        {
            value *= PowerOfTwo(60);
            doublings = -60;
        }
        var bits = BitConverter.DoubleToInt64Bits(value);
        doublings += (int)(bits >> 52) - 1023;
        var rest = BitConverter.Int64BitsToDouble((bits & 0xFFFFFFFFFFFFF) | (1023L << 52));
        // The series is shortest near 1, so the rest ranges from √½ to √2.
        if (rest > 1.4142135623730951)
        {
            rest /= 2;
            doublings++;
        }
        // ln r = 2 (s + s³/3 + s⁵/5 + …) with s = (r - 1) / (r + 1)
        var s = (rest - 1) / TwinDouble.Sum(rest, 1);
        return Ln2 * doublings + 2 * s * TwinDouble.Series(OddReciprocals, s * s);
    }

    private static double PowerOfTwo(int power) => BitConverter.Int64BitsToDouble((power + 1023L) << 52);

    private static TwinDouble Factorial(int n)
    {
        TwinDouble product = 1;
        for (var i = 2; i <= n; i++) product *= i;
        return product;
    }

    private static TwinDouble[] Coefficients(int count, Func<int, TwinDouble> coefficient) =>
        Enumerable.Range(0, count).Select(coefficient).ToArray();
}
