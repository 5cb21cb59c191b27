using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Brings back dead crew, the first to die first.</summary>
public partial class ReviverRoomEntity : ReloadRoomEntity
{
    private const int StunFrames = 20;

    public override bool CanDo => base.CanDo && ShipBattleEntity is { revivableCrews.Count: > 0 };

    public override void RoomAction()
    {
        if (StartDelay()) return;
        if (ShipBattleEntity?.revivableCrews.First?.Value.OrNull() is { } crew && RoomDesign is { } design)
        {
            // The design's variant names the stat that a revived crew member gains or loses.
            crew.ModifyStats((EnhancementType)design.RoomVariantType, design.Capacity / 100.0);
            crew.Resurrect();
            Frames.TeleportCharacterToTargetRoom(crew, this, StunFrames);
            // A crew member that fell in this very room hasn't changed rooms, so the room must be told.
            CharacterEnter(crew);
        }
        RoomActivated();
    }
}
