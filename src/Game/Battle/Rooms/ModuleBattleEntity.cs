namespace Quorvane.Game;

/// <summary>A module of a room that fights.</summary>
public partial class ModuleBattleEntity : ModuleEntity, BattleEntityInterface
{
    public ShipBattleEntity? ShipBattleEntity => shipEntity as ShipBattleEntity;
}
