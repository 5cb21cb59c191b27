using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Quorvane.Engine;

/// <summary>
/// Answers for a member that later work owns, so that its callers keep going: the member stands in its final file with its
/// final signature. <c>./test</c> lists what is left; the list only shrinks.
/// </summary>
public static class Later
{
    public static void Answer() { }

    /// <summary>The empty answer: 0, false, no object, an empty text or list, a task without steps.</summary>
    public static T Answer<T>() => (T)Empty(typeof(T))!;

    public static T Answer<T>(T answer) => answer;

    /// <summary>Calls back with empty answers, so that whoever waits for it goes on.</summary>
    [OverloadResolutionPriority(1)]
    public static void Answer(Delegate? callback)
    {
        if (callback == null) return;
        var call = callback.GetType().GetMethod("Invoke")!;
        call.Invoke(callback, BindingFlags.DoNotWrapExceptions, null, call.GetParameters().Select(p => Empty(p.ParameterType)).ToArray(), null);
    }

    private static object? Empty(Type type)
    {
        if (type == typeof(string)) return "";
        if (type.IsValueType) return Activator.CreateInstance(type);
        if (type.IsArray) return Array.CreateInstance(type.GetElementType()!, new int[type.GetArrayRank()]);
        if (type.Namespace != "System.Collections.Generic") return null;

        var items = type.GetGenericArguments();
        if (type.GetGenericTypeDefinition() == typeof(IEnumerator<>)) return ((IEnumerable)Empty(typeof(List<>).MakeGenericType(items))!).GetEnumerator();
        Type[] kinds = !type.IsInterface ? [type] : items.Length == 2 ? [typeof(Dictionary<,>).MakeGenericType(items)]
            : [typeof(List<>).MakeGenericType(items), typeof(HashSet<>).MakeGenericType(items)];
        return kinds.Where(k => k.IsAssignableTo(type)).Select(Activator.CreateInstance).FirstOrDefault();
    }
}
