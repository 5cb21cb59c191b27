using System.Xml.Linq;

namespace Quorvane.Engine;

/// <summary>Named sets of attributes, from the Styles folders.</summary>
internal sealed class Styles
{
    private readonly Dictionary<string, XElement> known = [];

    public Styles(IEnumerable<XElement> files, Action<XObject, string> tell)
    {
        foreach (var style in files.Elements())
        {
            if ((string?)style.Attribute("name") is not { Length: > 0 } name) tell(style, "The style has no name.");
            else if (!known.TryAdd(name, style))
                tell(style, $"The style \"{name}\" is also in {Templates.Place(known[name])}.");
        }
        // This only reports their mistakes. A style may build on any other, so all names must be known first.
        foreach (var style in known.Values) Collect(style, set: [], above: [], tell);
    }

    /// <summary>An element's attributes: its own override those from its styles.</summary>
    public IEnumerable<XAttribute> AttributesOf(XElement element, Action<XObject, string> tell)
    {
        if (element.Attribute("style") is not { } names) return element.Attributes();
        var set = new Dictionary<string, XAttribute>();
        foreach (var name in names.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            // Mistakes within a style were reported when it was read.
            if (known.TryGetValue(name, out var style)) Collect(style, set, above: [], tell: static (_, _) => { });
            else tell(names, Unknown(name));
        }
        foreach (var attribute in element.Attributes()) set[attribute.Name.LocalName] = attribute;
        return set.Values;
    }

    private void Collect(XElement style, Dictionary<string, XAttribute> set, HashSet<XElement> above,
        Action<XObject, string> tell)
    {
        if (!above.Add(style))
        {
            tell(style, "The style builds on itself.");
            return;
        }
        if (style.Attribute("base") is { } names)
        {
            foreach (var name in names.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                if (known.TryGetValue(name, out var under)) Collect(under, set, above, tell);
                else tell(names, Unknown(name));
            }
        }
        above.Remove(style);
        foreach (var attribute in style.Attributes())
        {
            if (attribute.Name.LocalName is not ("name" or "base")) set[attribute.Name.LocalName] = attribute;
        }
    }

    private string Unknown(string name) => $"There is no style \"{name}\".{Suggestion.For(name, known.Keys)}";
}
