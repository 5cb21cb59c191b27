using System.Xml.Linq;

namespace Quorvane.Engine;

internal sealed partial class TemplateReader
{
    // Values are set in this order: the object's own, those that no component has, then one component after another.
    private const int OfObject = 0, OfNoComponent = 1, OfFirstComponent = 2;

    private readonly List<(string Name, SceneObject Thing)> named = [];

    private void SetName(SceneObject thing, string name)
    {
        thing.Name = name;
        named.Add((name, thing));
    }

    /// <summary>Sets what an element and its styles say, in an order that doesn't depend on the file.</summary>
    private void SetAll(SceneObject thing, XElement element, Owner? owner)
    {
        var settings = new List<(int Group, int Order, XAttribute At, Action Set)>();
        foreach (var attribute in templates.Styles.AttributesOf(element, Report))
        {
            var name = attribute.Name.LocalName;
            if (name is "name" or "field" or "component" or "with" or "style"
                    || (name == "template" && element.Name.LocalName == "Use"))
                continue;
            if (Find(thing, name, attribute, owner) is var (group, order, set))
                settings.Add((group, order, attribute, set));
            else if (attribute.Parent == element) Report(attribute, NoSuchAttribute(thing, element, name));
            else Report(element, $"The style sets \"{name}\". {NoSuchAttribute(thing, element, name)}");
        }
        foreach (var (_, _, at, set) in settings.OrderBy(static s => s.Group).ThenBy(static s => s.Order)) Try(at, set);
    }

    /// <summary>
    /// Finds the value that an attribute sets: the object's, or the first component's that has it. Names before a
    /// dot lead to a component or to a part of a widget.
    /// </summary>
    private (int Group, int Order, Action Set)? Find(SceneObject thing, string name, XAttribute at, Owner? owner)
    {
        string? only = null;
        var parts = name.Split('.');
        foreach (var part in parts[..^1])
        {
            if (thing.Components.Any(c => c.GetType().Name == part)) only = part;
            else if (Below(thing, part) is { } inner)
            {
                thing = inner;
                only = null;
            }
            else return null;
        }
        var (last, value) = (parts[^1], at.Value);
        if (last == "field" && parts.Length > 1) return (OfObject, Order: 0, () => FillField(thing, at, owner));
        if (last == "style" && parts.Length > 1) return (OfObject, Order: 0, () => ApplyStyle(thing, at, owner));
        if (only == null && PlaceAttributes.Find(last, out var order) is { } place)
            return (OfObject, order, () => place(thing, value));
        for (var i = 0; i < thing.Components.Count; i++)
        {
            var component = thing.Components[i];
            if (only != null && component.GetType().Name != only) continue;
            if (Member.Find(component.GetType(), last) is not { } member) continue;
            return (OfFirstComponent + i, member.Order, member.IsSignal
                ? () => Bind(component, member, value, at, owner)
                : () => Set(thing, component, member, at));
        }
        return only == null && PlaceAttributes.FindFallback(last, out order) is { } fallback
            ? (OfNoComponent, order, () => fallback(thing, value))
            : null;
    }

    /// <summary>
    /// A style for a part of a widget. Anything else that the widget's user sets comes later and wins; only an anchor
    /// has to be written after the style.
    /// </summary>
    private void ApplyStyle(SceneObject part, XAttribute at, Owner? owner)
    {
        foreach (var attribute in templates.Styles.AttributesOf(new XElement("Part", new XAttribute("style", at.Value)),
            (_, problem) => Report(at, problem)))
        {
            if (attribute.Name.LocalName != "style"
                    && Find(part, attribute.Name.LocalName, attribute, owner) is var (_, _, set))
                set();
        }
    }

    private void Set(SceneObject thing, Component component, Member member, XAttribute at)
    {
        var wanted = member.ItemType ?? member.Type;
        if (!Member.IsReference(wanted))
        {
            member.Write(component, ValueReader.Read(member.Type, at.Value, templates));
            return;
        }
        // The other element may come later in the file.
        atEnd.Add((at, SetReference));

        void SetReference()
        {
            if (member.ItemType == null)
                member.Write(component, at.Value.Length == 0 ? null : LookUp(thing, at.Value, wanted, at));
            else member.Write(component, Member.MakeList(member.Type, wanted, [.. ValueReader.Items(wanted, at.Value)
                .Select(n => LookUp(thing, n, wanted, at)).Where(static r => r != null)]));
        }
    }

    /// <summary>The nearest element with this name, so that all rows of a list can use the same names.</summary>
    private object? LookUp(SceneObject from, string name, Type wanted, XAttribute at)
    {
        for (var up = from; up != null; up = up.Parent)
        {
            var near = named.Where(n => n.Name == name && (n.Thing == up || n.Thing.IsBelow(up)))
                .Select(static n => n.Thing).Distinct().ToArray();
            if (near.Length == 0) continue;
            if (near.Length > 1) Report(at, $"{near.Length} elements are called \"{name}\".");
            else if (Fitting(near[0], wanted) is { } found) return found;
            else Report(at, $"\"{name}\" has no {wanted.Name}.");
            return null;
        }
        Report(at, $"No element is called \"{name}\".{Suggestion.For(name, named.Select(static n => n.Name))}");
        return null;
    }

    private static string NoSuchAttribute(SceneObject thing, XElement element, string name)
    {
        var known = thing.Components.SelectMany(static c => Member.NamesOf(c.GetType())).Concat(PlaceAttributes.Names);
        var why = string.Concat(thing.Components.Select(c => Member.WhyNot(c.GetType(), name)).Distinct());
        return $"<{element.Name.LocalName}> has no \"{name}\".{(why.Length > 0 ? why : Suggestion.For(name, known))}";
    }

    private static object? Fitting(SceneObject thing, Type type)
    {
        if (type == typeof(SceneObject)) return thing;
        return thing.Components.FirstOrDefault(type.IsInstanceOfType)
            ?? thing.GetAll<Component>().FirstOrDefault(type.IsInstanceOfType);
    }

    private static SceneObject? Below(SceneObject thing, string name)
    {
        foreach (var child in thing.Children)
        {
            if (child.Name == name) return child;
            if (Below(child, name) is { } found) return found;
        }
        return null;
    }
}
