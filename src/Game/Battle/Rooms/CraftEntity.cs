namespace Quorvane.Game;

/// <summary>A squadron of crafts that fly, fight and return together.</summary>
public partial class CraftEntity : GameEntity, BattleEntityInterface, CraftInterface
{
    public ShipBattleEntity? ShipBattleEntity => shipEntity as ShipBattleEntity;
    public CraftEntity HostEntity => this;
    public void HitByMissile(MissileEntity missile) => Engine.Later.Answer();
}
