using System.Collections;
using System.Reflection;
using System.Xml;
using System.Xml.Linq;

namespace Quorvane.Engine;

/// <summary>Builds the prototype of one template file and tells every mistake in it.</summary>
internal sealed partial class TemplateReader(Templates templates, string file, List<string> mistakes)
{
    private readonly Dictionary<string, SceneObject> named = [];
    private readonly List<Action> atEnd = [];

    /// <summary>A component of the game whose fields and handlers the elements below it fill and call.</summary>
    private sealed record Owner(Component Component, XElement Element, Owner? Above)
    {
        public readonly HashSet<MemberInfo> Filled = [];
    }

    public SceneObject Read(XElement root, string name)
    {
        var thing = Make(root, null, name);
        foreach (var action in atEnd) action();
        return thing;
    }

    public static string Place(string file, XObject at) => at is IXmlLineInfo line && line.HasLineInfo() ? $"{file}({line.LineNumber})" : file;

    private void Tell(XObject at, string mistake) => mistakes.Add($"{Place(file, at)}: {mistake}");

    private SceneObject Make(XElement element, Owner? owner, string? rootName = null)
    {
        var thing = MakeObject(element);
        if (rootName != null) thing.Name = rootName;
        if ((string?)element.Attribute("name") is { } name)
        {
            thing.Name = name;
            named[name] = thing;
        }
        foreach (var more in Words(element.Attribute("with"))) AddComponent(thing, more, element);

        var above = owner;
        if ((string?)element.Attribute("component") is { } game && AddComponent(thing, game, element) is { } component)
            owner = new Owner(component, element, owner);

        if ((string?)element.Attribute("style") is { } style) ApplyStyles(thing, style, element, owner);
        foreach (var attribute in element.Attributes()) Apply(thing, attribute.Name.LocalName, attribute.Value, attribute, owner);
        if (element.Attribute("field") is { } field) FillField(thing, field, above);

        var text = string.Concat(element.Nodes().OfType<XText>().Select(t => t.Value)).Trim();
        if (text.Length > 0)
        {
            if (thing.GetBelow<Label>() is { } label) label.Key = text;
            else Tell(element, $"<{element.Name.LocalName}> has no text to set.");
        }
        var inside = thing.GetBelow<IHasContent>()?.Content ?? thing;
        foreach (var child in element.Elements()) inside.Adopt(Make(child, owner));
        if (owner != null && owner != above) atEnd.Add(() => CheckFilled(owner));
        return thing;
    }

    private SceneObject MakeObject(XElement element)
    {
        var kind = element.Name.LocalName;
        if (kind == "Object") return SceneObject.Apart("Object");
        var path = kind == "Use" ? (string?)element.Attribute("template") ?? "" : "Widgets/" + kind;
        if (templates.Exists(path) && (kind == "Use" || !IsThis(path)))
        {
            if (templates.Read(path, mistakes) is { } template) return Copier.CopyApart(template.Prototype, kind == "Use" ? template.Prototype.Name : kind);
        }
        else if (kind == "Use") Tell(element, $"There is no template \"{path}\".");
        var thing = SceneObject.Apart(kind);
        if (kind != "Use") AddComponent(thing, kind, element);
        return thing;
    }

    /// <summary>Widgets are named after the component that they dress.</summary>
    private bool IsThis(string path) => file.Replace('\\', '/').EndsWith(path + ".xml", StringComparison.Ordinal);

    private Component? AddComponent(SceneObject thing, string name, XElement element)
    {
        if (ComponentTypes.Find(name) is not { } type)
        {
            Tell(element, $"There is no component \"{name}\".");
            return null;
        }
        if (type.GetConstructor(Type.EmptyTypes) == null)
        {
            Tell(element, $"{name} can't be made without arguments.");
            return null;
        }
        var component = (Component)Activator.CreateInstance(type)!;
        thing.Add(component);
        return component;
    }

    private void ApplyStyles(SceneObject thing, string names, XElement element, Owner? owner)
    {
        foreach (var name in names.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (templates.Style(name, mistakes) is not { } style)
            {
                Tell(element, $"There is no style \"{name}\".");
                continue;
            }
            if ((string?)style.Attribute("base") is { } under) ApplyStyles(thing, under, element, owner);
            foreach (var attribute in style.Attributes())
            {
                if (attribute.Name.LocalName is not ("name" or "base")) Apply(thing, attribute.Name.LocalName, attribute.Value, element, owner);
            }
        }
    }

    private void Apply(SceneObject thing, string name, string value, XObject at, Owner? owner)
    {
        try
        {
            if (name is "name" or "field" or "component" or "with" or "style" or "template" || ApplyPlace(thing, name, value)) return;
            var parts = name.Split('.');
            IEnumerable<Component> components = thing.Components;
            if (parts.Length == 2)
            {
                components = thing.Components.Where(c => c.GetType().Name == parts[0]);
                if (!components.Any()) components = Below(thing, parts[0])?.Components ?? [];
            }
            foreach (var component in components)
            {
                if (FindMember(component.GetType(), parts[^1]) is not { } member) continue;
                if (typeof(Signal).IsAssignableFrom(TypeOf(member)) || TypeOf(member).IsAssignableTo(typeof(IValueSignal))) Bind(component, member, value, at, owner);
                else SetMember(component, member, value, at);
                return;
            }
            if (parts.Length == 2 && Below(thing, parts[0]) is { } inner && ApplyPlace(inner, parts[1], value)) return;
            Tell(at, $"\"{name}\" is unknown here.");
        }
        catch (FormatException e)
        {
            Tell(at, $"{name}: {e.Message}");
        }
    }

