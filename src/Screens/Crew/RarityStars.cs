using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One star for common, five for heroes; the special ones have a badge of their own.</summary>
public sealed class RarityStars : Component
{
    public void Show(Rarity rarity)
    {
        Object.DestroyChildren();
        var (key, count) = rarity switch
        {
            Rarity.Special => ("CharacterRarityLevelIcon_2", 1),
            Rarity.Legendary => ("LegendaryCharactersBadge", 1),
            _ => ("CharacterRarityLevelIcon", (int)rarity + 1),
        };
        for (var i = 0; i < count; i++)
        {
            var star = new SceneObject("Star", Object).Add<Image>();
            star.CatchesPointer = false;
            star.SetImageSprite(SpriteManager.GetSpriteByKey(key));
        }
    }
}
