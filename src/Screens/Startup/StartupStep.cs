using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One call of the startup.</summary>
internal sealed class StartupStep
{
    private bool isDone;

    /// <param name="gate">Reports a failure, which ends the loading. Without a gate the loading goes on.</param>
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
