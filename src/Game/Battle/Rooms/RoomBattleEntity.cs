namespace Quorvane.Game;

/// <summary>A room that takes part in a battle.</summary>
public partial class RoomBattleEntity : RoomEntity, BattleEntityInterface
{
    public ShipBattleEntity? ShipBattleEntity => shipEntity as ShipBattleEntity;
}
