using System.Security.Cryptography;
using System.Text;

namespace Quorvane.Game;

public static class StringExtensions
{
    public static string Md5Sum(this string text) =>
        Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));

    /// <summary>The checksum of a request: its values in the order that the action requires, and the salt.</summary>
    public static string OskwellEncryptString(this string text) => Md5Sum(text + Configuration.OskChecksum);

    public static string ReplaceFirst(this string text, string search, string replace)
    {
        var at = text.IndexOf(search, StringComparison.Ordinal);
        return at < 0 ? text : string.Concat(text.AsSpan(0, at), replace, text.AsSpan(at + search.Length));
    }

    /// <summary>
    /// A count in three digits: 1.24M. With <paramref name="showAll"/> it is always rounded toward zero, and written
    /// out where the short form would need two decimals: 1230000, but 1.2M. The last two arguments change nothing.
    /// </summary>
    public static string ToFormattedString(this long value, bool roundUp, bool truncateMillions = true,
        bool showAll = false, string format = "g", bool twoDecPlace = false)
    {
        var step = 1L;
        while (value / step is >= 1000 or <= -1000) step *= 10;
        var steps = value / step;
        if (showAll) return InFull(steps * step);

        var hasRest = value % step != 0;
        if (hasRest && roundUp && value > 0) steps++;
        else if (hasRest && !roundUp && value < 0) steps--;
        var shown = steps * step;
        var culture = LocalizationStringExtension.NumberCulture;
        if (shown > 999_999 && truncateMillions)
            return (shown / 1_000_000m).ToString("0.##", culture) + "millionSymbol".Translate();
        return shown < 1000
            ? shown.ToString("#,0", culture)
            : (shown / 1000m).ToString("0.##", culture) + "thousandSymbol".Translate();
    }

    public static string ToFormattedString(this int value, bool roundUp, bool truncateMillions = true,
        bool showAll = false, string format = "g", bool twoDecPlace = false) =>
            ToFormattedString((long)value, roundUp, truncateMillions, showAll, format, twoDecPlace);

    /// <summary>Writes a number of at most three digits that aren't 0.</summary>
    private static string InFull(long value)
    {
        var culture = LocalizationStringExtension.NumberCulture;
        var (unit, symbol) = value >= 1_000_000 ? (1_000_000, "millionSymbol") : (1000, "thousandSymbol");
        var oneDecimalIsEnough = value % (unit / 10) == 0;
        return value >= 1000 && oneDecimalIsEnough
            ? (value / (decimal)unit).ToString("0.##", culture) + symbol.Translate()
            : value.ToString("0", culture);
    }
}
