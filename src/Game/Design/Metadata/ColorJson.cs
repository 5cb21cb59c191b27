/*
 * Turns the colour texts of metadata into Color values and back, for properties that name this
 * converter. Only red, green and blue are written, so alpha is lost.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Reads and writes colours such as "255,128,0".</summary>
internal sealed class ColorJson : JsonConverter<Color>
{
    /// <summary>
    /// Parts after the third are dropped: "255,128,0,64" reads as "255,128,0", while "255,128"
    /// throws.
    /// </summary>
    public override Color Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
        reader.GetString() is { } text && text.Split(',') is [var red, var green, var blue, ..]
            ? ColorText.Read($"{red},{green},{blue}") : throw new JsonException("A colour must have three parts.");

    public override void Write(Utf8JsonWriter writer, Color value, JsonSerializerOptions options)
    {
        var (red, green, blue, _) = value.To32();
        writer.WriteStringValue(string.Create(CultureInfo.InvariantCulture, $"{red},{green},{blue}"));
    }
}
