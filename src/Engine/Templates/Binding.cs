using System.Linq.Expressions;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Quorvane.Engine;

/// <summary>
/// A template's binding of a signal to a method, with the constants to call it with. Copies get their own.
/// </summary>
internal sealed class Binding(Member signal, Component handler, MethodInfo method, object?[] constants)
{
    private static readonly ConditionalWeakTable<MethodInfo, Action<object, object?[]>> Callers = [];

    public Member Signal => signal;
    public Component Handler => handler;

    public Binding For(Component otherHandler) => new(signal, otherHandler, method, constants);

    public void Attach(Component source)
    {
        var call = Callers.GetValue(method, Compile);
        switch (signal.Read(source))
        {
            case Signal plain:
                plain.Add(handler, () => call(handler, constants));
                break;
            case IValueSignal valued:
                // A method with one argument more than there are constants gets the signal's own value first.
                var takesValue = method.GetParameters().Length > constants.Length;
                valued.AddUntyped(handler, value => call(handler, takesValue ? [value, .. constants] : constants));
                break;
        }
    }

    private static Action<object, object?[]> Compile(MethodInfo method)
    {
        var target = Expression.Parameter(typeof(object));
        var values = Expression.Parameter(typeof(object?[]));
        var arguments = method.GetParameters().Select((p, i) =>
            Expression.Convert(Expression.ArrayIndex(values, Expression.Constant(i)), p.ParameterType));
        return Expression.Lambda<Action<object, object?[]>>(
            Expression.Call(Expression.Convert(target, method.DeclaringType!), method, arguments), target, values)
                .Compile();
    }
}

internal interface IValueSignal
{
    void AddUntyped(object owner, Action<object?> call);
}
