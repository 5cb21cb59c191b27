using System.Text.Json;
using System.Text.Json.Serialization;

namespace Quorvane.Game;

/// <summary>Reads and writes dates as records have them. A text that can't be read means "no date".</summary>
internal sealed class DateJson : JsonConverter<DateTime>
{
    public override DateTime Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
        XmlValues.ReadOrNoDate(reader.GetString() ?? "", out DateTime date) ? date : XmlValues.OriginDate;

    public override void Write(Utf8JsonWriter writer, DateTime value, JsonSerializerOptions options) =>
        writer.WriteStringValue(XmlValues.WriteOrNoDate(value));
}
