namespace Quorvane.Game;

/// <summary>A shot of the support station.</summary>
public partial class StationMissileEntity : GameEntity, BattleEntityInterface
{
    public ShipBattleEntity? ShipBattleEntity => null;
}
