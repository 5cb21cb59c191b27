using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One of the things that a crate can hold. A tap explains it.</summary>
public sealed class RewardCrateItem : Component
{
    private QVResourceGroup? reward;

    public SceneObject place = null!;
    public Label? quantityText;

    public void SetReward(QVResourceGroup content)
    {
        reward = content;
        // Twice as large where that fits.
        if (RewardFigure.Make(content, place).Height * 2 <= Object.Height) place.LocalScale = new(2, 2, 1);
        if (quantityText.IsAlive()) quantityText.Text = string.Create(CultureInfo.InvariantCulture, $"x{content.quantity}");
    }

    private void ShowItemInfo()
    {
        if (reward != null) SharedManager.ShowInfoPanel(reward);
    }
}
