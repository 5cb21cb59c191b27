using System.Reflection;
using System.Xml.Linq;

namespace Quorvane.Engine;

/// <summary>Builds the prototype of one template file and reports every mistake in it.</summary>
internal sealed partial class TemplateReader(Templates templates, Template template)
{
    private readonly List<(XObject At, Action Do)> atEnd = [];
    private readonly List<OpenEnd> openEnds = [];

    /// <summary>Widgets leave fields and methods open, for the component of the template around them.</summary>
    private readonly bool isWidget = template.Path.StartsWith(WidgetFolder, StringComparison.Ordinal);

    private const string WidgetFolder = "Widgets/";

    /// <summary>A component of the game whose fields and methods the elements below it fill and call.</summary>
    private sealed record Owner(Component Component, XElement Element, Owner? Above)
    {
        public readonly HashSet<Member> Filled = [];

        /// <summary>
        /// Parts that widgets offer, but that the class has no member for: it doesn't need them, or a name is misspelt.
        /// </summary>
        public readonly List<XAttribute> Unknown = [];
    }

    public TemplateContent Read(XElement root)
    {
        var thing = Make(root, above: null);
        thing.Name = template.Name;
        foreach (var (at, action) in atEnd) Try(at, action);
        return new TemplateContent(thing, openEnds);
    }

    private void Report(XObject at, string mistake) => templates.Report(at, mistake);

    /// <summary>A value that can't be read, or that its setter refuses, is one more mistake in the file.</summary>
    private void Try(XObject at, Action set)
    {
        try
        {
            set();
        }
        catch (Exception e)
        {
            Report(at, $"{(at as XAttribute)?.Name.LocalName ?? "It"}: {((e as TargetInvocationException)?.InnerException ?? e).Message}");
        }
    }

    private SceneObject Make(XElement element, Owner? above)
    {
        var copies = new Dictionary<object, object>();
        var used = UsedTemplate(element);
        var thing = used == null ? MakeNew(element) : Copier.CopyDetached(used.Prototype, used.Name, copies);
        thing.Source = Templates.Place(element);
        if ((string?)element.Attribute("name") is { } name) SetName(thing, name);
        foreach (var more in Words(element.Attribute("with"))) AddComponent(thing, more, element.Attribute("with")!);

        var owner = above;
        if (element.Attribute("component") is { } game && AddComponent(thing, game.Value, game) is { } component)
            owner = new Owner(component, element, above);

        SetAll(thing, element, owner);
        if (element.Attribute("field") is { } field) FillField(thing, field, above);
        foreach (var end in used?.Content.OpenEnds ?? [])
            atEnd.Add((element, () => Close(end.In(copies), element, owner)));
        SetText(thing, element);

        var inside = (thing.GetBelow<ContentSlot>() ?? thing.GetBelow<IHasContent>())?.Content ?? thing;
        foreach (var child in element.Elements()) inside.Adopt(Make(child, owner));
        if (owner != null && owner != above) atEnd.Add((element, () => CheckFilled(owner)));
        return thing;
    }

    /// <summary>The widget's file that an element names, or the template that it puts in its place.</summary>
    private Template? UsedTemplate(XElement element)
    {
        var kind = element.Name.LocalName;
        if (kind != "Use")
            return templates.Find(WidgetFolder + kind) is { } widget && widget != template ? widget : null;
        if (element.Attribute("template") is not { } path) Report(element, "<Use> needs a template.");
        else if (templates.Find(path.Value) is not { } found)
            Report(path, $"There is no template \"{path.Value}\".{Suggestion.For(path.Value, templates.Paths)}");
        else if (templates.IsReading(found)) Report(path, $"{path.Value} would contain itself.");
        else return found;
        return null;
    }

    private SceneObject MakeNew(XElement element)
    {
        var kind = element.Name.LocalName;
        var thing = SceneObject.Apart(kind);
        if (kind is not ("Object" or "Use")) AddComponent(thing, kind, element);
        return thing;
    }

    /// <summary>Returns the existing one if the used template has brought it.</summary>
    private Component? AddComponent(SceneObject thing, string name, XObject at)
    {
        if (ComponentTypes.Find(name, out var mistake) is not { } type)
        {
            Report(at, mistake);
            return null;
        }
        if (thing.Components.FirstOrDefault(c => c.GetType() == type) is { } there) return there;
        if (type.GetConstructor(Type.EmptyTypes) == null)
        {
            Report(at, $"{name} needs a public constructor without arguments.");
            return null;
        }
        try
        {
            var component = (Component)Activator.CreateInstance(type)!;
            thing.Add(component);
            return component;
        }
        catch (TargetInvocationException e)
        {
            Report(at, $"{name} can't be made: {e.InnerException!.Message}");
            return null;
        }
    }

    private void SetText(SceneObject thing, XElement element)
    {
        var text = string.Concat(element.Nodes().OfType<XText>().Select(static t => t.Value)).Trim();
        if (text.Length == 0) return;
        // Long texts are broken and indented in the file, not on the screen.
        if (text.Contains('\n'))
            text = string.Join(' ', text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));
        if (thing.GetBelow<Label>() is { } label) label.Key = text;
        else Report(element, $"<{element.Name.LocalName}> shows no text: put \"{text}\" into a <Label>.");
    }

    private static string[] Words(XAttribute? attribute) =>
        attribute?.Value.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries) ?? [];
}
