using System.Globalization;
using System.Text;
using System.Xml;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>One heartbeat and its answer. <c>Timer.cs</c> says when the next one is due.</summary>
public partial class Heartbeat
{
    private const string HeartbeatPath = "/UserService/HeartBeat4";
    private const string HeartbeatFailed = "Server Heartbeat update failed.";
    private const double MinLiveOpsRetryDelay = 5, MaxLiveOpsRetryDelay = 600;

    private GameTask? liveOpsRetry;
    private double liveOpsRetrySeconds = MinLiveOpsRetryDelay;

    private sealed record HeartbeatReply(QVServerMessage? Message, QVHeartBeat? HeartBeat, QVQuiz? Quiz)
    {
        /// <summary>
        /// Whether something other than the server has answered, such as the network of a train. That ends no login.
        /// </summary>
        public bool IsBroken { get; init; }

        public ErrorCode Code => Message?.ErrorCode ?? ErrorCode.NoError;
    }

    /// <summary>
    /// Sends one heartbeat now. If one is already on its way, this caller gets its answer. The first one of a day also
    /// fetches the live operations.
    /// </summary>
    public void CheckHeartbeat(DateTime clientDateTime, HeartbeatDelegate callback)
    {
        var isUnderWay = heartbeatCallers != null;
        heartbeatCallers += callback;
        if (isUnderWay) return;
        lastRegisteredTime = HeartbeatNow();
        heartbeatInvokeCoroutine = useOldHeartbeatApi || webSocket == null
            ? CallHeartbeat(clientDateTime)
            : Run(CheckHeartbeatInvoke(clientDateTime), "Heartbeat exchange");

        if (!RefreshDateHelper.ShouldRefresh("LiveOpsRefresh", RefreshDateHelper.SERVER_RESET_HOUR,
                RefreshDateHelper.SERVER_RESET_MINUTE))
            return;
        SettingsManager.Instance.liveOpsDownloaded = false;
        SettingsManager.Instance.DownloadLiveOps(LiveOpsDownloaded);
    }

    /// <summary>Today's live operations are asked for until they come, each time after a longer pause.</summary>
    public void LiveOpsDownloaded(string message, bool success, ErrorCode errorCode = ErrorCode.NoError)
    {
        if (success) liveOpsRetrySeconds = MinLiveOpsRetryDelay;
        else if (heartbeating) liveOpsRetry = Run(RetryLiveOps(), "Live operations");
    }

    public static QVHeartBeat ParseHeartBeat(string xml) => QVObject.Deserialize<QVHeartBeat>(xml);

    private IEnumerator<Wait> RetryLiveOps()
    {
        yield return Wait.RealSeconds(liveOpsRetrySeconds);
        liveOpsRetrySeconds = Math.Min(liveOpsRetrySeconds * 2, MaxLiveOpsRetryDelay);
        SettingsManager.Instance.DownloadLiveOps(LiveOpsDownloaded);
    }

    private void AnswerHeartbeat(bool success, string? message, QVQuiz? quiz, ErrorCode code)
    {
        var callers = heartbeatCallers;
        heartbeatCallers = null;
        callers?.Invoke(success, message, quiz, code);
    }

    private GameTask? CallHeartbeat(DateTime clientDateTime)
    {
        KeyValuePair<string, string>[] form =
        [
            new("clientDateTime", clientDateTime.FormatStringInvariantCulture()),
            new("checksum", HeartbeatCheckValue(clientDateTime)), new("accessToken", Login.AccessToken),
        ];
        var address = HeartbeatPath + "?"
            + string.Join('&', form.Select(static field => $"{field.Key}={Uri.EscapeDataString(field.Value)}"));
        var number = heartBeat == null ? null : new PingPongInfo { Number = HeartbeatNumber() };
        // A number is sent back only once, even if no answer comes.
        heartBeat = null;
        return StartCoroutine(ServerRequestCoroutine(form, "UserManager:CheckHeartbeat", address,
            _ => AnswerHeartbeat(success: false, message: null, quiz: null, ErrorCode.CriticalError),
            reply => Finish(ReadHeartbeat(reply.xmlText, ErrorCode.CriticalError)),
            number == null
                ? null
                : request => request.Content = new StringContent(
                    System.Text.Json.JsonSerializer.Serialize(number, Json.Wire), Encoding.UTF8, "application/json")));
    }

    /// <summary>
    /// Takes an answer. If the server ends the login, the callers hear nothing: a panel leaves it to the player to go
    /// on.
    /// </summary>
    /// <param name="isSocket">Whether it came over the socket. Its reasons are shown as the panel's title.</param>
    private void Finish(HeartbeatReply reply, bool isSocket = false)
    {
        heartBeat = reply.HeartBeat;
        if (reply.Quiz != null) UserManager.currentQuiz = reply.Quiz;
        if (reply.Message != null) AnalyticsHelper.LogServerError(HeartbeatPath, reply.Message.Message);
        if (reply.Message != null && reply.Code == ErrorCode.Maintenance)
        {
            heartbeatCallers = null;
            AlertController.ShowDisconnectPanel("Maintenance", reply.Message.Message);
        }
        else if (reply.Message != null && reply.Code == ErrorCode.CriticalError && !reply.IsBroken)
        {
            // The player has logged in elsewhere. Another heartbeat would take the login away from there.
            heartbeatCallers = null;
            StopHeartbeatCheck(disconnectHub: true);
            ShowDisconnected(reply.Message.Message, isSocket);
        }
        else AnswerHeartbeat(success: reply.Message == null, reply.Message?.Message, reply.Quiz, reply.Code);
    }

    /// <param name="brokenReplyCode">The error code if the reply can't be read.</param>
    private static HeartbeatReply ReadHeartbeat(string text, ErrorCode brokenReplyCode)
    {
        try
        {
            var reply = new HeartbeatReply(Message: null, HeartBeat: null, Quiz: null);
            using var reader = XmlReading.Open(text);
            while (reader.Read())
            {
                if (reader.NodeType != XmlNodeType.Element) continue;
                if (reader.LocalName == "Quiz") return reply with { Quiz = QVObject.Read<QVQuiz>(reader) };
                if (reader.LocalName == "HeartBeat")
                    reply = reply with
                    {
                        Message = QVServerMessage.In(reader) ?? reply.Message,
                        HeartBeat = QVObject.Read<QVHeartBeat>(reader)
                    };
            }
            return reply;
        }
        catch (Exception e) when (e is XmlException or InvalidOperationException)
        {
            SharedManager.LogException(text, e);
            var failure = new QVServerMessage(HeartbeatFailed.Translate()) { ErrorCode = brokenReplyCode };
            return new HeartbeatReply(failure, HeartBeat: null, Quiz: null) { IsBroken = true };
        }
    }

    private int HeartbeatNumber() => heartBeat?.Number.ToNullableInt() ?? 0;

    private static string HeartbeatCheckValue(DateTime clientDateTime) =>
        UserManager.SmallCheckValue(clientDateTime).ToString(CultureInfo.InvariantCulture);
}
