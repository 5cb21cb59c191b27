using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A reward to look at: a crew member in person, anything else as its picture.</summary>
public static class RewardPicture
{
    public static SceneObject Make(QVResourceGroup reward, SceneObject parent)
    {
        if (reward.resourceType == CurrencyType.Character
            && Designs.Find<CharacterDesign>(reward.resourceId) is { } design)
            return CharacterManager.Instance.CreateCrewPrefab(parent, QVCharacter.Recruit(design), hideHpBar: true);
        var image = new SceneObject("Reward", parent).Add<Image>();
        image.SetImageSprite(reward.GetSpriteForReward());
        image.CatchesPointer = false;
        return image.Object;
    }
}
