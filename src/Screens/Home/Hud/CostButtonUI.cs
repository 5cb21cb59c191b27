using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One price: amount and icon. A tap tells about what is asked for.</summary>
public sealed class CostButtonUI : Component
{
    public Image icon = null!;
    public Label text = null!;
    private QVResourceGroup? _resourceGroup;

    public void InitializeCost(QVResourceGroup resourceGroup)
    {
        _resourceGroup = resourceGroup;
        text.Text = resourceGroup.quantity.ToFormattedString(true, true, false);
        icon.SetImageSprite(resourceGroup.GetSpriteForReward());
        var group = Object.GetOrAdd<OpacityGroup>();
        group.Interactable = group.CatchesPointer = TutorialManager.TutorialUIUnlocked;
    }

    public void ShowInfo()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (_resourceGroup != null) SharedManager.ShowInfoPanel(_resourceGroup);
    }
}
