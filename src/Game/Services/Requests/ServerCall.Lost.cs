namespace Quorvane.Game;

/// <summary>
/// What the player reads of a lost connection: the call's name in brackets and the error, unless the call chooses other
/// words. It can choose those for an answer that can't be read, too.
/// </summary>
public sealed partial class ServerCall
{
    private Func<string, long, string>? lost;
    private string unreadable = QVServerMessage.BrokenContent;

    /// <summary>
    /// Describes a lost answer in other words, from the error and the HTTP status. The status is 0 when nothing came
    /// back.
    /// </summary>
    public ServerCall Lost(Func<string, long, string> tell)
    {
        lost = tell;
        return this;
    }

    public ServerCall LostWithStatus() => Lost((error, status) => $"({name}) ({status}) {error}");
    public ServerCall LostUnnamed() => Lost(static (error, _) => error);
    public ServerCall LostInShort() => Lost(static (_, _) => "Connection Failure.".Translate());

    /// <summary>Describes an unreadable answer in other words, by a translation key.</summary>
    public ServerCall Unreadable(string message)
    {
        unreadable = message;
        return this;
    }

    private QVServerMessage? MessageOf(SimpleManager.QVSWebRequest reply)
    {
        if (reply.message is { } failure)
            failure.Message = lost?.Invoke(failure.Message, reply.responseCode) ?? $"({name}) {failure.Message}";
        return reply.message;
    }
}
