namespace Quorvane.Game;

/// <summary>Members that the game doesn't use, kept for their names.</summary>
public static partial class PrimitiveExtensions
{
    /// <summary>The ending of an English ordinal: 1st, 2nd, 3rd, 4th.</summary>
    public static string ToOrdinalWords(this int number) => (number % 100, number % 10) switch
    {
        (11 or 12 or 13, _) => "th",
        (_, 1) => "st",
        (_, 2) => "nd",
        (_, 3) => "rd",
        _ => "th",
    };

    public static string Truncate(this string text, int maxLength, string appendedString) =>
        text.Length <= maxLength ? text : text[..maxLength] + appendedString;

    public static string Base64Encode(this string text) => text.EncodeBase64String();

    public static string Base64Decode(this string text) => text.DecodeFromBase64String();

    /// <summary>Calls the action; its exceptions are dropped.</summary>
    public static void TryInvoke(this Action? action)
    {
        try
        {
            action?.Invoke();
        }
        catch (Exception)
        {
            // Callers count on errors being dropped.
        }
    }

    public static void TryInvoke<T>(this Action<T>? action, T param) => TryInvoke(() => action?.Invoke(param));

    public static void TryInvoke<T1, T2>(this Action<T1, T2>? action, T1 param1, T2 param2) =>
        TryInvoke(() => action?.Invoke(param1, param2));

    /// <summary>Hundredths, worked out in single precision: rounded up when more than 0.49999 is left over.</summary>
    public static int ConvertTo3DigitInt(this float v)
    {
        var hundredths = v * 100;
        var below = MathF.Floor(hundredths);
        return BattleMath.ToInt(hundredths > below + 0.49999f ? MathF.Ceiling(hundredths) : below);
    }

    public static int ConvertTo3DigitInt(this int v) => v * 100;

    public static T[] SubArray<T>(this T[] data, int index, int length) => data.AsSpan(index, length).ToArray();
}
