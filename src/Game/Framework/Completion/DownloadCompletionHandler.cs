/*
 * Callbacks for the end of a download, in the generic kinds together with what was downloaded.
 * Invoke goes through the base class's Report, which lets a single report through and then calls
 * Invalidate, where each class that holds a delegate lets go of it. In the generic kinds the
 * inherited overloads lead to the one with a result, so a caller that knows only the base type
 * still reaches the callback.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Reports the end of a download by a number of the caller's own.</summary>
public class DownloadCompletionHandler : CompletionHandler
{
    public delegate void DownloadDelegate(string message, bool success, int errorCode);

    private DownloadDelegate? downloadDelegate;

    public DownloadCompletionHandler(SceneObject? owner, DownloadDelegate? downloadDelegate)
    {
        AttachedObject = owner;
        this.downloadDelegate = downloadDelegate;
    }

    /// <summary>
    /// Completion without details counts as a success, with -1 as its code.
    /// </summary>
    public override void Invoke() => Invoke("", true, -1);

    public virtual void Invoke(string message, bool success, int errorCode) => Report(downloadDelegate, report => report(message, success, errorCode));

    public override void Invalidate()
    {
        base.Invalidate();
        downloadDelegate = null;
    }
}

/// <summary>Reports what was downloaded as well.</summary>
public class DownloadObjectCompletionHandler<T>(SceneObject? owner, DownloadObjectCompletionHandler<T>.DownloadObjectDelegate? downloadDelegate) : DownloadCompletionHandler(owner, null)
{
    public delegate void DownloadObjectDelegate(T? result, string message, bool success, int errorCode);

    protected DownloadObjectDelegate? downloadObjectDelegate = downloadDelegate;

    /// <summary>
    /// The constructor gives the base class no delegate, so without this override a report without
    /// a result would end the wait and reach nobody. The callback gets the default of T instead.
    /// </summary>
    public override void Invoke(string message, bool success, int errorCode) => Invoke(default, message, success, errorCode);

    public virtual void Invoke(T? result, string message, bool success, int errorCode) => Report(downloadObjectDelegate, report => report(result, message, success, errorCode));

    public override void Invalidate()
    {
        base.Invalidate();
        downloadObjectDelegate = null;
    }
}

/// <summary>Belongs to nobody: it reports whatever has happened since.</summary>
public sealed class DownloadActionCompletionHandler<T>(DownloadObjectCompletionHandler<T>.DownloadObjectDelegate? downloadDelegate) : DownloadObjectCompletionHandler<T>(null, downloadDelegate)
{
    /// <summary>
    /// There is no owner whose life could be checked, so true takes the place of that check. The
    /// limit of one report still holds.
    /// </summary>
    public override void Invoke(T? result, string message, bool success, int errorCode) =>
        Report(downloadObjectDelegate, true, report => report(result, message, success, errorCode));
}
