using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A skin set among the things that a player collects. A tap tells about it.</summary>
public sealed class CollectionSkin : Component
{
    [NotCopied] public SkinSet? skinSet { get; private set; }
    [NotCopied] public bool isUnlocked { get; private set; }

    public void Initialize(SkinSet tDesign, bool unlocked)
    {
        (skinSet, isUnlocked) = (tDesign, unlocked);
        Object.SetImageSprite(tDesign.Sprite, nativeSize: false);
    }

    public void ButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (skinSet != null) AlertController.ShowAlert(skinSet.SkinSetName, skinSet.SkinSetDescription, sprite: isUnlocked ? skinSet.Sprite : null);
    }
}
