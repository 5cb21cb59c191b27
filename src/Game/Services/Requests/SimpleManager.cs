using System.Runtime.CompilerServices;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The base of what talks to the game server: all calls but the heartbeat's and the push service's go through its
/// <see cref="Call"/>.
/// </summary>
[NotInTemplates]
public abstract partial class SimpleManager : Component
{
    public delegate void DownloadDelegate(string message, bool success, ErrorCode errorCode = ErrorCode.NoError);
    public delegate void DownloadDelegate<in T>(T result, string message, bool success,
        ErrorCode errorCode = ErrorCode.NoError);
    public delegate void XMLVersionDelegate(int version);
    public delegate void ParseDelegate(string xml);
    public delegate void GenericDelegate();

    /// <summary>The result of a request, passed to callbacks on the main thread.</summary>
    public sealed class QVSWebRequest(string url)
    {
        /// <summary>The server's refusal or the failure; null on success.</summary>
        public QVServerMessage? message;
        public string url = url;

        /// <summary>The reply, unpacked.</summary>
        public string xmlText = "";

        public string? error => message?.Message;

        /// <summary>The HTTP status; 0 when no reply arrived.</summary>
        public long responseCode;

        public bool HasError() => message != null || responseCode >= 400;

        /// <summary>Whether no reply came because the connection broke.</summary>
        internal bool isBroken;

        /// <summary>Whether the player has done something in the meantime that the reply knows nothing of.</summary>
        internal bool isOvertaken;
    }

    /// <summary>Forgets what belongs to the last player, before somebody else logs in.</summary>
    public virtual void ClearData() { }

    /// <summary>Called when all of the player's data is in, and no scene shows it yet.</summary>
    public virtual void PlayerDataArrived() { }

    public static void ClearOldUserData() =>
        World.Current.FindAll<SimpleManager>().ForEach(static manager => Log.Guard(manager.ClearData));
    public static void NotifyPlayerDataArrived() =>
        World.Current.FindAll<SimpleManager>().ForEach(static manager => Log.Guard(manager.PlayerDataArrived));

    /// <summary>Starts to declare a call: what it sends, what it reads, and <see cref="ServerCall.Send"/>.</summary>
    protected ServerCall Call(string path, [CallerMemberName] string action = "") =>
        new(this, path, $"{GetType().Name}:{action}");

    /// <summary>Runs a request's steps; what fails at once is logged and reported.</summary>
    public GameTask? StartCoroutine(IEnumerator<Wait> steps, Action? failAction = null)
    {
        try
        {
            return Run(steps);
        }
        catch (Exception e)
        {
            Log.Error($"{GetType().Name}: {e.Message}", e);
            failAction?.Invoke();
            return null;
        }
    }
}
