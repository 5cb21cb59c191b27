using System.Text.Json;
using System.Text.Json.Serialization;
using System.Xml;
using System.Xml.Linq;

namespace Quorvane.Game;

/// <summary>
/// Reads pushed messages. They are JSON with the names and texts of their XML form, and follow the same rules.
/// </summary>
public sealed class QVMessageConverter : JsonConverter<QVMessage>
{
    public override QVMessage Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
    {
        using var json = JsonDocument.ParseValue(ref reader);
        if (json.RootElement.ValueKind != JsonValueKind.Object) throw new JsonException("A message must be an object.");
        var element = new XElement("Message");
        foreach (var member in json.RootElement.EnumerateObject())
        {
            // Players can type characters that XML doesn't allow.
            if (member.Value.ValueKind != JsonValueKind.Null)
                element.SetAttributeValue(member.Name, string.Concat(member.Value.ToString().Where(IsWritable)));
        }
        return QVObject.Deserialize<QVMessage>(element.ToString(SaveOptions.DisableFormatting));
    }

    public override void Write(Utf8JsonWriter writer, QVMessage value, JsonSerializerOptions options)
    {
        writer.WriteStartObject();
        foreach (var attribute in XElement.Parse(value.Serialize()).Attributes())
            writer.WriteString(attribute.Name.LocalName, attribute.Value);
        writer.WriteEndObject();
    }

    private static bool IsWritable(char character) => XmlConvert.IsXmlChar(character) || char.IsSurrogate(character);
}
