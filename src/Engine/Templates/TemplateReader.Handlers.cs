using System.Reflection;
using System.Xml.Linq;

namespace Quorvane.Engine;

internal sealed partial class TemplateReader
{
    /// <summary>Ties a signal to an operation by name, with constants: <c>click="TabPressed(2)"</c>.</summary>
    private void Bind(Component source, MemberInfo signal, string call, XObject at, Owner? owner)
    {
        var open = call.IndexOf('(');
        var name = (open < 0 ? call : call[..open]).Trim();
        var constants = open < 0 ? [] : call[(open + 1)..].TrimEnd(' ', ')').Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        for (var up = owner; up != null; up = up.Above)
        {
            const BindingFlags any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.FlattenHierarchy;
            var methods = up.Component.GetType().GetMember(name, MemberTypes.Method, any).Cast<MethodInfo>().ToArray();
            if (methods.Length == 0) continue;
            var value = signal is PropertyInfo property ? property.PropertyType : ((FieldInfo)signal).FieldType;
            var taken = value.IsGenericType ? 1 : 0;
            var method = methods.FirstOrDefault(m => m.GetParameters().Length == constants.Length) ??
                methods.FirstOrDefault(m => constants.Length == 0 && m.GetParameters().Length == taken);
            if (method == null)
            {
                Tell(at, $"{up.Component.GetType().Name}.{name} takes other arguments than \"{call}\" gives.");
                return;
            }
            var values = constants.Select((c, i) => ValueReader.Read(method.GetParameters()[i].ParameterType, c.Trim('\''), templates, mistakes)).ToArray();
            (source.bindings ??= []).Add(new Binding(signal, up.Component, method, values));
            return;
        }
        Tell(at, $"There is no operation \"{name}\" on {owner?.Component.GetType().Name ?? "any component above"}.");
    }
}
