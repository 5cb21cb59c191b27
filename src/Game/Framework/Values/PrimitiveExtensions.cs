namespace Quorvane.Game;

public static partial class PrimitiveExtensions
{
    /// <summary>Rounded up when more than 0.49999 of the last digit is left over.</summary>
    public static double RoundToDigits(this double f, int d)
    {
        var power = d >= 0 && d < BattleMath.PowersOfTen.Length ? BattleMath.PowersOfTen[d] : BattleMath.Pow(10, d);
        return BattleMath.Round(f * power) / power;
    }

    public static int RoundToInt(this double f) => BattleMath.ToInt(BattleMath.Round(f));

    /// <summary>Hundredths, the unit of hit points and of most other stats.</summary>
    public static int ConvertTo3DigitInt(this double v) => RoundToInt(v * 100);
}
