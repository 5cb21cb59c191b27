using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A module of a room that fights.</summary>
public partial class ModuleBattleEntity : ModuleEntity, BattleEntityInterface
{
    protected int _damageTaken { get; set; }

    [LivesWithOwner] public ShipBattleEntity? ShipBattleEntity => shipEntity as ShipBattleEntity;

    /// <summary>In hundredths. Whatever isn't a barrier breaks at any damage.</summary>
    public virtual int ModuleMaxHp => 1;
    public virtual int HpRemaining => Math.Max(0, ModuleMaxHp - _damageTaken);
}
