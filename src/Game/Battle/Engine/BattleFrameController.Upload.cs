using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The server gets the log of orders while the battle runs, should the battle be cut off.</summary>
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

    /// <summary>Whoever closes the game in the middle of a battle leaves with all orders given.</summary>
    public void SendLastCommands()
    {
        if (commandUpdateTask is { HasEnded: false }) SendCommands();
    }

    private void ScheduleCommandUpload()
    {
        lastCommandDate = Clock.Current.Utc;
        if (commandUpdateTask is not { HasEnded: false }) commandUpdateTask = Run(ManualCommandUpdateTask());
    }

    private void StartServerHandler() => serverTask = Run(ServerHandler(UploadInterval));

    private void StopServerHandler()
    {
        serverTask?.Stop();
        serverTask = null;
    }

    /// <summary>Once the player has given no order for some seconds.</summary>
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
        if (CurrentBattle is { } battle && attackingShipEntity.manualCommands.Count > 0) BattleManager.Instance.SendCommandsToServer(battle.BattleId, ManualCommandsString);
    }
}
