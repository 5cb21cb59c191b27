/*
 * Hands a downloaded object to a callback that belongs to no scene object.
 */
namespace Quorvane.Game;

/// <summary>Has no owner, so it always reports.</summary>
public sealed class DownloadActionCompletionHandler<T>(
        DownloadObjectCompletionHandler<T>.DownloadObjectDelegate? downloadDelegate)
    : DownloadObjectCompletionHandler<T>(owner: null, downloadDelegate)
{
    /// <summary>
    /// The shorter Invoke forms of the base classes end here too, so ownersLive is true for them as
    /// well.
    /// </summary>
    public override void Invoke(T? result, string message, bool success, int errorCode) =>
        Report(downloadObjectDelegate, ownersLive: true, report => report(result, message, success, errorCode));
}
