using System.Text.Json;

namespace Quorvane.Game;

/// <summary>Kept for its name; the game doesn't use it.</summary>
public sealed class JSONHandler : DataHandler
{
    public static T? DeserializeJSON<T>(string jsonText) => JsonSerializer.Deserialize<T>(jsonText, Json.Lenient);
}
