/*
 * Shows one achievement's badge in the gallery: Initialize stores the design and whether it was
 * collected, and ButtonClicked reads both later to open an alert with the title and description.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The badge of an achievement, a shadow until it is earned.</summary>
public sealed class CollectionBadge : Component
{
    public Image picture = null!;

    [NotCopied] public AchievementDesign? achievementDesign { get; private set; }
    [NotCopied] public bool isCollected { get; private set; }

    public void Initialize(AchievementDesign design, bool collected)
    {
        achievementDesign = design;
        isCollected = collected;
        picture.SetImageSprite(design.Sprite
            ?? design.RibbonSprite ?? SpriteManager.GetSpriteByKey("unknown_Item_icon"));
        picture.Color = collected ? Color.White : Color.Black;
    }

    public void ButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // A badge that is not collected gets no picture in the alert, so its shadow is not given
        // away.
        if (achievementDesign is { } design)
            AlertController.ShowAlert(design.AchievementTitle, design.AchievementDescription,
                sprite: isCollected ? design.Sprite : null);
    }
}
