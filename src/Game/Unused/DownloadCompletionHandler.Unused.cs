/*
 * Ties a callback to an owner and hands it the end of a download through the inherited Report. The
 * short Invoke stands for plain success and calls the virtual one, which subclasses override to
 * report more.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Reports the end of a download. What its error codes mean is agreed between caller and callback.</summary>
public class DownloadCompletionHandler : CompletionHandler
{
    public delegate void DownloadDelegate(string message, bool success, int errorCode);

    private const int NoError = -1;
    private DownloadDelegate? downloadDelegate;

    public DownloadCompletionHandler(SceneObject? owner, DownloadDelegate? downloadDelegate)
    {
        AttachedObject = owner;
        this.downloadDelegate = downloadDelegate;
    }

    public override void Invoke() => Invoke("", success: true, errorCode: NoError);

    public virtual void Invoke(string message, bool success, int errorCode) =>
        Report(downloadDelegate, report => report(message, success, errorCode));

    public override void Invalidate()
    {
        base.Invalidate();
        // Later calls give Report a null callback, and whatever the old one held on to can be
        // freed.
        downloadDelegate = null;
    }
}
