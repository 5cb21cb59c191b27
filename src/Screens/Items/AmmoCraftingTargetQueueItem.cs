using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>How many of one kind the room is to have in stock.</summary>
public sealed class AmmoCraftingTargetQueueItem : Component
{
    public Image icon = null!, rim = null!;
    public Label quantityText = null!;

    [NotCopied] public Action? clickAction { get; set; }

    public void ButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        clickAction?.Invoke();
    }
}
