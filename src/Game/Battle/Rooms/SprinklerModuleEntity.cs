namespace Quorvane.Game;

/// <summary>Makes fires burn shorter; its water is only seen.</summary>
public partial class SprinklerModuleEntity : ModuleBattleEntity
{
    [NotState] private bool isSprinkling;

    public void StartSprinkling()
    {
        if (isSprinkling || !CanFunction || Item.ItemDesign is not { AnimationId: not 0 } design) return;
        isSprinkling = true;
        PlayOnImage(AnimationManager.GetAnimationByID(design.AnimationId), loops: true);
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
