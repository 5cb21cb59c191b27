using System.Xml;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A request on its way. What a call sends and reads is declared by <see cref="ServerCall"/>.</summary>
public abstract partial class SimpleManager
{
    /// <summary>Whether any call is waiting for its answer.</summary>
    public static bool IsAsking => WebTransfer.UnderWay > 0 || IsChanging || ServerCall.AskedAgain > 0;

    /// <summary>Whether the server has yet to hear or to confirm something that the player did.</summary>
    public static bool IsChanging => !CallLine.Current.IsEmpty;

    /// <summary>The running requests that only run one at a time, by name. Their tasks aren't needed.</summary>
    private readonly Dictionary<string, GameTask?> requestDictionary = [];

    /// <summary>The tries since the last reply. All requests of this manager count them together.</summary>
    private int serverRequestRetries;

    /// <summary>The calls without an answer that others may join, by what they ask for.</summary>
    internal Dictionary<string, ServerCall> SharedCalls { get; } = [];

    /// <summary>
    /// Whether a request with this name that only runs one at a time is under way: the next one is dropped.
    /// </summary>
    internal bool IsUnderWay(string requestName) => requestDictionary.ContainsKey(requestName);

    /// <summary>
    /// One request from address to callback. Exactly one of the two actions is called, unless the duplicate guard drops
    /// the call: <paramref name="requestAction"/> for a reply, even one whose text reports an error,
    /// <paramref name="failAction"/> when none came or its HTTP status is a failure.
    /// </summary>
    public IEnumerator<Wait> ServerRequestCoroutine(
        IReadOnlyCollection<KeyValuePair<string, string>>? postForm, string requestName, string url,
        Action<QVSWebRequest>? failAction, Action<QVSWebRequest>? requestAction = null,
        Action<HttpRequestMessage>? webAction = null, int retryLimit = 0, int timeout = 60,
        bool allowMultipleCalls = true, bool allowDebugLog = false, bool decompressData = false, bool useSSL = false,
        bool useFallback = false, bool useExactURL = false, CallKind kind = CallKind.Aside)
    {
        if (!allowMultipleCalls && !requestDictionary.TryAdd(requestName, null))
        {
            Log.Warning($"A duplicate api call for {requestName} was detected and prevented.");
            yield break;
        }

        var result = new QVSWebRequest(useExactURL ? url : ServerAddress.Base(useSSL, useFallback) + url);
        WebTransfer? transfer = null;
        var line = CallLine.Current;
        var turn = line.Enter(kind);
        try
        {
            if (!line.IsTurnOf(turn)) yield return Wait.Until(() => line.IsTurnOf(turn));
            if (line.IsBroken(kind, turn))
            {
                result.message = QVServerMessage.Unanswered(QVServerMessage.NoConnection);
                Tell(failAction, result, url);
                yield break;
            }
            if (allowDebugLog || QVSDebug.AdminMode) Log.Info($"({requestName}) Url: {Secrets.Mask(result.url)}");
            using var request = new HttpRequestMessage(postForm == null ? HttpMethod.Get : HttpMethod.Post, result.url);
            if (postForm != null) request.Content = new FormUrlEncodedContent(postForm);
            webAction?.Invoke(request);
            AlertController.ShowServerLoadIcon();
            transfer = WebTransfer.Start(request, TimeSpan.FromSeconds(timeout));
            yield return Wait.Until(transfer.Poll);
        }
        finally
        {
            // The call leaves the line even if its task is stopped from outside, or if the request can't
            // be made at all.
            if (transfer != null) AlertController.HideServerLoadIcon();
            transfer?.Dispose();
            line.Leave(kind, turn);
            if (!allowMultipleCalls) requestDictionary.Remove(requestName);
        }

        result.responseCode = transfer.Status;
        result.isOvertaken = kind == CallKind.Question && line.IsOvertaken(turn);
        // A device with a wrong clock would take old files for new ones, or a coming maintenance for a running one.
        // After the login the time is known exactly.
        if (transfer.Date is { } date && Login.AccessToken.Length == 0)
            Clock.Current.ServerOffset = date.UtcDateTime - Clock.Current.DeviceUtc;
        if (transfer.HasReply && transfer.Status is >= 200 and < 300)
        {
            serverRequestRetries = 0;
            result.message = TakeReply(result, transfer.Text, decompressData);
            Tell(requestAction, result, url);
            yield break;
        }

        var isConnectionError = !transfer.HasReply;
        if (isConnectionError && kind == CallKind.Change) line.Break();
        if (isConnectionError && serverRequestRetries < retryLimit)
        {
            serverRequestRetries++;
            AnalyticsHelper.LogRequestError("network_error", transfer.Error, url);
            // At the other address, and with the usual patience: a short timeout is only for the first try.
            yield return Wait.For(Run(ServerRequestCoroutine(postForm, requestName, url, failAction, requestAction,
                webAction, retryLimit, decompressData: decompressData, useSSL: useSSL, useFallback: true,
                useExactURL: useExactURL, kind: kind)));
            yield break;
        }

        result.isBroken = isConnectionError && !transfer.TimedOut && !transfer.IsUntrusted;
        result.xmlText = transfer.Text;
        result.message = QVServerMessage.Unanswered(TextOf(transfer));
        Log.Warning($"({requestName}) {transfer.Error} {Secrets.Mask(transfer.Text)}");
        Tell(failAction, result, url);
        if (isConnectionError) serverRequestRetries = 0;
        AnalyticsHelper.LogRequestError(isConnectionError ? "network_error" : "protocol_error", transfer.Error, url);
    }

    /// <summary>What the player reads of an exchange that has failed.</summary>
    private static string TextOf(WebTransfer failed)
    {
        if (failed.TimedOut) return QVServerMessage.TimedOut;
        if (failed.IsUntrusted) return QVServerMessage.Untrusted;
        return failed.HasReply ? QVServerMessage.Unknown : QVServerMessage.NoConnection;
    }

    /// <summary>Reads the error that a reply reports, if any.</summary>
    private static QVServerMessage? TakeReply(QVSWebRequest result, string text, bool packed)
    {
        var element = "";
        try
        {
            result.xmlText = packed ? GZipHelper.DecompressToStringFromBase64String(text, out _) : text;
            if (!result.xmlText.AsSpan().TrimStart().StartsWith("<")) return null;
            QVServerMessage? message = null;
            using var reader = XmlReading.Open(result.xmlText);
            while (reader.Read())
            {
                if (reader.NodeType != XmlNodeType.Element) continue;
                element = reader.LocalName;
                message = QVServerMessage.In(reader) ?? message;
            }
            return message;
        }
        catch (Exception e) when (e is XmlException or FormatException or InvalidDataException)
        {
            Log.Warning($"The reply to {PathOf(result.url)} can't be read{(element.Length > 0 ? $" after <{element}>" : "")}: {e.Message}");
            SharedManager.LogException(PathOf(result.url), e);
            AnalyticsHelper.LogRequestError("xml_error", e.Message, result.url);
            return QVServerMessage.Unanswered(QVServerMessage.BrokenReply);
        }
    }

    /// <summary>The part of an address that may be reported: values in it can be credentials.</summary>
    private static string PathOf(string address) => Secrets.Mask(address.Split('?')[0]);

    private static void Tell(Action<QVSWebRequest>? action, QVSWebRequest result, string url)
    {
        try
        {
            action?.Invoke(result);
        }
        catch (Exception e)
        {
            Log.Error($"The reply to {Secrets.Mask(url)}: {e.Message}", e);
            SharedManager.LogException(PathOf(result.url), e);
        }
    }
}
