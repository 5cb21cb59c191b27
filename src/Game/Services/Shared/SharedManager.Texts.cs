using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Game;

public partial class SharedManager
{
    /// <summary>Frames, blocks, braille and other characters with which pictures are drawn into a chat.</summary>
    private static readonly (char First, char Last)[] RefusedInChat =
    [
        ('\u00AC', '\u00AC'), ('\u00AE', '\u00AE'), ('\u2500', '\u2595'), ('\u25A0', '\u25F7'), ('\u2610', '\u2610'),
        ('\u2800', '\u28FF'), ('\u2FF0', '\u2FFB'), ('\uFFE2', '\uFFE4'), ('\uFFE8', '\uFFED'),
    ];

    /// <summary>The filter of chat fields: the character, or the empty one that the field leaves out.</summary>
    public static char ValidateChatInput(string text, int charIndex, char addedChar) =>
        Array.Exists(RefusedInChat, range => addedChar >= range.First && addedChar <= range.Last) ? '\0' : addedChar;

    /// <summary>The place for a filter of names and texts that are kept. All characters pass.</summary>
    public static string StripUnsupportedUnicodeChars(string text) => text;

    public static string ParseLinebreaks(string text) => text.Replace("%0a", "\n", StringComparison.Ordinal);

    /// <summary>Reads "255,128,0". What isn't there or no number counts 0.</summary>
    public static Color ConvertStringToColor(string colorString)
    {
        var parts = colorString.Split(',');
        int Part(int at) =>
            at < parts.Length && int.TryParse(parts[at], CultureInfo.InvariantCulture, out var value) ? value : 0;
        return Color.Of(Part(0), Part(1), Part(2));
    }

    public static double ConvertBytesToMegabytes(long bytes) => bytes / 1024.0 / 1024.0;

    /// <summary>The digits without the point: 1.25 gives 125, 0.05 gives 5.</summary>
    public static int ConvertDoubleDecimalsToInt(double num) =>
        int.TryParse(
            num.ToString(CultureInfo.InvariantCulture).Replace(".", "", StringComparison.Ordinal).TrimStart('0'),
            CultureInfo.InvariantCulture, out var digits)
            ? digits
            : 0;

    /// <param name="level">1 light, 2 medium, 3 heavy.</param>
    public static void TriggerHapticFeedback(int level)
    {
        if (Configuration.HapticFeedbackEnabled && level is >= 1 and <= 3) OutsideServices.Haptics?.Invoke(level);
    }
}
