using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// The course of a battle on a client that only verifies. Never leaves the server. An update adds an empty record, and
/// only battles after it are checked: those before it may end differently now.
/// </summary>
internal sealed class CheckedBattle : QVObject
{
    public int CheckedBattleId { get; set; }
    public OutcomeType OutcomeType { get; set; }
    public int EndFrame { get; set; }
    public SyncStatus SyncStatus { get; set; }
    public BattleSyncEntity Entity { get; set; }
    public SyncErrorType Error { get; set; }
    public string Description { get; set; } = "";
}
