using System.Text.Json;
using System.Text.Json.Nodes;
using System.Xml.Linq;

namespace Quorvane.Game.Sdk
{
    /// <summary>The base of the social-login records: what is absent is left out.</summary>
    public abstract class Jsonable
    {
        public virtual string ToJson() => ToMinJson(this);

        public static string ToMinJson(object obj) => JsonSerializer.Serialize(obj, obj.GetType(), Json.Sparse);

        public static T? FromJson<T>(string? json) => string.IsNullOrEmpty(json) ? default : JsonSerializer.Deserialize<T>(json, Json.Sparse);
    }
}

namespace Quorvane.Game
{
    /// <summary>The base of the requests and replies that travel as JSON: nothing is left out.</summary>
    public abstract class Jsonable
    {
        public virtual string ToJson() => JsonSerializer.Serialize(this, GetType(), Json.Wire);

        public static T FromJson<T>(string jsonString) where T : class, new() => JsonSerializer.Deserialize<T>(jsonString, Json.Wire) ?? new T();

        /// <summary>Elements become properties, repeated ones arrays, attributes properties that begin with "@".</summary>
        public static string XmlToJson(string xml)
        {
            using var reader = XmlReading.Open(xml);
            var document = XDocument.Load(reader);
            var top = new JsonObject();
            if (document.Declaration is { } declaration)
            {
                var values = new JsonObject { ["@version"] = declaration.Version };
                if (declaration.Encoding != null) values["@encoding"] = declaration.Encoding;
                if (declaration.Standalone != null) values["@standalone"] = declaration.Standalone;
                top["?xml"] = values;
            }
            top[document.Root!.Name.LocalName] = ToNode(document.Root);
            return top.ToJsonString(Json.Wire);
        }

        private static JsonNode? ToNode(XElement element)
        {
            var text = string.Concat(element.Nodes().OfType<XText>().Select(t => t.Value));
            if (!element.HasAttributes && !element.HasElements) return text.Length > 0 ? text : null;
            var node = new JsonObject();
            foreach (var attribute in element.Attributes()) node["@" + attribute.Name.LocalName] = attribute.Value;
            foreach (var group in element.Elements().GroupBy(e => e.Name.LocalName))
            {
                var items = group.Select(ToNode).ToArray();
                node[group.Key] = items.Length == 1 ? items[0] : new JsonArray(items);
            }
            if (text.Trim().Length > 0) node["#text"] = text;
            return node;
        }
    }

    /// <summary>The base of the small models inside requests.</summary>
    public abstract class BaseModel : Jsonable;
}
