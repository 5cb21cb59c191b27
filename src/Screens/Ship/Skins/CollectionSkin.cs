using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// A skin set among the things that a player collects, a shadow until it is unlocked. Tapping it shows more about it.
/// </summary>
public sealed class CollectionSkin : Component
{
    public Image picture = null!;

    [NotCopied] public SkinSet? skinSet { get; private set; }
    [NotCopied] public bool isUnlocked { get; private set; }

    public void Initialize(SkinSet tDesign, bool unlocked)
    {
        skinSet = tDesign;
        isUnlocked = unlocked;
        picture.SetImageSprite(tDesign.Sprite, nativeSize: false);
        picture.Color = unlocked ? Color.White : Color.Black;
    }

    public void ButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (skinSet != null)
            AlertController.ShowAlert(skinSet.SkinSetName, skinSet.SkinSetDescription,
                sprite: isUnlocked ? skinSet.Sprite : null);
    }
}
