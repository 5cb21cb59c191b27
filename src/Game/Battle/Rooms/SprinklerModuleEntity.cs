/*
 * Loops the item's animation from StartSprinkling until RunNextFrame finds the fire out or the
 * module unable to function.
 */
namespace Quorvane.Game;

/// <summary>Shortens fires; its water is only for show.</summary>
public partial class SprinklerModuleEntity : ModuleBattleEntity
{
    [NotState] private bool isSprinkling;

    public void StartSprinkling()
    {
        var animationId = Item.ItemDesign?.AnimationId ?? 0;
        // A repeated call leaves the running loop alone instead of restarting it, and an id of 0
        // means no animation.
        if (isSprinkling || !CanFunction || animationId == 0) return;
        isSprinkling = true;
        PlayOnImage(AnimationManager.GetAnimationByID(animationId), loops: true);
    }

    public void StopSprinkling()
    {
        if (!isSprinkling) return;
        isSprinkling = false;
        Rest();
    }

    public override void RunNextFrame()
    {
        base.RunNextFrame();
        if (isSprinkling && (RoomBattleEntity is not { BurningCount: >= 1 } || !CanFunction)) StopSprinkling();
    }
}
