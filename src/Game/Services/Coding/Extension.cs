/*
 * Turns texts, dates and numbers into the forms that the game sends, and back. The encrypting pair
 * only hands the shared payload password to EncryptionHelper, so both sides need the same build
 * settings. Nothing here keeps state, and dates and numbers ignore the device's culture.
 */
using System.Globalization;
using System.Text;
using System.Text.Json;

namespace Quorvane.Game;

/// <summary>Small conversions of texts that go to the server.</summary>
public static class Extension
{
    public static string GenerateEncryptedJSON(this string json) =>
        EncryptionHelper.Encrypt(json, BuildSettings.Current.PayloadPassword);
    public static string DecryptEncryptedJSON(this string encryptedSJON) =>
        EncryptionHelper.Decrypt(encryptedSJON, BuildSettings.Current.PayloadPassword);

    public static string EncodeBase64String(this string plainText) =>
        Convert.ToBase64String(Encoding.UTF8.GetBytes(plainText));
    public static string DecodeFromBase64String(this string base64EncodedData) =>
        Encoding.UTF8.GetString(Convert.FromBase64String(base64EncodedData));

    public static bool IsValidJson<T>(this string? strInput)
    {
        var text = strInput?.Trim() ?? "";
        var isObject = text.StartsWith('{') && text.EndsWith('}');
        var isArray = text.StartsWith('[') && text.EndsWith(']');
        // A bare value such as 5 is valid JSON too, but is refused here before any parsing.
        if (!isObject && !isArray) return false;
        try
        {
            JsonSerializer.Deserialize<T>(text, Json.Wire);
            return true;
        }
        catch (Exception e) when (e is JsonException or NotSupportedException)
        {
            return false;
        }
    }

    /// <summary>
    /// Whole seconds without a zone: a time of 07:08:09.9 ends in T07:08:09.
    /// </summary>
    public static string FormatStringInvariantCulture(this DateTime dateTime) =>
        dateTime.ToString("s", CultureInfo.InvariantCulture);

    /// <summary>
    /// Null and empty texts come back as they are; "abcd" cut to 3 gives "abc".
    /// </summary>
    public static string? Truncate(this string? value, int maxLength) =>
        string.IsNullOrEmpty(value) || value.Length <= maxLength ? value : value[..maxLength];

    /// <summary>
    /// Null for a missing, malformed or too large number, so that a caller can tell it from 0.
    /// </summary>
    public static int? ToNullableInt(this string? s) =>
        int.TryParse(s, CultureInfo.InvariantCulture, out var number) ? number : null;

    /// <summary>The size of a room type's picture.</summary>
    public static (int Width, int Height) RoomTypeSizePixels(this RoomType roomType)
    {
        var (columns, rows) = UGCConstants.RoomTypeSize[roomType];
        return (columns * UGCConstants.roomChunkSize, rows * UGCConstants.roomChunkSize);
    }
}
