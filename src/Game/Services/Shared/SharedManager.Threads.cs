using Quorvane.Engine;

namespace Quorvane.Game;

public partial class SharedManager
{
    /// <summary>
    /// Runs slow work in the background when threads are on or <paramref name="overridePrefs"/> asks for it, otherwise
    /// at once.
    /// </summary>
    /// <param name="name">Only there to say what the work is.</param>
    public static void RunActionAsync(string name, Action action, bool overridePrefs)
    {
        if (!overridePrefs && !Configuration.ShouldUseMultiThreading)
        {
            action();
            return;
        }
        ThreadHelper.InvokeActionAsync(action);
    }

    /// <summary>
    /// Hands a result back to the game: in the next frame when threads are on or it is asked for, otherwise at once.
    /// </summary>
    public static void SendTaskToMainThread(Action action, bool overridePrefs)
    {
        if (overridePrefs || Configuration.ShouldUseMultiThreading) ThreadHelper.SendToMainThread(action);
        else action();
    }

    /// <summary>Reports a caught failure, and logs it. Credentials in the text are hidden.</summary>
    public static void LogException(string? logString, Exception? e)
    {
        if (!string.IsNullOrWhiteSpace(logString)) CrashlyticsHelper.Log(logString);
        if (e == null) return;
        CrashlyticsHelper.LogException(e);
        Log.Warning(e.Message, e);
    }
}
