using System.Xml.Linq;

namespace Quorvane.Engine;

/// <summary>
/// A field to fill or, for a signal, a method to call, that a widget's file leaves to the component of the template
/// around it.
/// </summary>
internal sealed record OpenEnd(SceneObject Thing, Component? Source, Member? Signal, XAttribute At)
{
    public OpenEnd In(Dictionary<object, object> copies) =>
        this with { Thing = (SceneObject)copies[Thing], Source = Source == null ? null : (Component)copies[Source] };
}
