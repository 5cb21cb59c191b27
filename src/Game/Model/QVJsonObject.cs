using System.Text.Json;

namespace Quorvane.Game;

/// <summary>The base of small JSON records that design tables carry in a text.</summary>
public abstract class QVJsonObject
{
    /// <summary>
    /// Reads a record. An empty text gives one with its initial values; null or an invalid text gives null.
    /// </summary>
    public static T? Create<T>(string? jsonString) where T : class, new()
    {
        if (jsonString == null) return null;
        if (string.IsNullOrWhiteSpace(jsonString)) return new T();
        try
        {
            return JsonSerializer.Deserialize<T>(jsonString, Json.Lenient) ?? new T();
        }
        catch (Exception e)
            when (e is JsonException or FormatException or InvalidOperationException or NotSupportedException)
        {
            return null;
        }
    }
}
