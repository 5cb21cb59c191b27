using System.Text.Json;

namespace Quorvane.Game;

/// <summary>The base of small JSON records that design tables carry in a text.</summary>
public abstract class QVJsonObject
{
    /// <summary>A record with its start values for an empty text; none for no text and for one that can't be read.</summary>
    public static T? Create<T>(string? jsonString) where T : class, new()
    {
        if (jsonString == null) return null;
        if (string.IsNullOrWhiteSpace(jsonString)) return new T();
        try
        {
            return JsonSerializer.Deserialize<T>(jsonString, Json.Lenient) ?? new T();
        }
        catch (Exception e) when (e is JsonException or FormatException or InvalidOperationException or NotSupportedException)
        {
            return null;
        }
    }
}
