using System.Globalization;
using System.Xml;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// One call to the game server, declared in the order in which it is sent. What it reads is applied only when the whole
/// reply has been read and reports no error; the caller is called back exactly once, on the main thread.
/// </summary>
public sealed partial class ServerCall
{
    /// <summary>Beginnings of the names of actions that change nothing.</summary>
    private static readonly string[] Questions = ["Get", "List", "Find", "Search", "PriceHistory"];

    /// <summary>The one action that begins like a question and changes something: it moves the ship's rooms.</summary>
    private const string LoadsLayout = "GetShipLayout2";

    /// <summary>
    /// How many times a question is asked at most. It is asked again when the player changes something before the
    /// answer comes, but one who does so all the time gets an answer, too.
    /// </summary>
    private const int MaxAttempts = 4;

    /// <summary>
    /// Adding this field is the same as calling <see cref="Token"/>:
    /// the call must not overtake what the player did before.
    /// </summary>
    private const string TokenField = "accessToken";

    private readonly SimpleManager manager;
    private readonly string path;
    private readonly string name;
    private readonly List<KeyValuePair<string, string>> query = [];
    private readonly List<(string Element, Func<XmlReader, Action> Read)> readers = [];
    private readonly DateTime time = SharedManager.CurrentTime();
    private List<KeyValuePair<string, string>>? form;
    private Func<HttpContent>? body;
    private Action<Func<string, string?>>? root;
    private Action? afterwards;
    private readonly List<(string Element, Func<XmlReader, Action> Read)> refused = [];
    private Action<QVServerMessage>? failed;
    private bool isSecure, isGuarded, isLast, isHarmless, isPacked, isWholeAddress, sendsToken, bodyHasToken;
    private string? keptAs;
    private int retries;
    private int timeout = 60;

    internal ServerCall(SimpleManager manager, string path, string name)
    {
        this.manager = manager;
        this.path = path;
        this.name = name;
    }

    /// <summary>The manager and the method that made the call.</summary>
    public override string ToString() => name;

    /// <summary>Adds a value to the address.</summary>
    public ServerCall With(string field, object? value)
    {
        if (field == TokenField) return Token();
        query.Add(new(field, Text(value)));
        return this;
    }

    /// <summary>Adds a value to the form.</summary>
    public ServerCall Field(string field, object? value)
    {
        if (field == TokenField) return Token();
        Post().form!.Add(new(field, Text(value)));
        return this;
    }

    public ServerCall Post()
    {
        form ??= [];
        return this;
    }

    /// <summary>Sends a record as the body. One that has a place for the token carries it there.</summary>
    public ServerCall Json(Jsonable record)
    {
        if (record is BaseRequestApi request)
        {
            request.AccessToken = Guid.TryParse(Login.AccessToken, out var token) ? token : Guid.Empty;
            sendsToken = true;
            bodyHasToken = true;
        }
        var json = record.ToJson();
        return Body(() => new StringContent(json, System.Text.Encoding.UTF8, "application/json"));
    }

    /// <summary>Sends what is made when the call leaves.</summary>
    public ServerCall Body(Func<HttpContent> make)
    {
        body = make;
        return Post();
    }

    /// <summary>
    /// Adds the time and the digest of the values, in their order.
    /// <see cref="Time"/> and <see cref="LoginToken"/> stand for this call's own.
    /// </summary>
    public ServerCall Checked(params object[] values)
    {
        var text = string.Concat(values.Select(Own));
        return With("clientDateTime", time).With("checksum", text.OskwellEncryptString());
        string Own(object value)
        {
            if (ReferenceEquals(value, Time)) return Text(time);
            return ReferenceEquals(value, LoginToken) ? Login.AccessToken : Text(value);
        }
    }

    /// <summary>Adds the time and the small check value that some calls use in place of a digest.</summary>
    public ServerCall CheckedByLogin() =>
        With("clientDateTime", time).With("checksum", SharedManager.GetChecksum(Login.AccessToken, time));

    public static readonly object Time = new();
    public static readonly object LoginToken = new();

    /// <summary>
    /// Proves the player's login, and gives the call its place after what the player did before. The token is in the
    /// body: addresses end up in logs.
    /// </summary>
    public ServerCall Token() { sendsToken = true; return this; }

    public ServerCall Secure() { isSecure = true; return this; }

    /// <summary>The path is a whole address.</summary>
    public ServerCall Exactly() { isWholeAddress = true; return this; }

