using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One call of the start-up road.</summary>
internal sealed class StartupStep
{
    private bool isDone;

    /// <param name="gate">Tells of a failure, which ends the road. Without one the road goes on.</param>
    public StartupStep(Action<SimpleManager.DownloadDelegate> start, Action<StartupStep>? gate = null)
    {
        Gate = gate;
        try
        {
            start((message, success, code) =>
            {
                isDone = true;
                Message = message;
                Success = success;
                Code = code;
            });
        }
        catch (Exception e)
        {
            Log.Error(e.Message, e);
            isDone = true;
            Message = QVServerMessage.NoConnection.Translate();
        }
    }

    public Action<StartupStep>? Gate { get; }
    public Wait Done => Wait.Until(() => isDone);
    public bool Success { get; private set; }
    public string Message { get; private set; } = "";
    public ErrorCode Code { get; private set; }
}
