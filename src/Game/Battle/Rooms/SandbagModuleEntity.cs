/*
 * Scales hit points from the item's ModuleArgument: 3 gives 300, while a missing, zero or negative
 * one gives 100.
 */
namespace Quorvane.Game;

/// <summary>Takes damage in its room's place.</summary>
public partial class SandbagModuleEntity : ModuleBattleEntity
{
    public override int ModuleMaxHp => Math.Max(Item.ItemDesign?.ModuleArgument ?? 1, 1) * 100;
    public override int HpRemaining => ModuleMaxHp - _damageTaken;

    protected override QVAnimation? BreakingAnimation => Item.ItemDesign?.ActiveAnimation ?? base.BreakingAnimation;
}
