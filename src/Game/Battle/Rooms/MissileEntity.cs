namespace Quorvane.Game;

/// <summary>A shot that flies.</summary>
public abstract partial class MissileEntity : GameEntity, BattleEntityInterface
{
    public ShipBattleEntity? ShipBattleEntity => shipEntity as ShipBattleEntity;
}