    /// <summary>How many times a lost connection is retried; for calls that change nothing.</summary>
    public ServerCall Retry(int times) { retries = times; return this; }

    /// <summary>
    /// Drops the call while another one of the same method is running, even one with other values. The dropped one
    /// calls nobody back.
    /// </summary>
    public ServerCall Once() { isGuarded = true; return this; }

    private bool WillBeDropped => isGuarded && manager.IsUnderWay(name);

    /// <summary>Waits for what the player did before, although it begins a login of its own.</summary>
    public ServerCall AfterOthers() { isLast = true; return this; }

    /// <summary>
    /// Marks a call that leaves the player's goods alone, such as a chat line: a lost answer doesn't reload the game,
    /// even if the caller is gone.
    /// </summary>
    public ServerCall Harmless() { isHarmless = true; return this; }

    /// <summary>The reply comes compressed.</summary>
    public ServerCall Packed() { isPacked = true; return this; }

    public ServerCall Timeout(int seconds) { timeout = seconds; return this; }

    /// <summary>Applies attributes of the reply's own element: <c>.Root(value => code = value("code"))</c>.</summary>
    public ServerCall Root(Action<Func<string, string?>> apply) { root = apply; return this; }

    /// <summary>Applies attributes of another element.</summary>
    public ServerCall Attributes(string element, Action<Func<string, string?>> apply)
    {
        readers.Add((element, reader => ReadRoot(reader, apply)));
        return this;
    }

    /// <summary>
    /// Takes attributes of an element from a reply that reports an error, and only from that. A call that wants them in
    /// any case also reads them with <see cref="Root"/> or <see cref="Attributes"/>.
    /// </summary>
    public ServerCall Refused(string element, Action<Func<string, string?>> apply)
    {
        refused.Add((element, reader => ReadRoot(reader, apply)));
        return this;
    }

    /// <summary>Takes a record that a refusal brings along.</summary>
    public ServerCall Refused<T>(string element, Action<T> apply) where T : QVObject
    {
        refused.Add((element, Taking(QVObject.Read<T>, apply)));
        return this;
    }

    /// <summary>Reads immediately, but applies only if everything could be read.</summary>
    private static Func<XmlReader, Action> Taking<T>(Func<XmlReader, T> read, Action<T> apply) => reader =>
    {
        var value = read(reader);
        return () => apply(value);
    };

    /// <summary>Applies each record under this element name, wherever it is in the reply.</summary>
    public ServerCall Read<T>(string element, Action<T> apply) where T : QVObject
    {
        readers.Add((element, Taking(QVObject.Read<T>, apply)));
        return this;
    }

    /// <summary>Applies the records directly under an element, together.</summary>
    public ServerCall ReadList<T>(string element, Action<List<T>> apply) where T : QVObject
    {
        readers.Add((element, Taking(XmlReading.Items<T>, apply)));
        return this;
    }

    /// <summary>Takes an element as it is, as XML text.</summary>
    public ServerCall ReadText(string element, Action<string> apply) => Prepare(element, text => () => apply(text));

    /// <summary>
    /// Reads an element's text into something new; the change that this returns is made once the whole reply has been
    /// read.
    /// </summary>
    public ServerCall Prepare(string element, Func<string, Action> prepare)
    {
        readers.Add((element, reader => prepare(reader.WholeText())));
        return this;
    }

    /// <summary>Runs once the whole reply was applied, even if the caller is gone.</summary>
    public ServerCall Then(Action? step)
    {
        afterwards += step;
        return this;
    }

    /// <summary>
    /// Changes the record here if the caller is gone. Otherwise the caller does so, once it has shown the result.
    /// </summary>
    public ServerCall Unheard(object? listener, Action step) => Then(() =>
    {
        if (listener == null || !CallbackOwner.IsHeard(listener)) step();
    });

    /// <summary>
    /// Reports the failure with its code, before the caller is called back, and even if the caller is gone.
    /// </summary>
    public ServerCall Failed(Action<QVServerMessage> tell) { failed += tell; return this; }

    /// <summary>Keeps the reply on the device, for <see cref="Load"/>.</summary>
    public ServerCall Kept(string file) { keptAs = file; return this; }

    /// <summary>
    /// Applies the reply that was kept, without asking the server. False when there is none; a broken one is forgotten.
    /// </summary>
    public bool Load()
    {
        if (keptAs == null || DataFiles.Read(keptAs) is not { } text) return false;
        if (Take(new SimpleManager.QVSWebRequest(keptAs) { xmlText = text }) == null) return true;
        DataFiles.Delete(keptAs);
        return false;
    }