    private void SetMember(Component component, MemberInfo member, string value, XObject at)
    {
        var type = TypeOf(member);
        if (IsReference(type))
        {
            // The other element may stand further below in the file.
            atEnd.Add(() =>
            {
                if (named.GetValueOrDefault(value) is { } other && Fitting(other, type) is { } found) Write(component, member, found);
                else Tell(at, $"No element \"{value}\" has a {type.Name}.");
            });
            return;
        }
        Write(component, member, ValueReader.Read(type, value, templates, mistakes));
    }

    private void FillField(SceneObject thing, XAttribute field, Owner? owner)
    {
        if (owner == null)
        {
            Tell(field, "There is no component above whose field could be filled.");
            return;
        }
        var type = owner.Component.GetType();
        if (FindMember(type, field.Value) is not { } member)
        {
            Tell(field, $"{type.Name} has no field \"{field.Value}\".");
            return;
        }
        if (field.Parent!.Attribute("name") == null) thing.Name = field.Value;
        named.TryAdd(field.Value, thing);
        var wanted = ValueReader.ItemType(TypeOf(member)) ?? TypeOf(member);
        if (Fitting(thing, wanted) is not { } value)
        {
            Tell(field, $"<{field.Parent!.Name.LocalName}> is no {wanted.Name}, as {type.Name}.{member.Name} asks.");
            return;
        }
        if (wanted != TypeOf(member)) Append(owner.Component, member, value);
        else if (owner.Filled.Add(member)) Write(owner.Component, member, value);
        else Tell(field, $"{type.Name}.{member.Name} is filled twice.");
    }

    private static void Append(Component component, MemberInfo member, object value)
    {
        var type = TypeOf(member);
        if (type.IsArray)
        {
            var old = (Array?)Value(component, member);
            var items = Array.CreateInstance(type.GetElementType()!, (old?.Length ?? 0) + 1);
            old?.CopyTo(items, 0);
            items.SetValue(value, items.Length - 1);
            Write(component, member, items);
            return;
        }
        if (Value(component, member) is not IList list) Write(component, member, list = (IList)Activator.CreateInstance(type)!);
        list.Add(value);
    }

    /// <summary>A widget that the class counts on must have been filled in.</summary>
    private void CheckFilled(Owner owner)
    {
        var nullability = new NullabilityInfoContext();
        foreach (var member in Copier.Members(owner.Component.GetType()))
        {
            if (!IsReference(TypeOf(member)) || Value(owner.Component, member) != null) continue;
            var state = member is PropertyInfo property ? nullability.Create(property).WriteState : nullability.Create((FieldInfo)member).WriteState;
            if (state == NullabilityState.NotNull) Tell(owner.Element, $"{owner.Component.GetType().Name}.{member.Name} is left unfilled.");
        }
    }

    private static bool IsReference(Type type) => type == typeof(SceneObject) || type.IsAssignableTo(typeof(Component));

    private static object? Fitting(SceneObject thing, Type type)
    {
        if (type == typeof(SceneObject)) return thing;
        return thing.Components.FirstOrDefault(type.IsInstanceOfType) ?? thing.GetAll<Component>().FirstOrDefault(type.IsInstanceOfType);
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

    private static MemberInfo? FindMember(Type type, string name)
    {
        foreach (var member in type.GetMembers(BindingFlags.Instance | BindingFlags.Public))
        {
            if (member is not (PropertyInfo or FieldInfo)) continue;
            if (member.GetCustomAttribute<TemplateNameAttribute>()?.Name == name) return member;
            if (member.Name.Length != name.Length || member.Name[1..] != name[1..] || char.ToLowerInvariant(member.Name[0]) != char.ToLowerInvariant(name[0])) continue;
            if (member is FieldInfo || ((PropertyInfo)member).SetMethod?.IsPublic == true || TypeOf(member).Name.StartsWith("Signal", StringComparison.Ordinal)) return member;
        }
        return null;
    }

    private static Type TypeOf(MemberInfo member) => member is PropertyInfo property ? property.PropertyType : ((FieldInfo)member).FieldType;
    private static object? Value(Component component, MemberInfo member) => member is PropertyInfo property ? property.GetValue(component) : ((FieldInfo)member).GetValue(component);

    private static void Write(Component component, MemberInfo member, object? value)
    {
        if (member is PropertyInfo property) property.SetValue(component, value);
        else ((FieldInfo)member).SetValue(component, value);
    }

    private static string[] Words(XAttribute? attribute) => attribute?.Value.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries) ?? [];
}

/// <summary>A widget whose elements go into a part of it, as the rows of a scroll area do.</summary>
public interface IHasContent
{
    SceneObject Content { get; }
}
