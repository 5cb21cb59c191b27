/*
 * Gives records their JSON form through two bases of one name, told apart by namespace. The Sdk
 * one writes with Json.Sparse, the Game one with Json.Wire, and both serialize by runtime type.
 * The Game one also turns XML into JSON with a single forward-only reader, which XmlToJson, ToNode
 * and WithAttributes pass along, so each must leave it where the next expects it.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Xml;

namespace Quorvane.Game.Sdk
{
    /// <summary>The base of the social-login records. Members that are null are left out.</summary>
    public abstract class Jsonable
    {
        /// <summary>
        /// Goes by the runtime type, so the members of derived classes are written too.
        /// </summary>
        public virtual string ToJson() => ToMinJson(this);

        public static string ToMinJson(object obj) => JsonSerializer.Serialize(obj, obj.GetType(), Json.Sparse);

        /// <summary>
        /// Null or empty text gives default instead of an exception; malformed JSON still throws.
        /// </summary>
        public static T? FromJson<T>(string? json) =>
            string.IsNullOrEmpty(json) ? default : JsonSerializer.Deserialize<T>(json, Json.Sparse);
    }
}

namespace Quorvane.Game
{
    /// <summary>The base of requests and replies in JSON. Nothing is left out.</summary>
    public abstract class Jsonable
    {
        public virtual string ToJson() => JsonSerializer.Serialize(this, GetType(), Json.Wire);

        /// <summary>
        /// The JSON text "null" gives a new T, so callers need no null check. Empty or malformed
        /// text throws.
        /// </summary>
        public static T FromJson<T>(string jsonString)
            where T : class, new() => JsonSerializer.Deserialize<T>(jsonString, Json.Wire) ?? new T();

        /// <summary>
        /// Turns XML into JSON. Elements become properties, repeated
        /// ones arrays, and attributes properties that begin with "@".
        /// </summary>
        public static string XmlToJson(string xml)
        {
            using var reader = XmlReading.Open(xml);
            var top = new JsonObject();
            while (reader.Read())
            {
                if (reader.NodeType == XmlNodeType.XmlDeclaration) top["?xml"] = WithAttributes(reader);
                else if (reader.NodeType == XmlNodeType.Element) top[reader.LocalName] = ToNode(reader);
            }
            return top.ToJsonString(Json.Wire);
        }

        private static JsonNode? ToNode(XmlReader reader)
        {
            var node = WithAttributes(reader);
            // Taken while the reader stands on the element, because the loop needs this depth to
            // know where the element ends.
            var (text, depth) = ("", reader.Depth);
            XmlReading.RefuseDepth(depth);
            // Must be asked before the loop moves the reader; an empty element has no end tag to
            // stop at.
            var hasContent = !reader.IsEmptyElement;
            while (hasContent && reader.Read() && reader.Depth > depth)
            {
                // A first child is stored alone, a second turns the entry into an array, and later
                // ones are appended. The first is cloned for the array because a JsonNode can have
                // only one parent.
                if (reader.NodeType != XmlNodeType.Element) text += reader.Value;
                else if (!node.TryGetPropertyValue(reader.LocalName, out var before))
                    node[reader.LocalName] = ToNode(reader);
                else if (before is JsonArray list) list.Add(ToNode(reader));
                else node[reader.LocalName] = new JsonArray(before?.DeepClone(), ToNode(reader));
            }
            // Without attributes or children the element becomes a plain string, so <n>5</n> gives
            // "5" and not a number; without text as well it is null.
            if (node.Count == 0) return text.Length > 0 ? text : null;
            if (text.Length > 0) node["#text"] = text;
            return node;
        }

        private static JsonObject WithAttributes(XmlReader reader)
        {
            var node = new JsonObject();
            while (reader.MoveToNextAttribute()) node["@" + reader.Name] = reader.Value;
            // Returns from the last attribute to the element, so that the caller reads the
            // element's own depth and emptiness.
            reader.MoveToElement();
            return node;
        }
    }

    /// <summary>The base of the small models inside requests.</summary>
    public abstract class BaseModel : Jsonable;
}
