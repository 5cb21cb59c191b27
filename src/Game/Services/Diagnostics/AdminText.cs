/*
 * Lets callers pass an interpolated text that costs nothing while AdminMode is off. The C#
 * compiler turns the text into a constructor call and appends, and QVSDebug.LogWarning then takes
 * the result once.
 */
using System.Runtime.CompilerServices;

namespace Quorvane.Game;

/// <summary>An interpolated text that is only put together when an administrator sees it.</summary>
[InterpolatedStringHandler]
public ref struct AdminText
{
    private DefaultInterpolatedStringHandler text;

    public AdminText(int literalLength, int formattedCount, out bool isWanted)
    {
        // With false here the compiled call skips the appends, and with them the evaluation of the
        // values between the braces.
        isWanted = QVSDebug.AdminMode;
        if (isWanted) text = new(literalLength, formattedCount, System.Globalization.CultureInfo.InvariantCulture);
    }

    public void AppendLiteral(string value) => text.AppendLiteral(value);
    public void AppendFormatted<T>(T value) => text.AppendFormatted(value);
    public void AppendFormatted<T>(T value, string? format) => text.AppendFormatted(value, format);

    /// <summary>
    /// Empties the handler as it returns the text, so a second call wouldn't give the same text
    /// again.
    /// </summary>
    internal string Take() => text.ToStringAndClear();
}
