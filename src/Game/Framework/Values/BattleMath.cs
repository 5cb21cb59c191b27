namespace Quorvane.Game;

/// <summary>
/// The mathematics of battles. A replay on another machine must arrive at the same bits, which the platform's own
/// functions don't promise; these do. <see cref="Math"/> may be used for roots, floors, ceilings, roundings to whole
/// numbers and comparisons only.
/// </summary>
public static partial class BattleMath
{
    /// <summary>
    /// Truncated toward zero and kept within the limits. Not-a-number gives 0, infinity the smallest integer.
    /// </summary>
    public static int ToInt(double value) =>
        value is > int.MinValue and < int.MaxValue ? (int)value : WithinLimits(value);

    /// <summary>The next whole number up when the fraction exceeds 0.49999, otherwise the one below.</summary>
    public static double Round(double value)
    {
        var below = Math.Floor(value);
        return value > below + 0.49999 ? Math.Ceiling(value) : below;
    }

    /// <summary>The remainder of a division, with the sign of the value. By 0, it is the value itself.</summary>
    public static int Remainder(int value, int divisor) => divisor switch
    {
        0 => value,
        // The remainder is always 0. The processor refuses to divide the smallest integer by -1.
        -1 => 0,
        _ => value % divisor,
    };

    /// <summary>
    /// The shuffle behind random draws that both sides repeat: start + number^1.1 × factor, wrapped to 32 bits, modulo
    /// <paramref name="modulus"/>. If the wrapped sum is negative, so is the result.
    /// </summary>
    public static int Shuffle(int start, int number, int factor, int modulus) =>
        Remainder(unchecked(start + ToInt(Pow(number, 1.1) * factor)), modulus);

    private static int WithinLimits(double value) => value switch
    {
        double.PositiveInfinity => int.MinValue,
        >= int.MaxValue => int.MaxValue,
        <= int.MinValue => int.MinValue,
        _ => 0,
    };
}
