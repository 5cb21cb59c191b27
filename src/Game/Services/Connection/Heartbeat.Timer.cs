using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>When a heartbeat is due, and what ends them.</summary>
public partial class Heartbeat
{
    private const double RetrySeconds = 5;
    private const int MaxRetries = 3;

    /// <summary>
    /// Sends a heartbeat whenever one is due. A lost one is retried three times; then the player is told.
    /// </summary>
    private IEnumerator<Wait> HeartbeatTimer(double delay)
    {
        heartbeating = true;
        heartbeatInitialized = true;
        yield return Wait.RealSeconds(0.1);
        lastInputTime = HeartbeatNow();
        lastHeartbeatTime = HeartbeatNow().AddSeconds(-HEARTBEAT_INTERVAL);
        // The device may fall asleep before the first heartbeat.
        var first = Clock.Current.RealNow + delay;
        yield return Wait.Until(() => Clock.Current.RealNow >= first || ShouldForceReload());

        var (attempts, isWaiting) = (0, false);
        while (heartbeating)
        {
            yield return Wait.Frame;
            if (GameController.CurrentScene == GameSceneName.QuizScene) continue;
            if (ShouldForceReload())
            {
                ForceRestart();
                yield break;
            }
            if (HeartbeatNow() - lastInputTime >= IdleTimeout)
            {
                StopHeartbeatCheck(disconnectHub: true);
                AlertController.ShowDisconnectPanel("", "Wake up captain!".Translate(), "Reload");
                yield break;
            }
            if (isWaiting || (HeartbeatNow() - lastHeartbeatTime).TotalSeconds < SecondsToNext(attempts)) continue;

            lastHeartbeatTime = HeartbeatNow();
            if (Login.AccessToken.Length == 0)
            {
                GiveUp("");
                yield break;
            }
            isWaiting = true;
            CheckHeartbeat(SharedManager.CurrentTime(), Answered);
        }

        void Answered(bool success, string? message, QVQuiz? quiz, ErrorCode code)
        {
            if (quiz != null && GameController.CurrentScene == GameSceneName.MainScene)
                AlertController.TriggerUserAuthenticationSequence();
            else if (success) attempts = 0;
            else if (code == ErrorCode.CriticalError)
            {
                attempts++;
                if (attempts > MaxRetries)
                {
                    GiveUp(message ?? "");
                    return;
                }
            }
            isWaiting = false;
        }
    }

    /// <summary>
    /// The seconds from one heartbeat to the next. A lost call is soon retried. A broken socket isn't counted as an
    /// attempt, since most breaks are over before the next heartbeat is due.
    /// </summary>
    private static double SecondsToNext(int attempts) => attempts > 0 ? RetrySeconds : HEARTBEAT_INTERVAL;

    private void GiveUp(string message)
    {
        StopHeartbeatCheck(disconnectHub: true);
        ShowDisconnected(message);
    }

    /// <summary>Tells the player that the login has ended. The loading scene has its own ways to do so.</summary>
    private static void ShowDisconnected(string message, bool isTitle = false)
    {
        if (GameController.CurrentScene == GameSceneName.LoadingScene) return;
        if (message.Length == 0) message = QVServerMessage.NoConnection.Translate();
        if (isTitle) AlertController.ShowDisconnectPanel(message);
        else AlertController.ShowDisconnectPanel(messageText: message);
    }
}
