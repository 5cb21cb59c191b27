using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// One call of the start-up road: <c>var login = new
/// StartupStep(UserManager.Instance.DownloadUserLogin); yield return login.Done;</c>
/// </summary>
internal sealed class StartupStep
{
    private bool isDone;

    public StartupStep(Action<SimpleManager.DownloadDelegate> start)
    {
        try
        {
            start((message, success, code) => (isDone, Message, Success, Code) = (true, message, success, code));
        }
        catch (Exception e)
        {
            Log.Error(e.Message, e);
            isDone = true;
            Message = QVServerMessage.NoConnection.Translate();
        }
    }

    public Wait Done => Wait.Until(() => isDone);
    public bool Success { get; private set; }
    public string Message { get; private set; } = "";
    public ErrorCode Code { get; private set; }
}
