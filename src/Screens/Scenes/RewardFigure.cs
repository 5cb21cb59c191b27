using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What can be won, as it stands there: crew in person, everything else as its picture.</summary>
public static class RewardFigure
{
    public static SceneObject Make(QVResourceGroup reward, SceneObject parent)
    {
        if (reward.resourceType == CurrencyType.Character && CharacterManager.GetCharacterDesignByID(reward.resourceId) is { } design)
            return CharacterManager.Instance.CreateMenuUICharacter(design, parent, null);
        var picture = new SceneObject("Reward", parent).Add<Image>();
        picture.CatchesPointer = false;
        picture.SetImageSprite(reward.GetSpriteForReward());
        return picture.Object;
    }
}
