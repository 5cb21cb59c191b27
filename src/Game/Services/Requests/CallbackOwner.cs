using System.Collections.Concurrent;
using System.Reflection;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Finds the owner of a callback: the component whose method wrote it, even if managers pass it on. Once the owner is
/// gone, the callback must not run. So no caller has to check that.
/// </summary>
public static class CallbackOwner
{
    /// <summary>
    /// The fields in which the compiler keeps what a lambda captures: "this", outer lambdas' captures, and callbacks,
    /// which a manager only hands on.
    /// </summary>
    private sealed record Captures(FieldInfo[] Owners, FieldInfo[] Callbacks);

    private static readonly ConcurrentDictionary<Type, Captures> Known = new();

    /// <summary>A lambda may capture itself, so the search has a limit.</summary>
    private const int MaxDepth = 6;

    /// <summary>
    /// True unless the panel, cell or part of a scene that asked has been destroyed since, even if a manager asked on
    /// its behalf.
    /// </summary>
    public static bool IsHeard(object? listener) =>
        IsHeard(listener is Delegate callback ? callback.Target : listener, MaxDepth);

    /// <summary>The open panel whose callback it is, even if others pass it on.</summary>
    public static MenuPanel? OpenPanel(Delegate? callback) =>
        PanelOf(callback?.Target, MaxDepth) is { isShown: true } panel ? panel : null;

    private static bool IsHeard(object? target, int depth)
    {
        if (depth == 0 || target == null) return true;
        if (target is CompletionHandler { IsForNobody: true } or IDestroyable { IsDestroyed: true }) return false;
        if (Owner(target) is { } owner and not SimpleManager) return !owner.IsDestroyed;
        return Held(target).All(held => IsHeard(held, depth - 1));
    }

    private static MenuPanel? PanelOf(object? target, int depth) => depth == 0 ? null : target switch
    {
        null => null,
        Component part => part.OrNull()?.Object.GetAbove<MenuPanel>(),
        CompletionHandler handler => handler.AttachedObject.OrNull()?.GetAbove<MenuPanel>(),
        _ => Held(target).Select(held => PanelOf(held, depth - 1)).FirstOrDefault(static panel => panel != null),
    };

    /// <summary>The objects that a lambda holds, which may be its owner or lead to it.</summary>
    private static IEnumerable<object?> Held(object target)
    {
        var captures = Of(target);
        return captures.Owners.Concat(captures.Callbacks).Select(field => field.GetValue(target))
            .Select(static held => held is Delegate callback ? callback.Target : held);
    }

    private static IDestroyable? Owner(object target) =>
        target as IDestroyable ?? Of(target).Owners.Select(field => field.GetValue(target)).OfType<object>()
            .Select(Owner).FirstOrDefault(static found => found != null);

    private static Captures Of(object target) => Known.GetOrAdd(target.GetType(), static type =>
    {
        if (!type.Name.Contains("<>c__DisplayClass", StringComparison.Ordinal)) return new Captures([], []);
        var fields = type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);
        return new Captures(
            [.. fields.Where(static field => field.Name.EndsWith("__this", StringComparison.Ordinal)
                || field.Name.StartsWith("CS$<>8__locals", StringComparison.Ordinal))],
            [.. fields.Where(static field => field.FieldType.IsAssignableTo(typeof(Delegate))
                || field.FieldType.IsAssignableTo(typeof(CompletionHandler)))]);
    });
}
