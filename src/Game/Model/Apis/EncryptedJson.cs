using System.Text.Json;

namespace Quorvane.Game;

/// <summary>Writes and reads encrypted records: the JSON is encrypted, and the result written as Base64.</summary>
public static class EncryptedJson
{
    public static string Write(string json) => json.GenerateEncryptedJSON().EncodeBase64String();

    public static T Read<T>(string text) where T : class, new()
    {
        var json = text.DecodeFromBase64String().DecryptEncryptedJSON();
        return json.Length > 0
            ? Jsonable.FromJson<T>(json)
            : throw new JsonException("The payload can't be decrypted.");
    }

    /// <summary>Reads a text that is too long to be held in memory as a whole.</summary>
    public static T Read<T>(Stream text) where T : class, new() =>
        JsonSerializer.Deserialize<T>(
            EncryptionHelper.Decrypt(EncryptionHelper.OfBase64(text), BuildSettings.Current.PayloadPassword), Json.Wire)
        ?? new T();
}
