/*
 * Adds the downloaded object to what the callback receives. The base class gets no delegate,
 * because its Invoke forms are led to the one here that takes a result.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Reports what was downloaded as well.</summary>
public class DownloadObjectCompletionHandler<T>(SceneObject? owner,
    DownloadObjectCompletionHandler<T>.DownloadObjectDelegate? downloadDelegate)
    : DownloadCompletionHandler(owner, downloadDelegate: null)
{
    public delegate void DownloadObjectDelegate(T? result, string message, bool success, int errorCode);

    protected DownloadObjectDelegate? downloadObjectDelegate = downloadDelegate;

    /// <summary>
    /// A caller without an object, as after a failure, reports the default value, which is null for
    /// classes.
    /// </summary>
    public override void Invoke(string message, bool success, int errorCode) =>
        Invoke(result: default, message, success, errorCode);

    public virtual void Invoke(T? result, string message, bool success, int errorCode) =>
        Report(downloadObjectDelegate, report => report(result, message, success, errorCode));

    public override void Invalidate()
    {
        base.Invalidate();
        // The base class clears only its own delegate, so this one must be dropped here.
        downloadObjectDelegate = null;
    }
}
