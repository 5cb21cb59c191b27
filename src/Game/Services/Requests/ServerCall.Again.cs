using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// A question whose connection broke while a panel is open is asked again: the panel fills once the connection is back.
/// </summary>
public sealed partial class ServerCall
{
    private const double RetryDelay = 2;

    /// <summary>The login that asked. Its answer is for no other.</summary>
    private string senderToken = "";

    /// <summary>When the time for an answer is over, however often the question was asked.</summary>
    private double deadline;

    /// <summary>How many questions are being asked again.</summary>
    [PerSession] public static partial int AskedAgain { get; private set; }

    private IEnumerator<Wait> AskAgain(string address, SimpleManager.DownloadDelegate? done, int times,
        SimpleManager.QVSWebRequest lost)
    {
        AskedAgain++;
        try
        {
            yield return Wait.RealSeconds(RetryDelay);
            if (!MayAskAgain(done)) End(MessageOf(lost), done);
            else if (Ask(address, done, times) is { } again) yield return Wait.For(again);
        }
        finally
        {
            AskedAgain--;
        }
    }

    /// <summary>
    /// Not if the call costs or changes something, nor if nobody is waiting for it any more. Players who can do nothing
    /// else in the meantime hear of the break at once.
    /// </summary>
    private bool MayAskAgain(SimpleManager.DownloadDelegate? done) =>
        IsReadOnly(path) && price.Count == 0 && !isGuarded && senderToken == Login.AccessToken
        && Clock.Current.Steady + RetryDelay < deadline
        && MenuPanelController.IsMenuPanelOpen && !AlertController.IsBlocking && !AlertController.IsDisconnected
        && (CallbackOwner.IsHeard(done) || sharers.Exists(CallbackOwner.IsHeard));
}