    public GameTask? Send(SimpleManager.DownloadDelegate? done = null)
    {
        if (isShared && TryJoin(done)) return null;
        senderToken = Login.AccessToken;
        Pay();
        if (done != null && !WillBeDropped) AlertController.WaitOn(this);
        if (sendsToken && body == null) Post().form!.Add(new(TokenField, Login.AccessToken));
        else if (sendsToken && !bodyHasToken) query.Add(new(TokenField, Login.AccessToken));
        var values = string.Join('&', query.Select(static field => $"{field.Key}={Uri.EscapeDataString(field.Value)}"));
        var mark = path.Contains('?', StringComparison.Ordinal) ? '&' : '?';
        return Send(values.Length == 0 ? path : path + mark + values, done, MaxAttempts);
    }

    /// <summary>
    /// An answer that the player's next step has overtaken would undo that step: the question is asked again.
    /// </summary>
    private GameTask? Send(string address, SimpleManager.DownloadDelegate? done, int times)
    {
        deadline = Clock.Current.Steady + timeout;
        return Ask(address, done, times);
    }

    private GameTask? Ask(string address, SimpleManager.DownloadDelegate? done, int times)
    {
        var known = Received.Latest;
        return manager.StartCoroutine(
            manager.ServerRequestCoroutine(form, name, address,
                reply =>
                {
                    if (reply.isBroken && MayAskAgain(done))
                        manager.StartCoroutine(AskAgain(address, done, times, reply));
                    else End(MessageOf(reply), done);
                },
                reply =>
                {
                    if (reply.isOvertaken && !isLast && times > 1)
                    {
                        if (reply.message == null) TakeNews(reply);
                        Send(address, done, times - 1);
                        return;
                    }
                    // The last answer is taken although it may lack what the
                    // player did since. So the balances are asked for again.
                    if (reply.isOvertaken && !isLast) CallLine.Current.Doubt();
                    var failure = Received.TakeAnswer(known,
                        () => reply.message == null ? Take(reply) : Refuse(reply));
                    if (failure == null) Keep(reply);
                    End(failure, done);
                },
                body == null ? null : request => request.Content = body(),
                retries, (int)Math.Ceiling(deadline - Clock.Current.Steady), allowMultipleCalls: !isGuarded,
                decompressData: isPacked, useSSL: isSecure, useExactURL: isWholeAddress, kind: Kind),
            () => End(QVServerMessage.Unanswered(QVServerMessage.Unknown), done));
    }

    /// <summary>True for actions that change nothing, as their names show.</summary>
    internal static bool IsReadOnly(string path)
    {
        var action = path[(path.LastIndexOf('/') + 1)..];
        return action != LoadsLayout && Questions.Any(action.StartsWith);
    }

    private CallKind Kind
    {
        get
        {
            if (isLast) return CallKind.Question;
            if (!sendsToken) return CallKind.Aside;
            return IsReadOnly(path) ? CallKind.Question : CallKind.Change;
        }
    }

    /// <summary>Sends the call, and calls back with the failure, or with null if all went well.</summary>
    public GameTask? Send(Action<QVServerMessage?>? done)
    {
        QVServerMessage? failure = null;
        failed += message => failure = message;
        return Send(done == null ? (SimpleManager.DownloadDelegate?)null : (_, _, _) => done.Invoke(failure));
    }

    public GameTask? Send(QVSDownloadCompletionHandler? done)
    {
        QVServerMessage? failure = null;
        failed += message => failure = message;
        return Send(done == null ? (SimpleManager.DownloadDelegate?)null : (_, _, _) => done.Invoke(failure));
    }

    /// <summary>
    /// Ends the call, and calls the caller back. The caller may be gone by now: then only the game's records have
    /// changed.
    /// </summary>
    private void End(QVServerMessage? message, SimpleManager.DownloadDelegate? done)
    {
        var isHeard = done != null && CallbackOwner.IsHeard(done);
        var others = EndSharing();
        if (message != null)
        {
            // The price was shown as paid, and may not have been.
            if (price.Count > 0) CallLine.Current.Doubt();
            // An unanswered change may have been made or not: if the caller is gone, nobody else tells the player.
            if (message.HasNoAnswer && !isHeard && MayHaveActed(isAwaited: done != null))
                AlertController.ShowReloadAlert(message.Message);
            foreach (var tell in Delegate.EnumerateInvocationList(failed)) Guard(() => tell(message));
            AnalyticsHelper.LogServerError(path, message.Message);
        }
        try
        {
            if (isHeard) done!(message?.Message ?? "", message == null, message?.ErrorCode ?? ErrorCode.NoError);
        }
        finally
        {
            AlertController.Answered(this, isHeard);
            others.ForEach(tell => Guard(() => tell(message)));
        }
        if (CallLine.Current.TryClearDoubt()) ShipManager.Instance.Recount();
    }

