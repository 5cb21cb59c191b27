/*
 * Turns an object into a form body by way of JSON nodes. ToFormData calls ToKeyValue, which
 * serializes the object and lets Flatten collect one pair for each leaf, with its key from PathOf
 * and its text from TextOf. Escaping happens only when ToFormData joins the pairs, so ToKeyValue
 * returns plain text.
 */
using System.Globalization;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Quorvane.Game;

/// <summary>Flattens a record into keys and values, and these into the body of a form. Not used by the game.</summary>
public static class UrlEncodeExtension
{
    /// <summary>
    /// Without IncludeFields, public fields would be missing. IgnoreCycles writes null for a
    /// reference back to an enclosing object, and Flatten then drops it.
    /// </summary>
    private static readonly JsonSerializerOptions Options = new()
    {
        IncludeFields = true, ReferenceHandler = ReferenceHandler.IgnoreCycles, Converters = { new RoundTripDate() },
    };

    /// <summary>
    /// Turns an object into keys and values. Keys are the paths to the values, such as "a.b" or "c[0]". Null for an
    /// object without properties.
    /// </summary>
    public static Dictionary<string, string>? ToKeyValue(this object? metaToken)
    {
        if (metaToken == null) return null;
        var node = metaToken as JsonNode ?? JsonSerializer.SerializeToNode(metaToken, metaToken.GetType(), Options);
        // A bare number or string becomes a JsonValue without a property name to serve as its key.
        // Only a JsonValue passed in as such goes on.
        if (metaToken is not JsonNode && node is JsonValue)
            throw new ArgumentException($"A {metaToken.GetType().Name} has no properties to flatten.");
        return Flatten(node);
    }

    public static string ToFormData(this object obj) =>
        string.Join('&', (ToKeyValue(obj) ?? []).Select(pair => Encode(pair.Key) + "=" + Encode(pair.Value)));

    /// <summary>
    /// A real plus sign is already "%2B" here, so it can't be confused with a space.
    /// </summary>
    internal static string Encode(string text) =>
        Uri.EscapeDataString(text).Replace("%20", "+", StringComparison.Ordinal);

    private static Dictionary<string, string>? Flatten(JsonNode? node)
    {
        if (node is JsonValue value) return new() { [PathOf(value)] = TextOf(value) };
        // Nulls, empty objects and empty arrays give no pairs: {"a":{"b":1},"c":[true,null]}
        // becomes a.b = 1 and c[0] = True.
        IEnumerable<JsonNode?>? children = node switch
        {
            JsonObject { Count: > 0 } item => item.Select(p => p.Value),
            JsonArray { Count: > 0 } list => list,
            _ => null,
        };
        if (children == null) return null;
        var pairs = new Dictionary<string, string>();
        foreach (var child in children)
        {
            foreach (var (key, text) in Flatten(child) ?? []) pairs.Add(key, text);
        }
        return pairs;
    }

    private static string PathOf(JsonNode node)
    {
        var path = new StringBuilder();
        // Climbs from the leaf to the root, so each part goes in front of those found before. A
        // property of the root gets no dot.
        for (var at = node; at.Parent != null; at = at.Parent)
        {
            if (at.Parent is JsonArray)
                path.Insert(0, $"[{at.GetElementIndex().ToString(CultureInfo.InvariantCulture)}]");
            else path.Insert(0, (at.Parent.Parent == null ? "" : ".") + at.GetPropertyName());
        }
        return path.ToString();
    }

    /// <summary>
    /// JSON text would have lower-case booleans and quoted strings; numbers keep theirs, such as
    /// 1.5.
    /// </summary>
    private static string TextOf(JsonValue value) => value.GetValueKind() switch
    {
        JsonValueKind.True => "True",
        JsonValueKind.False => "False",
        JsonValueKind.String => value.GetValue<string>(),
        _ => value.ToJsonString(),
    };

    private sealed class RoundTripDate : JsonConverter<DateTime>
    {
        public override DateTime Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            reader.GetDateTime();
        /// <summary>
        /// The "O" format keeps seven decimals of the second, and the offset or Z where the date's
        /// kind has one.
        /// </summary>
        public override void Write(Utf8JsonWriter writer, DateTime value, JsonSerializerOptions options) =>
            writer.WriteStringValue(value.ToString("O", CultureInfo.InvariantCulture));
    }
}
