using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Reports how a server call or a download ended, as long as the callback's owner lives. Made without a callback it
/// reports to nobody.
/// </summary>
public class QVSDownloadCompletionHandler : CompletionHandler
{
    /// <param name="source">The operation that failed, such as "RoomManager:BuyRoom"; empty otherwise.</param>
    public delegate void DownloadDelegate(string message, bool success, ErrorCode errorCode, string source);

    /// <summary>Whether the owner must still be alive; off only if there is no callback.</summary>
    private readonly bool _targetRefValidation;
    private DownloadDelegate? downloadDelegate;

    public QVSDownloadCompletionHandler() { }

    public QVSDownloadCompletionHandler(SceneObject? owner, DownloadDelegate? downloadDelegate)
    {
        AttachedObject = owner;
        this.downloadDelegate = downloadDelegate;
        _targetRefValidation = true;
    }

    public void Invoke(string message, bool success, ErrorCode errorCode = ErrorCode.NoError, string source = "") =>
        Report(downloadDelegate, !_targetRefValidation || AttachedObject.IsAlive(),
            report => report(message, success, errorCode, source));

    /// <summary>No message is success, any message a failure.</summary>
    public void Invoke(QVServerMessage? serverMessage) =>
        Invoke(serverMessage?.Message ?? "", serverMessage == null, serverMessage?.ErrorCode ?? ErrorCode.NoError);

    public override void Invalidate()
    {
        base.Invalidate();
        downloadDelegate = null;
    }
}