    /// <summary>
    /// Runs one step, and returns whether it went well. One that fails stops neither the others nor the answer.
    /// </summary>
    private bool Guard(Action step)
    {
        try
        {
            step();
            return true;
        }
        catch (Exception e)
        {
            Log.Error($"The reply to {path}: {e.Message}", e);
            SharedManager.LogException(path, e);
            return false;
        }
    }

    /// <summary>Reads everything first and changes nothing when some of it can't be read.</summary>
    private QVServerMessage? Take(SimpleManager.QVSWebRequest reply)
    {
        List<Action> changes;
        try
        {
            changes = Read(reply.xmlText, readers, root, takesNews: true);
            foreach (var step in Delegate.EnumerateInvocationList(afterwards)) changes.Add(step);
        }
        catch (Exception e)
        {
            // The reply itself isn't logged: it can hold addresses and credentials.
            SharedManager.LogException(path, e);
            return QVServerMessage.Unanswered(unreadable);
        }
        var isWhole = true;
        foreach (var change in changes) isWhole &= Guard(change);
        return isWhole ? null : QVServerMessage.Unanswered(unreadable);
    }

    /// <summary>
    /// Takes the news from an answer that is itself no longer of use, since the server sends it only once.
    /// </summary>
    private void TakeNews(SimpleManager.QVSWebRequest reply)
    {
        try
        {
            Read(reply.xmlText, readers, takesNews: true, onlyNews: true).ForEach(static take => take());
        }
        catch (Exception e)
        {
            SharedManager.LogException(path, e);
        }
    }

    /// <summary>
    /// The changes that the elements of a reply ask for, in their
    /// order. Elements that the call doesn't read are news for others.
    /// </summary>
    private static List<Action> Read(string text, List<(string Element, Func<XmlReader, Action> Read)> wanted,
        Action<Func<string, string?>>? root = null, bool takesNews = false, bool onlyNews = false)
    {
        var changes = new List<Action>();
        using var reader = XmlReading.Open(text);
        reader.MoveToContent();
        if (root != null) changes.Add(ReadRoot(reader, root));
        for (var more = !reader.EOF; more; more = reader.Read())
        {
            if (reader.NodeType != XmlNodeType.Element) continue;
            if (wanted.Find(reading => reading.Element == reader.LocalName).Read is { } read)
            {
                // What isn't taken is read all the same: the news comes after it.
                var change = read(reader);
                if (!onlyNews) changes.Add(change);
            }
            // The root of the reply belongs to the caller, even if it has the name of some news.
            else if (takesNews && reader.Depth > 0 && Received.InReply(reader) is { } news) changes.Add(news);
        }
        return changes;
    }

    /// <summary>Keeps the reply on the device, if it could be read, and without credentials.</summary>
    private void Keep(SimpleManager.QVSWebRequest reply)
    {
        if (keptAs == null) return;
        try
        {
            DataFiles.Write(keptAs, Secrets.Mask(reply.xmlText));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The reply {keptAs} can't be saved: {e.Message}");
        }
    }

    private QVServerMessage? Refuse(SimpleManager.QVSWebRequest reply)
    {
        if (reply.message is { IsRefusal: true }) GiveBack();
        if (refused.Count == 0) return reply.message;
        try
        {
            Read(reply.xmlText, refused).ForEach(change => Guard(change));
        }
        catch (XmlException)
        {
            // The message already says that the reply is broken.
        }
        return reply.message;
    }

    private static Action ReadRoot(XmlReader reader, Action<Func<string, string?>> apply)
    {
        var values = new Dictionary<string, string>();
        while (reader.MoveToNextAttribute()) values[reader.LocalName] = reader.Value;
        reader.MoveToElement();
        return () => apply(values.GetValueOrDefault);
    }

    /// <summary>Writes a value as the server reads it, whatever the game's language.</summary>
    private static string Text(object? value) => value switch
    {
        null => "",
        DateTime date => date.FormatStringInvariantCulture(),
        bool flag => flag ? "true" : "false",
        IFormattable number => number.ToString(format: null, CultureInfo.InvariantCulture),
        _ => value.ToString() ?? "",
    };
}
