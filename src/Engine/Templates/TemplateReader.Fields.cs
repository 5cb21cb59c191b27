using System.Xml.Linq;

namespace Quorvane.Engine;

internal sealed partial class TemplateReader
{
    /// <summary>Puts an element into the field that it names, on the nearest component of the game above.</summary>
    private void FillField(SceneObject thing, XAttribute field, Owner? owner)
    {
        var name = field.Value;
        if (field.Name.LocalName == "field")
        {
            if (field.Parent!.Attribute("name") == null) thing.Name = name;
            named.Add((name, thing));
        }
        if (owner == null)
        {
            if (isWidget) openEnds.Add(new OpenEnd(thing, Source: null, Signal: null, field));
            else Report(field, $"No element above has a component= whose field \"{name}\" could be filled.");
            return;
        }
        var type = owner.Component.GetType();
        if (Member.FindField(type, name) is not { } member)
        {
            Report(field, NoSuchField(type, name));
            return;
        }
        Fill(thing, member, field, owner);
    }

    private static string NoSuchField(Type type, string name)
    {
        var why = Member.WhyNot(type, name);
        return $"{type.Name} has no field \"{name}\".{(why.Length > 0 ? why : Suggestion.For(name, Member.NamesOf(type)))}";
    }

    private void Fill(SceneObject thing, Member member, XAttribute at, Owner owner)
    {
        var wanted = member.ItemType ?? member.Type;
        var place = $"{owner.Component.GetType().Name}.{member.Name}";
        if (Fitting(thing, wanted) is not { } value)
            Report(at, $"<{at.Parent!.Name.LocalName}> isn't of type {wanted.Name}, which {place} needs.");
        else if (member.ItemType != null) member.Append(owner.Component, value);
        else if (owner.Filled.Add(member)) member.Write(owner.Component, value);
        else Report(at, $"{place} is filled twice.");
    }

    /// <summary>A widget or template that the class counts on must have been filled in.</summary>
    private void CheckFilled(Owner owner)
    {
        foreach (var member in Member.Of(owner.Component.GetType()))
        {
            if (!member.MustBeFilled || member.Read(owner.Component) != null) continue;
            var type = owner.Component.GetType();
            if (owner.Unknown.Find(at => Suggestion.For(at.Value, [member.Name]).Length > 0) is { } slip)
                Report(slip, NoSuchField(type, slip.Value));
            else
                Report(owner.Element,
                    $"{type.Name}.{member.Name} is left unfilled. If it may be, declare it as {member.Type.Name}?.");
        }
    }

    /// <summary>Binds what a used widget left open, unless the template that uses it has done so.</summary>
    private void Close(OpenEnd end, XElement user, Owner? owner)
    {
        if (owner == null)
        {
            if (isWidget) openEnds.Add(end);
        }
        else if (end.Signal == null)
        {
            // A frame offers parts that not every panel uses. Members that a panel needs are checked elsewhere.
            if (Member.FindField(owner.Component.GetType(), end.At.Value) is not { } member)
                owner.Unknown.Add(end.At);
            else if (!owner.Filled.Contains(member)) Fill(end.Thing, member, end.At, owner);
        }
        else if (!IsBound(end.Source!, end.Signal)) Bind(end.Source!, end.Signal, end.At.Value, user, owner);
    }

    private static bool IsBound(Component source, Member signal) =>
        source.bindings is { } bindings && bindings.Exists(b => b.Signal == signal);
}
