/*
 * Reads JSON text into an object with the options of Json.Lenient; text that doesn't fit throws a
 * JsonException.
 */
using System.Text.Json;

namespace Quorvane.Game;

public sealed class JSONHandler : DataHandler
{
    public static T? DeserializeJSON<T>(string jsonText) => JsonSerializer.Deserialize<T>(jsonText, Json.Lenient);
}
