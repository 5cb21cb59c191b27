using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Sends the log of orders to the server during the battle, in case the battle is cut off.</summary>
public sealed partial class BattleFrameController
{
    private const double Quiet = 5, UploadInterval = 10;

    private GameTask? commandUpdateTask, serverTask;
    private DateTime lastCommandDate;

    public void StopManualCommandUpdate()
    {
        commandUpdateTask?.Stop();
        commandUpdateTask = null;
    }

    private bool IsUploadDue => commandUpdateTask is { HasEnded: false };

    /// <summary>Sends all orders when the player closes the game in the middle of a battle.</summary>
    public void SendLastCommands()
    {
        if (IsUploadDue) SendCommands();
    }

    private void ScheduleCommandUpload()
    {
        lastCommandDate = Clock.Current.Utc;
        if (!IsUploadDue) commandUpdateTask = Run(ManualCommandUpdateTask());
    }

    internal void StartServerHandler() => serverTask = Run(ServerHandler(UploadInterval));

    internal void StopServerHandler()
    {
        serverTask?.Stop();
        serverTask = null;
    }

    /// <summary>Sends the log once the player has given no order for some seconds.</summary>
    private IEnumerator<Wait> ManualCommandUpdateTask()
    {
        while ((Clock.Current.Utc - lastCommandDate).TotalSeconds < Quiet) yield return Wait.Seconds(1);
        commandUpdateTask = null;
        SendCommands();
    }

    private IEnumerator<Wait> ServerHandler(double interval)
    {
        while (true)
        {
            yield return Wait.Seconds(interval);
            if (!battleRunning) yield break;
            SendCommands();
        }
    }

    private void SendCommands()
    {
        if (CurrentBattle is { } battle && attackingShipEntity.manualCommands.Count > 0)
            BattleManager.Instance.SendCommandsToServer(battle.BattleId, ManualCommandsString);
    }
}
