using System.Diagnostics.CodeAnalysis;

namespace Quorvane.Engine;

/// <summary>
/// An object that can be destroyed while others still hold it. A plain null test can't see that: ask <c>IsAlive</c>.
/// </summary>
public interface IDestroyable
{
    bool IsDestroyed { get; }
}

public static class Destroyables
{
    public static bool IsAlive([NotNullWhen(true)] this object? thing) =>
        thing is IDestroyable destroyable ? !destroyable.IsDestroyed : thing != null;

    /// <summary>True for a thing that was there and is destroyed; false for null, which was never there.</summary>
    internal static bool IsGone(this object? thing) => thing is IDestroyable { IsDestroyed: true };

    /// <summary>The thing, or null when it is gone: <c>panel.OrNull()?.Close()</c>.</summary>
    public static T? OrNull<T>(this T? thing) where T : class => thing.IsAlive() ? thing : null;
}
