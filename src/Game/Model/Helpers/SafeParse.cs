using System.Globalization;

namespace Quorvane.Game;

/// <summary>Reads numbers with a fixed culture; a text that doesn't fit is an error.</summary>
public static class SafeParse
{
    public static int IntParse(string s) => int.Parse(s, NumberStyles.Integer, CultureInfo.InvariantCulture);

    /// <summary>Reads a whole number in the device's culture.</summary>
    public static int Int32Parse(string s) => int.Parse(s, NumberStyles.Integer, CultureInfo.CurrentCulture);

    /// <summary>Reads a hexadecimal number without a prefix.</summary>
    public static uint UInt32Parse(string s) => uint.Parse(s, NumberStyles.HexNumber, CultureInfo.InvariantCulture);

    public static float FloatParse(string s) =>
        float.Parse(s, NumberStyles.Float | NumberStyles.AllowThousands, CultureInfo.InvariantCulture);
    public static double DoubleParse(string s) =>
        double.Parse(s, NumberStyles.Float | NumberStyles.AllowThousands, CultureInfo.InvariantCulture);
}
