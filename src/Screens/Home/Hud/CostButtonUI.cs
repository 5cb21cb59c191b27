using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One price: amount and icon. A tap explains what is asked for.</summary>
public sealed class CostButtonUI : Component
{
    public Image icon = null!;
    public Label text = null!;
    private QVResourceGroup? _resourceGroup;

    public void InitializeCost(QVResourceGroup resourceGroup)
    {
        _resourceGroup = resourceGroup;
        text.Text = resourceGroup.quantity.ToFormattedString(roundUp: true);
        icon.SetImageSprite(resourceGroup.GetSpriteForReward());
        var group = Object.GetOrAdd<OpacityGroup>();
        group.CatchesPointer = TutorialManager.TutorialUIUnlocked;
        group.Interactable = TutorialManager.TutorialUIUnlocked;
    }

    /// <summary>Shows a price as <see cref="InitializeCost"/> does, red while the player has too little.</summary>
    public void ShowPrice(QVResourceGroup cost)
    {
        InitializeCost(cost);
        text.Color = PaymentHelper.CurrencyLackAmount(cost) > 0 ? Markup.Red : Color.White;
    }

    public void ShowInfo()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (_resourceGroup != null) SharedManager.ShowInfoPanel(_resourceGroup);
    }
}
