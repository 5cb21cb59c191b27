/*
 * Shows one target as an image and, when tapped, runs the action last given to SetAction; while
 * that is null, a tap only plays the sound.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>An item on which another one is used.</summary>
public sealed class ItemOptionsTargetItem : Component
{
    public Image icon = null!;
    public Label? nameText;

    [NotCopied] public Action? clickAction { get; private set; }

    public void SetImage(SpriteDesign? sprite) => icon.SetImageSprite(sprite);
    public void SetMaterial(Material? material) => icon.Material = material;
    public void SetAction(Action? action) => clickAction = action;

    public void ItemClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        clickAction?.Invoke();
    }
}
