using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Once a minute the game tells the server that this login is in use: over a websocket where the server wants it,
/// otherwise by calls. After a long time without a key or click, or without an answer, the player is told so and logs
/// in again.
/// </summary>
public sealed partial class Heartbeat : SingletonManager<Heartbeat>
{
    /// <param name="quiz">What the player has to answer first.</param>
    public delegate void HeartbeatDelegate(bool success, string? message, QVQuiz? quiz, ErrorCode errorCode);

    /// <summary>Seconds from one heartbeat to the next.</summary>
    public const int HEARTBEAT_INTERVAL = 60;

    private const double FirstDelay = 30;
    private static readonly TimeSpan SilenceTimeout = TimeSpan.FromMinutes(3),
        IdleTimeout = TimeSpan.FromMinutes(45);

    /// <summary>Whether the timer sends heartbeats.</summary>
    private bool heartbeating;

    /// <summary>Whether the timer has started since the connection was last dropped.</summary>
    private bool heartbeatInitialized;

    /// <summary>Whether a connection is being opened.</summary>
    private bool heartbeatAttempting;

    /// <summary>Whether heartbeats use calls, not the socket.</summary>
    private bool useOldHeartbeatApi;

    /// <summary>Whether the last socket has failed. If the next one fails, too, calls take its place.</summary>
    private bool webSocketHeartbeatAttemptFailed;

    /// <summary>The last reply. The next heartbeat sends its number back.</summary>
    private QVHeartBeat? heartBeat;
    private GameTask? heartbeatCoroutine;
    private GameTask? heartbeatInvokeCoroutine;

    /// <summary>The callbacks for the answer that is on its way; null if there is none.</summary>
    private HeartbeatDelegate? heartbeatCallers;

    // These times are in UTC. A change to summer time would look like an hour of silence.
    [PerSession(From = nameof(HeartbeatNow))] public static partial DateTime lastInputTime { get; private set; }
    [PerSession(From = nameof(HeartbeatNow))] public static partial DateTime lastHeartbeatTime { get; private set; }

    /// <summary>
    /// When a heartbeat was last sent, whether or not it was answered, or when the heartbeat last began or ended.
    /// </summary>
    [PerSession(From = nameof(HeartbeatNow))] private static partial DateTime lastRegisteredTime { get; set; }

    /// <summary>Whether the window is minimised or another one is in front.</summary>
    [PerSession] public static partial bool lostFocus { get; private set; }
    [PerSession] private static partial TextSocket? webSocket { get; set; }

    /// <summary>The token of an account that was deleted.</summary>
    [PerSession] private static partial string? lostToken { get; set; }
    private static bool HasLostLogin => Login.AccessToken == lostToken;

    /// <summary>Developers who are trying things out may leave the game idle.</summary>
    private static bool IsTrial => Configuration.Instance.TestMode && !Configuration.IsProdEnvironment;

    /// <summary>
    /// Starts the heartbeat, unless it is running or the player is being told that the login has ended. With
    /// <paramref name="delay"/> the first one waits until the scene has settled.
    /// </summary>
    public void InitializeHeartbeat(bool delay)
    {
        if (heartbeating || heartbeatInitialized || heartbeatAttempting || AlertController.IsDisconnected
                || HasLostLogin || IsTrial)
            return;
        webSocketHeartbeatAttemptFailed = false;
        Log.Info($"InitializeHeartbeatConnection, UserType {UserManager.Instance.user.UserType}");
        try
        {
            StopHeartbeatCheck(disconnectHub: true);
            heartbeatAttempting = true;
            useOldHeartbeatApi = !SettingsManager.Instance.settings.IsFlagEnabled(SettingFlags.UseHeartbeatWebsocket);
            if (useOldHeartbeatApi) StartHeartbeatCheck(delay);
            else heartbeatCoroutine = Run(StartHeartbeatConnection(delay), "Heartbeat connection");
        }
        catch (Exception e)
        {
            heartbeatAttempting = false;
            Log.Error(e.Message, e);
            AlertController.ShowDisconnectPanel(messageText: "Heartbeat failed to initialize: " + e.Message);
        }
    }

    /// <summary>Ends the heartbeat and its connection, and starts it again.</summary>
    public void ReinitializeHeartbeat()
    {
        // The running heartbeat notices that the device has slept, and logs in again. A fresh one would know nothing of
        // the sleep.
        if (heartbeating && ShouldForceReload()) return;
        StopHeartbeatCheck(disconnectHub: true);
        InitializeHeartbeat(delay: false);
    }

    public void StartHeartbeatCheck(bool delay)
    {
        heartbeatAttempting = false;
        if (heartbeating || IsTrial) return;
        StopHeartbeatCheck(disconnectHub: false);
        heartbeatCoroutine = Run(HeartbeatTimer(delay ? FirstDelay : 0), "Heartbeat");
    }

    /// <summary>
    /// Stops the heartbeat; with <paramref name="disconnectHub"/> for good, with its connection and everything that it
    /// is waiting for.
    /// </summary>
    public void StopHeartbeatCheck(bool disconnectHub)
    {
        heartbeating = false;
        lastRegisteredTime = HeartbeatNow();
        lastInputTime = lastRegisteredTime;
        if (!disconnectHub) return;
        heartbeatInitialized = false;
        heartbeatAttempting = false;
        heartbeatCoroutine?.Stop();
        heartbeatInvokeCoroutine?.Stop();
        liveOpsRetry?.Stop();
        heartbeatCoroutine = null;
        heartbeatInvokeCoroutine = null;
        liveOpsRetry = null;
        if (webSocket is { } socket) DisconnectClient(socket);
        webSocket = null;
        AnswerHeartbeat(success: false, HeartbeatFailed.Translate(), quiz: null, ErrorCode.NonCriticalError);
    }

    /// <summary>
    /// The account is gone, and the player is told so: no heartbeat may say instead that its login has ended.
    /// </summary>
    public void LoseLogin()
    {
        StopHeartbeatCheck(disconnectHub: true);
        lostToken = Login.AccessToken;
    }

    /// <summary>Whether the last heartbeat was too long ago to be sure of the login.</summary>
    public static bool ShouldForceReload() => HeartbeatNow() - lastRegisteredTime >= SilenceTimeout;

    public void ForceRestart()
    {
        StopHeartbeatCheck(disconnectHub: true);
        Log.Warning("Force Restarting...");
        SharedManager.ForceRestart();
    }

    protected override void OnFrame()
    {
        if (Input.Current.AnythingHeld) lastInputTime = HeartbeatNow();
    }

    /// <summary>Another window in front is no pause: the game goes on behind it.</summary>
    protected override void OnFocus(bool focus) => lostFocus = !focus;

    protected override void OnPaused(bool paused)
    {
        lostFocus = paused;
        AlertController.ResetServerLoadQueue();
        if (paused)
        {
            if (heartbeatInitialized && !useOldHeartbeatApi) StopHeartbeatCheck(disconnectHub: true);
            return;
        }
        // A player who is reading why the login ended decides for themselves whether to log in again.
        if (AlertController.IsDisconnected || HasLostLogin || heartbeatInitialized
                || GameController.CurrentScene is GameSceneName.QuizScene or GameSceneName.LoadingScene)
            return;
        if (ShouldForceReload()) ForceRestart();
        else if (!useOldHeartbeatApi) InitializeHeartbeat(delay: false);
    }

    protected override void OnQuit()
    {
        StopHeartbeatCheck(disconnectHub: true);
        Log.Info("HeartbeatStopped");
    }

    private static DateTime HeartbeatNow() => Clock.Current.MonotonicUtc;
}
