using System.Net.WebSockets;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The heartbeat over a websocket that stays open: one request and one reply each time.</summary>
public partial class Heartbeat
{
    private const double ConnectingTimeout = 30, ExchangeTimeout = 16;

    /// <summary>
    /// Opens the socket and starts the timer. Without a socket the heartbeat uses calls until it is initialised again.
    /// </summary>
    private IEnumerator<Wait> StartHeartbeatConnection(bool delay)
    {
        lastRegisteredTime = HeartbeatNow();
        var socket = new TextSocket(
            $"{Configuration.SSLServerURL}/heartbeatSocket?accessToken={Uri.EscapeDataString(Login.AccessToken)}",
            WebSocketMessageType.Binary);
        webSocket = socket;
        var latest = Clock.Current.RealNow + ConnectingTimeout;
        yield return Wait.Until(() => !socket.IsConnecting || Clock.Current.RealNow > latest);
        if (ShouldForceReload())
        {
            // The device fell asleep in the meantime.
            ForceRestart();
            yield break;
        }
        useOldHeartbeatApi = !socket.IsOpen;
        if (socket.IsOpen) Log.Info("Heartbeat Websocket Connected");
        else Log.Warning($"Heartbeat Websocket Connection failed. Reverting to API method. {socket.Error}");
        StartHeartbeatCheck(delay);
    }

    private IEnumerator<Wait> CheckHeartbeatInvoke(DateTime clientDateTime)
    {
        string? reply = null;
        AlertController.ShowServerLoadIcon();
        try
        {
            if (webSocket is { IsOpen: true } socket)
            {
                SendHeartbeat(new HeartbeatRequestApi
                {
                    ClientDateTime = clientDateTime.FormatStringInvariantCulture(),
                    Checksum = HeartbeatCheckValue(clientDateTime),
                    PingPongInfo = new PingPongInfo { Number = HeartbeatNumber() },
                    AccessToken = Guid.TryParse(Login.AccessToken, out var token) ? token : Guid.Empty,
                }, socket);
                var latest = Clock.Current.RealNow + ExchangeTimeout;
                yield return Wait.Until(() =>
                {
                    reply = ReceiveHeartbeatResponse(socket);
                    return reply != null || socket.IsOver || Clock.Current.RealNow > latest;
                });
            }
        }
        finally
        {
            AlertController.HideServerLoadIcon();
        }

        if (reply == null)
        {
            AnswerHeartbeat(success: false, HeartbeatFailed.Translate(), quiz: null, ErrorCode.NonCriticalError);
            Reconnect();
            yield break;
        }
        webSocketHeartbeatAttemptFailed = false;
        Finish(ReadHeartbeat(reply, ErrorCode.Warning), isSocket: true);
    }

    private static void SendHeartbeat(HeartbeatRequestApi request, TextSocket socket) => socket.Send(request.ToJson());

    private static string? ReceiveHeartbeatResponse(TextSocket socket) => socket.Take();

    private static void DisconnectClient(TextSocket socket) => socket.Close("Connection Disconnect");

    /// <summary>Opens another socket. When that one doesn't answer either, calls take its place.</summary>
    private void Reconnect()
    {
        var failedBefore = webSocketHeartbeatAttemptFailed;
        StopHeartbeatCheck(disconnectHub: true);
        if (failedBefore)
        {
            useOldHeartbeatApi = true;
            StartHeartbeatCheck(delay: false);
            return;
        }
        InitializeHeartbeat(delay: false);
        // The line above forgets earlier failures, so this one is noted after it.
        webSocketHeartbeatAttemptFailed = true;
    }
}
