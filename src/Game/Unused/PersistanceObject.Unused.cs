/*
 * Adds a JSON form to QVObject records, going through UTF-8 bytes in memory in both directions.
 */
using System.Runtime.Serialization.Json;
using System.Text;

namespace Quorvane.Game;

/// <summary>A record that is written as XML or as JSON text.</summary>
public abstract class PersistanceObject : QVObject
{
    public string SerializeJson()
    {
        using var stream = new MemoryStream();
        // The runtime type is used, so a derived record's own members are written even when called
        // through the base class.
        new DataContractJsonSerializer(GetType()).WriteObject(stream, this);
        // GetBuffer returns the whole buffer, which can be longer than what was written, so Length
        // has to limit it.
        return Encoding.UTF8.GetString(stream.GetBuffer(), 0, (int)stream.Length);
    }

    public static T DeserializeJson<T>(string json) where T : PersistanceObject
    {
        using var stream = new MemoryStream(Encoding.UTF8.GetBytes(json));
        return (T)new DataContractJsonSerializer(typeof(T)).ReadObject(stream)!;
    }
}
