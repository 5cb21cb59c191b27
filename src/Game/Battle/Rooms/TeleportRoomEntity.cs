namespace Quorvane.Game;

/// <summary>
/// Sends boarders to the enemy. The design's MinRange is the minimum number that must be waiting, its Range the maximum
/// that leave at once; a Range of 0 sets no limit.
/// </summary>
public partial class TeleportRoomEntity : ReloadRoomEntity
{
    /// <summary>The cell from which crew is sent, and where it arrives when it is brought home.</summary>
    public Grid? teleportGrid => Room is { } record && RoomDesign is { } design
        ? CellAt(Cells, record.Column + design.Columns / 2, record.Row + 1)
        : null;

    public override bool CanDo =>
        InvulnerableCount < 1 && characterQueue.Count >= Math.Max(1, RoomDesign?.MinRange ?? 0)
        && ShipBattleEntity is { Cloaking: false, enemyShipEntity.Cloaking: false };

    /// <summary>Sends the waiting crew. If none can go, the room stays ready.</summary>
    public override void RoomAction()
    {
        if (StartDelay()) return;
        _isActivating = false;
        if (SendCrew()) RoomActivated();
    }

    private bool SendCrew()
    {
        var (leaving, max) = (Frames.Lists.Crew.New(), RoomDesign?.Range ?? 0);
        foreach (var member in characterQueue)
        {
            if (member.TargetRoom is { CanFunction: true }) leaving.Add(member);
            if (max >= 1 && leaving.Count == max) break;
        }
        if (leaving.Count == 0) return false;
        foreach (var member in leaving)
        {
            QVSDebug.LogWarning($"{Object.Name} attempting to teleport {member.Object.Name}");
            if (ForcedTargetRoom is { } forced && member.currentShip?.GetGridForRoomEntry(forced, member) is { } cell)
            {
                member.targetGrid = cell;
                member.ChangeTargetRoom(forced, ignoreStun: true);
                QVSDebug.LogWarning($"{member.Object.Name} redirected to {forced.Object.Name}");
            }
            if (member.TargetRoom != this && Frames.TeleportToShip(ShipBattleEntity!, member, this))
                CharacterLeaveQueue(member);
        }
        ForcedTargetRoom = null;
        return true;
    }
}
