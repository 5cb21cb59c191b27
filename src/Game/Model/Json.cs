using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Quorvane.Game;

/// <summary>The ways in which the game writes and reads JSON.</summary>
public static class Json
{
    /// <summary>The form for the server: names as declared, enumerations as numbers, nothing left out.</summary>
    public static readonly JsonSerializerOptions Wire = Make();

    /// <summary>The form for the server, without members that are null.</summary>
    public static readonly JsonSerializerOptions Sparse =
        new(Make()) { DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull };

    /// <summary>
    /// Reads tables that people have written: any letter case, numbers as texts, enumerations by name or number.
    /// </summary>
    public static readonly JsonSerializerOptions Lenient = new(Make())
    {
        PropertyNameCaseInsensitive = true, AllowTrailingCommas = true, ReadCommentHandling = JsonCommentHandling.Skip,
        NumberHandling = JsonNumberHandling.AllowReadingFromString,
        Converters = { new JsonStringEnumConverter(), new LenientBool() },
    };

    private static JsonSerializerOptions Make() => new()
    {
        IncludeFields = true, Encoder = new JsonText(), Converters = { new DoubleJson() },
    };

    /// <summary>Always writes numbers with a fraction, such as 1.0.</summary>
    private sealed class DoubleJson : JsonConverter<double>
    {
        public override double Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            reader.TokenType == JsonTokenType.String
                ? double.Parse(reader.GetString()!, CultureInfo.InvariantCulture)
                : reader.GetDouble();

        public override void Write(Utf8JsonWriter writer, double value, JsonSerializerOptions options)
        {
            var text = value.ToString("R", CultureInfo.InvariantCulture);
            if (!double.IsFinite(value)) writer.WriteStringValue(text);
            else writer.WriteRawValue(text.AsSpan().IndexOfAny('.', 'E') < 0 ? text + ".0" : text);
        }
    }

    private sealed class LenientBool : JsonConverter<bool>
    {
        public override bool Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            reader.TokenType switch
            {
                JsonTokenType.True => true,
                JsonTokenType.Number => reader.GetDouble() != 0,
                JsonTokenType.String => reader.GetString() is "1" or "true" or "True",
                _ => false,
            };

        public override void Write(Utf8JsonWriter writer, bool value, JsonSerializerOptions options) =>
            writer.WriteBooleanValue(value);
    }
}
