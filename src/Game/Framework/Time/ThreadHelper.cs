using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Runs work on other threads, and hands results back to the game.</summary>
public static partial class ThreadHelper
{
    /// <summary>The number of threads whose results the game doesn't have yet.</summary>
    [PerSession] public static partial int UnderWay { get; private set; }

    /// <summary>Runs in the next frame, in the order of the calls. From any thread.</summary>
    public static void SendToMainThread(Action action) => MainThread.Current.Post(action);

    /// <summary>Runs on a thread of its own, in this session. It must not touch scene objects.</summary>
    public static void InvokeActionAsync(Action action)
    {
        var session = Session.Current;
        UnderWay++;
        new Thread(() =>
        {
            using (session.Use())
            {
                Log.Guard(action);
                SendToMainThread(static () => UnderWay--);
            }
        })
        { IsBackground = true }.Start();
    }
}
