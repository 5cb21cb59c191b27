using System.Collections.Concurrent;
using System.Reflection;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Whose callback it is: the component whose method wrote it. Once that is gone the callback must not run, and nobody has to
/// remember to ask.
/// </summary>
internal static class CallbackOwner
{
    /// <summary>What the compiler keeps of a lambda's surroundings: "this", or the callbacks that a manager only hands on to.</summary>
    private sealed record Captures(FieldInfo[] Owners, FieldInfo[] HandedOn);

    private static readonly ConcurrentDictionary<Type, Captures> Known = new();

    /// <summary>The panel, cell or part of a scene that asked was destroyed since.</summary>
    public static bool IsGone(Delegate? callback) => IsGone(callback, Farthest);

    /// <summary>A lambda may capture itself: the search ends somewhere.</summary>
    private const int Farthest = 6;

    private static bool IsGone(Delegate? callback, int far)
    {
        if (far == 0 || callback?.Target is not { } target) return false;
        if (target is CompletionHandler { IsForNobody: true }) return true;
        if (Owner(target) is { } owner) return owner.IsDestroyed;
        return Of(target).HandedOn.Any(field => field.GetValue(target) is CompletionHandler { IsForNobody: true } || IsGone(field.GetValue(target) as Delegate, far - 1));
    }

    private static IDestroyable? Owner(object target) =>
        target as IDestroyable ?? Of(target).Owners.Select(field => field.GetValue(target)).OfType<object>().Select(Owner).FirstOrDefault(static found => found != null);

    private static Captures Of(object target) => Known.GetOrAdd(target.GetType(), static type =>
    {
        if (!type.Name.Contains("<>c__DisplayClass", StringComparison.Ordinal)) return new Captures([], []);
        var fields = type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);
        var isBetween = type.DeclaringType is { } author && (author == typeof(ServerCall) || author.IsAssignableTo(typeof(SimpleManager)));
        return new Captures(
            [.. fields.Where(static field => field.Name.EndsWith("__this", StringComparison.Ordinal) || field.Name.StartsWith("CS$<>8__locals", StringComparison.Ordinal))],
            isBetween ? [.. fields.Where(static field => field.FieldType.IsAssignableTo(typeof(Delegate)) || field.FieldType.IsAssignableTo(typeof(CompletionHandler)))] : []);
    });
}
