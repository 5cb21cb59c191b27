using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The game's own diagnostics: information and warnings are written for administrators only.</summary>
public static partial class QVSDebug
{
    /// <summary>Set at each login from the player's account type.</summary>
    [PerSession] public static partial bool AdminMode { get; set; }

    public static void Log(object? value)
    {
        if (AdminMode) Engine.Log.Info($"{value}");
    }

    public static void LogWarning(object? value)
    {
        if (AdminMode) Engine.Log.Warning($"{value}");
    }

    public static void LogError(object? value) => Engine.Log.Error($"{value}");
}
