using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>How many requests run: the scene shows its load sign while there are any.</summary>
public static partial class ServerLoad
{
    [PerSession] public static partial int Count { get; private set; }

    [PerSession(From = nameof(NewSignal))] public static partial Signal<bool> Changed { get; }

    internal static void Begin()
    {
        if (++Count == 1) Changed.Raise(true);
    }

    internal static void End()
    {
        if (--Count == 0) Changed.Raise(false);
    }

    private static Signal<bool> NewSignal() => new();
}
