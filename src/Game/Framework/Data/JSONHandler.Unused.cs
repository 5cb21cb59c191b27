using System.Text.Json;

namespace Quorvane.Game;

/// <summary>Offered, and not used by the game itself.</summary>
public sealed class JSONHandler : DataHandler
{
    public static T? DeserializeJSON<T>(string jsonText) => JsonSerializer.Deserialize<T>(jsonText, Json.Lenient);
}
