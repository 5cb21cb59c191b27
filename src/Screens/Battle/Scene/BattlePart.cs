using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A part of the battle scene with a job of its own. It reaches the others through the scene.</summary>
public abstract class BattlePart : Component
{
    protected static BattleSceneController Scene => BattleSceneController.Instance!;
    protected static BattleSceneUIManager Hud => Scene.hud;
    protected static BattleFrameController Frames => Scene.battle.frames;

    /// <summary>The side that the display commands: always the attacker.</summary>
    protected static ShipBattleEntity Own => Scene.attackingShipEntity;
    protected static ShipBattleEntity Enemy => Scene.defendingShipEntity;
}
