using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Reports what was downloaded as well. Only the report with an object reaches the callback; the inherited ones end the
/// wait without a word.
/// </summary>
public sealed class QVSDownloadObjectCompletionHandler<T> : QVSDownloadCompletionHandler
{
    public delegate void DownloadObjectDelegate(T? result, string message, bool success, ErrorCode errorCode);

    private DownloadObjectDelegate? downloadObjectDelegate;

    public QVSDownloadObjectCompletionHandler(SceneObject? owner, DownloadObjectDelegate? downloadDelegate)
    {
        AttachedObject = owner;
        downloadObjectDelegate = downloadDelegate;
    }

    public void Invoke(T? result, string message, bool success, ErrorCode errorCode = ErrorCode.NoError) =>
        Report(downloadObjectDelegate, report => report(result, message, success, errorCode));

    public override void Invalidate()
    {
        base.Invalidate();
        downloadObjectDelegate = null;
    }
}
