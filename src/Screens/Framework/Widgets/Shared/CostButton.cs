using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The button that does something at a price, or says in a word why it can't.</summary>
public sealed class CostButton : Component
{
    public SceneObject chip = null!;
    public Image icon = null!;
    public Label amount = null!;
    public Label text = null!;

    public bool Interactable
    {
        get => Get<Button>()!.Interactable;
        set => Get<Button>()!.Interactable = value;
    }

    /// <summary>
    /// Shows a price in red if it is too high. The button can be pressed all the same: the answer says what is missing.
    /// </summary>
    /// <param name="verb">What it does, where that isn't plain; translated.</param>
    public void ShowCost(QVResourceGroup cost, bool isAffordable = true, string verb = "")
    {
        chip.Active = true;
        text.Object.Active = verb.Length > 0;
        text.Text = verb;
        icon.SetImageSprite(cost.GetSpriteForReward());
        amount.Text = cost.quantity.ToFormattedString(roundUp: true);
        amount.Color = isAffordable ? Color.White : Markup.Red;
    }

    /// <summary>A price in several parts: the last with its sign, the others before it in words.</summary>
    public void ShowCost(IReadOnlyList<QVResourceGroup> cost) =>
        ShowCost(cost[^1], cost.All(static part => PaymentHelper.CurrencyLackAmount(part) == 0),
            string.Join(' ', cost.SkipLast(1)
                .Select(static part => $"{part.Counted(part.quantity.ToFormattedString(roundUp: true))} +")));

    /// <summary>Shows a word in place of the price: FREE, MAX, or the unmet condition; translated.</summary>
    public void ShowText(string words)
    {
        chip.Active = false;
        text.Object.Active = true;
        text.Text = words;
    }

    /// <summary>Shakes the price, to show a player who has pressed that it is too high.</summary>
    public void Shake() => chip.Shake(new(2, 0), 0.2);
}
