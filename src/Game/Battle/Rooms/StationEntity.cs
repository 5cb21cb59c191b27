namespace Quorvane.Game;

/// <summary>The station that fights at the defender's side.</summary>
public partial class StationEntity : GameEntity, BattleEntityInterface
{
    public ShipBattleEntity? ShipBattleEntity => shipEntity as ShipBattleEntity;
}
