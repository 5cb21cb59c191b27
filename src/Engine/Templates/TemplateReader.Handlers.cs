/*
 * Turns the text of a signal's attribute into a Binding on the component that sends the signal.
 * Bind splits the text with Call, goes outward through the owners until MethodsOf finds the name,
 * lets Choose pick an overload and converts the constants to its parameter types. In a widget
 * without an owner the signal is kept as an OpenEnd instead, and Close calls Bind again once the
 * template around it supplies an owner.
 */
using System.Reflection;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Quorvane.Engine;

internal sealed partial class TemplateReader
{
    /// <summary>
    /// DeclaredOnly, because MethodsOf climbs the base classes itself: inherited methods would
    /// otherwise come up repeatedly, and private ones of a base class would be missed without the
    /// climb.
    /// </summary>
    private const BindingFlags Any =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Binds a signal to a method by name, with constants: <c>click="TabPressed(2)"</c>.</summary>
    private void Bind(Component source, Member signal, string call, XObject at, Owner? owner)
    {
        // This comes before the text is parsed, so a malformed call that a widget leaves open is
        // reported only when an owner is there.
        if (owner == null)
        {
            if (isWidget && at is XAttribute open) openEnds.Add(new OpenEnd(source.Object, source, signal, open));
            else Report(at, $"No element above has a component= whose method \"{call}\" could be called.");
            return;
        }
        if (Call().Match(call) is not { Success: true } parts)
        {
            Report(at, $"\"{call}\" should be a method's name or, with constants, \"Name(1, 'text')\".");
            return;
        }
        var name = parts.Groups["name"].Value;
        // The group captures once per constant: "Show(2, 'a b')" gives "2" and "a b". A bare name
        // or empty brackets give none.
        var constants = parts.Groups["constant"].Captures.Select(static c => c.Value.Trim().Trim('\'')).ToArray();
        for (var up = owner; up != null; up = up.Above)
        {
            var methods = MethodsOf(up.Component.GetType(), name).ToArray();
            if (methods.Length == 0) continue;
            // The nearest owner with a method of this name decides. If no overload fits, the
            // search doesn't go on outward.
            if (Choose(methods, signal.SignalValue, constants.Length) is not var (method, takesValue))
            {
                Report(at, $"{up.Component.GetType().Name}.{name} doesn't take the arguments that \"{call}\" gives{(signal.SignalValue is { } value ? $" with the {value.Name} from {signal.Name}" : "")}.");
                return;
            }
            // The signal's value isn't among the stored values, so its parameter is skipped.
            // Constants fill the next parameters and defaults the rest: "Show(2)" for Show(int
            // tab, bool quick = false) stores 2 and false.
            var written = method.GetParameters().Skip(takesValue ? 1 : 0);
            object?[] values = [.. written.Select((p, i) =>
                i < constants.Length ? ValueReader.Read(p.ParameterType, constants[i], templates) : p.DefaultValue)];
            source.bindings ??= [];
            // A signal keeps one binding, the latest. A constant that can't be read throws above,
            // which leaves the earlier binding in place.
            source.bindings.RemoveAll(b => b.Signal == signal);
            source.bindings.Add(new Binding(signal, up.Component, method, values));
            return;
        }
        Report(at, $"{owner.Component.GetType().Name} has no method \"{name}\".{Suggestion.For(name, MethodsOf(owner.Component.GetType()).Select(static m => m.Name))}");
    }

    /// <summary>A method that takes the constants, and whether it takes the signal's value before them.</summary>
    private static (MethodInfo Method, bool TakesValue)? Choose(MethodInfo[] methods, Type? value, int constants)
    {
        // Constants alone are preferred to constants with the value, and the value to nothing.
        bool[] choices = constants == 0 ? [true, false] : [false, true];
        // With overloads Pressed() and Pressed(int) and an int signal, "Pressed" takes the
        // signal's value, while "Pressed(2)" takes the 2.
        foreach (var takesValue in choices)
        {
            if (takesValue && value == null) continue;
            var given = constants + (takesValue ? 1 : 0);
            foreach (var method in methods)
            {
                var parameters = method.GetParameters();
                // The length test must come first: with the value, at least one parameter is then
                // certain to exist.
                if (parameters.Length < given
                        || (takesValue && !parameters[0].ParameterType.IsAssignableFrom(value)))
                    continue;
                // Constants are only counted here, not checked against the parameter types; Bind
                // converts them afterwards.
                if (parameters[given..].All(static p => p.HasDefaultValue)) return (method, takesValue);
            }
        }
        return null;
    }

    /// <summary>
    /// Goes from the class itself up to, but not including, Component, so a derived class's methods
    /// come before those of its bases.
    /// </summary>
    private static IEnumerable<MethodInfo> MethodsOf(Type type, string? name = null)
    {
        for (var at = type; at != null && at != typeof(Component); at = at.BaseType)
        {
            foreach (var method in at.GetMethods(Any))
            {
                // Leaves out property accessors, generic methods, whose type arguments a template
                // couldn't give, and the bodies of lambdas and local functions, whose names
                // contain "<".
                if ((name == null || method.Name == name) && !method.IsSpecialName && !method.IsGenericMethod
                        && !method.Name.Contains('<') && !method.IsDefined(typeof(NotInTemplatesAttribute)))
                    yield return method;
            }
        }
    }

    /// <summary>
    /// Spaces always stay with what comes before them. Otherwise, every way to divide up thousands of them would be
    /// tried.
    /// </summary>
    [GeneratedRegex(@"^\s*(?<name>\w+)(?>\s*)(\((?>\s*)((?<constant>(?>'[^']*'\s*|[^',()]+))(,(?<constant>(?>\s*'[^']*'\s*|[^',()]+)))*)?\)(?>\s*))?$")]
    private static partial Regex Call();
}
