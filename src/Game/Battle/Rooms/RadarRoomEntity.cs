/*
 * Takes the design's Capacity off the enemy ship's CloakingFrame at each action, and can act only
 * while that ship is cloaking.
 */
namespace Quorvane.Game;

/// <summary>Shortens the enemy's cloak.</summary>
public partial class RadarRoomEntity : ReloadRoomEntity
{
    public override bool CanDo => base.CanDo && ShipBattleEntity?.enemyShipEntity is { Cloaking: true };

    public override void RoomAction()
    {
        base.RoomAction();
        ShipBattleEntity!.enemyShipEntity.CloakingFrame -= RoomDesign?.Capacity ?? 0;
        if (!Frames.frameSkipping) SoundManager.Instance.PlaySound("Radar.ogg", Object.Position, isGlobal: false);
    }
}
