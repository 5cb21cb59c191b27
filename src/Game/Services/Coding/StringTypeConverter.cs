/*
 * Sends a member as JSON inside a JSON string, so that the number 5 travels as "5". The factory
 * builds a Converter for the member's type, which runs the serializer a second time on the inner
 * text.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Quorvane.Game;

/// <summary>
/// For a member that travels as a text holding its own JSON: <c>[JsonConverter(typeof(StringTypeConverter))]</c>.
/// </summary>
public sealed class StringTypeConverter : JsonConverterFactory
{
    public override bool CanConvert(Type typeToConvert) => true;

    public override JsonConverter CreateConverter(Type typeToConvert, JsonSerializerOptions options) =>
        (JsonConverter)Activator.CreateInstance(typeof(Converter<>).MakeGenericType(typeToConvert))!;

    private sealed class Converter<T> : JsonConverter<T>
    {
        /// <summary>
        /// A JSON null gives T's default. The inner text follows Json.Wire, whatever options the
        /// outer one has.
        /// </summary>
        public override T? Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            reader.GetString() is { } text ? JsonSerializer.Deserialize<T>(text, Json.Wire) : default;

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
            writer.WriteStringValue(JsonSerializer.Serialize(value, Json.Wire));
    }
}
