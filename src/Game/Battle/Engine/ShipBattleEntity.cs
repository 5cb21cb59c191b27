namespace Quorvane.Game;

/// <summary>A ship that fights.</summary>
public partial class ShipBattleEntity : ShipRendererEntity, BattleEntityInterface
{
    ShipBattleEntity? BattleEntityInterface.ShipBattleEntity => this;
}
