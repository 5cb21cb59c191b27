using System.Globalization;

namespace Quorvane.Game;

// What .NET 11 does differently from 10. There, 1.2 becomes 1.1999999999999999555910790150, so fifty times that stays
// below 60. These give the results of 10, to the last bit.
public static partial class BattleMath
{
    private const int MaxPlaces = 28;

    /// <summary>1, 10, 100, … as far as the places of a decimal go.</summary>
    internal static readonly double[] PowersOfTen = [.. Enumerable.Range(0, MaxPlaces + 1).Select(static places =>
        double.Parse($"1E{places}", CultureInfo.InvariantCulture))];
    private static readonly decimal[] DecimalPowersOfTen =
    [
        .. Enumerable.Range(0, MaxPlaces + 1).Select(static places =>
            decimal.Parse($"1E{places}", NumberStyles.Float, CultureInfo.InvariantCulture)),
    ];

    /// <summary>Rounded to 15 digits.</summary>
    public static decimal ToDecimal(double value) => ToDecimal(value, digits: 15);

    /// <summary>Rounded to 7 digits.</summary>
    public static decimal ToDecimal(float value) => ToDecimal(value, digits: 7);

    public static double ToDouble(decimal value)
    {
        const double twoTo64 = 18446744073709551616d;
        Span<int> parts = stackalloc int[4];
        decimal.GetBits(value, parts);
        var low = (ulong)(uint)parts[1] << 32 | (uint)parts[0];
        var size = (low + (uint)parts[2] * twoTo64) / PowersOfTen[value.Scale];
        return value < 0 ? -size : size;
    }

    /// <summary>Rounded to some digits after the point.</summary>
    public static double RoundTo(double value, int digits, MidpointRounding halves = MidpointRounding.ToEven) =>
        Math.Round(value * PowersOfTen[digits], halves) / PowersOfTen[digits];

    private static decimal ToDecimal(double value, int digits)
    {
        if (value == 0) return 0;
        // Enough places to put all digits, or all but one, before the point. 19728 / 65536 is the logarithm of 2.
        var places = Math.Clamp(digits - 1 - ((Math.ILogB(value) + 1) * 19728 >> 16), 0, MaxPlaces);
        var whole = value * PowersOfTen[places];
        if (Math.Abs(whole) < PowersOfTen[digits - 1] && places < MaxPlaces)
        {
            whole *= 10;
            places++;
        }
        // Checked: infinity and not-a-number have no decimal.
        return checked((long)Math.Round(whole)) / DecimalPowersOfTen[places];
    }
}
