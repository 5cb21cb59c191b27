namespace Quorvane.Game;

/// <summary>The framework's own diagnostics. Nothing is written for them.</summary>
public static class PlatformDebug
{
    public static bool EnableLogging =>
#if DEBUG
        true;
#else
        false;
#endif

    public static void Log(object? value) { }
    public static void LogWarning(object? value) { }
    public static void LogError(object? value) { }
}
