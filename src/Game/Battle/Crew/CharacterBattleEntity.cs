namespace Quorvane.Game;

/// <summary>A crew member that fights.</summary>
public partial class CharacterBattleEntity : CharacterEntity, BattleEntityInterface
{
    public ShipBattleEntity? ShipBattleEntity => shipEntity as ShipBattleEntity;
}
