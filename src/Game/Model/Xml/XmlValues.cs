/*
 * Turns attribute text into typed values and back, with numbers and dates in the invariant
 * culture, so that the machine's settings don't change the result. The Read overloads have the
 * shape of XmlSetter's Parser delegate, whose Setter assigns the value only when the method
 * returns true; after false the out value is not for use. Empty text fails for plain numbers,
 * booleans and dates, but is a valid "nothing" for nullable types and lists.
 */
using System.Globalization;

namespace Quorvane.Game;

/// <summary>
/// Reads and writes the values of attributes. Reading a broken text returns false, and leaves the member as it was.
/// </summary>
public static class XmlValues
{
    public const string DateFormat = "yyyy-MM-ddTHH:mm:ss";

    /// <summary>The date that stands for "no date".</summary>
    public static readonly DateTime OriginDate = new(2016, 1, 6);

    public static bool Read(string text, out string value)
    {
        value = text;
        return true;
    }

    /// <summary>
    /// Surrounding blanks and a leading sign are accepted, group separators aren't. Text beyond the
    /// type's range fails: "3000000000" is false here, but can be read as uint or long.
    /// </summary>
    public static bool Read(string text, out int value) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out value);
    public static bool Read(string text, out long value) =>
        long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out value);
    public static bool Read(string text, out uint value) =>
        uint.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out value);
    public static bool Read(string text, out ulong value) =>
        ulong.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out value);
    /// <summary>
    /// An exponent is accepted, as in "1e3". A number too large for float or double becomes
    /// infinity and still returns true, whereas decimal returns false.
    /// </summary>
    public static bool Read(string text, out float value) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value);
    public static bool Read(string text, out double value) =>
        double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value);
    public static bool Read(string text, out decimal value) =>
        decimal.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value);

    public static bool Read(string text, out bool value)
    {
        value = text is "1" or "true" or "True" or "TRUE";
        // A false value alone doesn't tell "0" from broken text, so the text is compared again.
        // Other spellings, such as "tRUE" or " true", fail.
        return value || text is "0" or "false" or "False" or "FALSE";
    }

    /// <summary>Reads an id; 0 stands for none.</summary>
    public static bool Read(string text, out int? value)
    {
        var read = Read(text, out int number);
        // A failed parse leaves 0 in the number, so "", "0" and "x" all give null; only "x"
        // returns false and leaves the member alone.
        value = number == 0 ? null : number;
        return read || text.Length == 0;
    }

    public static bool Read(string text, out double? value)
    {
        var read = Read(text, out double number);
        // Unlike an id, 0 stays 0 here; only empty text gives a valid null.
        value = read ? number : null;
        return read || text.Length == 0;
    }

    /// <summary>
    /// Reads a date. Dates are whole seconds without a time zone, and are never converted to another one.
    /// </summary>
    public static bool Read(string text, out DateTime value)
    {
        if (DateTime.TryParseExact(text, DateFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out value))
            return true;
        if (!DateTimeOffset.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var date))
            return false;
        // Takes the clock time as written and drops the offset without converting, then cuts the
        // fraction: "2016-01-06T10:20:30.75+02:00" becomes 10:20:30 on that day.
        value = date.DateTime.AddTicks(-(date.Ticks % TimeSpan.TicksPerSecond));
        return true;
    }

    public static bool ReadOrNoDate(string text, out DateTime value)
    {
        // Empty text must be caught first, because the plain date reader refuses it. WriteOrNoDate
        // is the counterpart that turns the origin date back into empty text.
        if (text.Length > 0) return Read(text, out value);
        value = OriginDate;
        return true;
    }

    public static bool Read(string text, out DateTime? value)
    {
        var read = Read(text, out DateTime date);
        value = read ? date : null;
        return read || text.Length == 0;
    }

    /// <summary>Reads ids joined by commas. Spaces don't count.</summary>
    public static bool Read(string text, out List<int> value)
    {
        value = [];
        foreach (var range in text.AsSpan().Split(','))
        {
            var piece = text.AsSpan(range).Trim();
            if (piece.Length == 0) continue;
            // A piece that isn't a number is skipped and the result is still true, so "3, x,,5"
            // sets the list to 3 and 5.
            if (int.TryParse(piece, NumberStyles.Integer, CultureInfo.InvariantCulture, out var id)) value.Add(id);
        }
        return true;
    }

    /// <summary>Removes the part of a second, which dates of records don't have.</summary>
    public static DateTime WholeSecond(DateTime date) =>
        DateTime.SpecifyKind(date.AddTicks(-(date.Ticks % TimeSpan.TicksPerSecond)), DateTimeKind.Unspecified);

    public static string? Write(string? value) => value;
    public static string? Write(int value) => value.ToString(CultureInfo.InvariantCulture);
    public static string? Write(long value) => value.ToString(CultureInfo.InvariantCulture);
    public static string? Write(uint value) => value.ToString(CultureInfo.InvariantCulture);
    public static string? Write(ulong value) => value.ToString(CultureInfo.InvariantCulture);
    /// <summary>
    /// "R" gives text that reads back as exactly the same number.
    /// </summary>
    public static string? Write(float value) => value.ToString("R", CultureInfo.InvariantCulture);
    public static string? Write(double value) => value.ToString("R", CultureInfo.InvariantCulture);
    public static string? Write(decimal value) => value.ToString(CultureInfo.InvariantCulture);
    public static string? Write(bool value) => value ? "true" : "false";
    /// <summary>
    /// Null is written as 0, which the id reader turns back into null.
    /// </summary>
    public static string? Write(int? value) => Write(value ?? 0);
    public static string? Write(double? value) => value is { } number ? Write(number) : null;
    public static string? Write(DateTime value) => value.ToString(DateFormat, CultureInfo.InvariantCulture);
    public static string? WriteOrNoDate(DateTime value) => value == OriginDate ? "" : Write(value);
    public static string? Write(DateTime? value) => value is { } date ? Write(date) : null;
    /// <summary>
    /// An empty list gives empty text, while a null list gives null.
    /// </summary>
    public static string? Write(List<int>? value) => value == null ? null : string.Join(',', value);
}
