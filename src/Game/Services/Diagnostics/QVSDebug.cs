/*
 * Writes diagnostics to the engine's log, with credentials masked first. Except for errors, a line
 * is dropped unless AdminMode is on in this session.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Diagnostics that only administrators see; errors are always logged.</summary>
public static partial class QVSDebug
{
    [PerSession] public static partial bool AdminMode { get; set; }

    public static void Log(object? value)
    {
        if (AdminMode) Engine.Log.Info(Secrets.Mask(value?.ToString() ?? ""));
    }

    public static void LogWarning(object? value)
    {
        if (AdminMode) Engine.Log.Warning(Secrets.Mask(value?.ToString() ?? ""));
    }

    /// <summary>
    /// C# prefers this overload for a text with values between braces, so they aren't evaluated
    /// while AdminMode is off. The object overload gets a value that is already computed.
    /// </summary>
    public static void LogWarning(ref AdminText text)
    {
        if (AdminMode) Engine.Log.Warning(Secrets.Mask(text.Take()));
    }

    public static void LogError(object? value) => Engine.Log.Error(Secrets.Mask(value?.ToString() ?? ""));
}
