using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Compares the battle on this device with the one that the server computes.</summary>
public sealed partial class BattleSyncTestController : Component
{
    /// <summary>The frame handler runs.</summary>
    [PerSession] public static partial bool syncTestRunning { get; set; }

    public bool alreadyTesting { get; set; }

    /// <summary>A new battle begins.</summary>
    public void Reset() => Later.Answer(alreadyTesting = false);

    public void StartDownloadAllSyncTestFrames() => Later.Answer();
    public void StopDownloadAllSyncTestFrames() => Later.Answer();
    public void NotifyServerOfSyncTestCompletion(OutcomeType outcome, int endFrame, int attackingShipHp, string clientResultString, bool continueNextSyncBattle, bool syncFailed) => Later.Answer();
}
