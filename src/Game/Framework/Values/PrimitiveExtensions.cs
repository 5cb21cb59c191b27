namespace Quorvane.Game;

public static partial class PrimitiveExtensions
{
    private static readonly double[] Tens = [1, 10, 100, 1000, 1e4, 1e5, 1e6];

    /// <summary>Rounded up when more than 0.49999 of the last digit is left over.</summary>
    public static double RoundToDigits(this double f, int d)
    {
        var power = (uint)d < Tens.Length ? Tens[d] : BattleMath.Pow(10, d);
        return BattleMath.Round(f * power) / power;
    }

    public static int RoundToInt(this double f) => BattleMath.ToInt(BattleMath.Round(f));

    /// <summary>Hundredths, the unit of hit points and of most other stats.</summary>
    public static int ConvertTo3DigitInt(this double v) => RoundToInt(v * 100);

    /// <summary>Works in single precision, on which battles depend. Else the same as for a double.</summary>
    public static int ConvertTo3DigitInt(this float v)
    {
        var hundredths = v * 100;
        var below = MathF.Floor(hundredths);
        return BattleMath.ToInt(hundredths > below + 0.49999f ? MathF.Ceiling(hundredths) : below);
    }

    public static int ConvertTo3DigitInt(this int v) => v * 100;

    public static T[] SubArray<T>(this T[] data, int index, int length) => data.AsSpan(index, length).ToArray();
}
