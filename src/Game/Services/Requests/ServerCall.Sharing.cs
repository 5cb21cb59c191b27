namespace Quorvane.Game;

/// <summary>One answer for callers that ask for the same thing at the same time.</summary>
public sealed partial class ServerCall
{
    private readonly List<Action<QVServerMessage?>> sharers = [];
    private bool isShared;
    private string? subject;

    /// <summary>
    /// Sends the call only once, for what can be done only once or is paid for each time: the same call, made again
    /// before the answer has come, isn't sent but gets the first one's answer. Disabling a button isn't enough: the
    /// player can close its panel, and find the button enabled in the next.
    /// </summary>
    public ServerCall Shared() { isShared = true; return this; }

    /// <summary>Shares the answer of the same call, if that is under way. False when this one must be sent.</summary>
    private bool TryJoin(SimpleManager.DownloadDelegate? done)
    {
        // Calls that differ only in their time are the same. The login
        // counts, since an answer to the one before is of no use.
        var wanted = string.Join('&',
            query.Concat(form ?? []).Where(static field => field.Key is not ("clientDateTime" or "checksum"))
                .Select(static field => $"{field.Key}={field.Value}").Prepend(path).Prepend(Login.AccessToken));
        if (manager.SharedCalls.TryGetValue(wanted, out var first))
        {
            if (done != null) AlertController.WaitOn(this);
            first.sharers.Add(message => End(message, done));
            return true;
        }
        subject = wanted;
        manager.SharedCalls[subject] = this;
        return false;
    }

    /// <summary>
    /// Ends the sharing, and returns those who are waiting for this answer. From now on the same call is sent again,
    /// even if one of them makes it.
    /// </summary>
    private List<Action<QVServerMessage?>> EndSharing()
    {
        if (subject != null) manager.SharedCalls.Remove(subject);
        subject = null;
        return sharers;
    }
}
