namespace Quorvane.Game;

public partial class SharedManager
{
    /// <summary>Frames, blocks, braille and other characters with which pictures are drawn into a chat.</summary>
    private static readonly (char First, char Last)[] RefusedInChat =
    [
        ('\u00AC', '\u00AC'), ('\u00AE', '\u00AE'), ('\u2500', '\u2595'), ('\u25A0', '\u25F7'), ('\u2610', '\u2610'),
        ('\u2800', '\u28FF'), ('\u2FF0', '\u2FFB'), ('\uFFE2', '\uFFE4'), ('\uFFE8', '\uFFED'),
    ];

    /// <summary>The filter of chat fields: the character, or the null character, which the field leaves out.</summary>
    public static char ValidateChatInput(string text, int charIndex, char addedChar) =>
        Array.Exists(RefusedInChat, range => addedChar >= range.First && addedChar <= range.Last) ? '\0' : addedChar;

    /// <summary>The place for a filter of names and texts that are kept. All characters pass.</summary>
    public static string StripUnsupportedUnicodeChars(string text) => text;

    public static string ParseLinebreaks(string text) => text.Replace("%0a", "\n", StringComparison.Ordinal);

    /// <param name="level">1 light, 2 medium, 3 heavy.</param>
    public static void TriggerHapticFeedback(int level)
    {
        if (Configuration.HapticFeedbackEnabled && level is >= 1 and <= 3) OutsideServices.Haptics?.Invoke(level);
    }
}
