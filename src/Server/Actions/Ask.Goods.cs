using Quorvane.Game;

namespace Quorvane.Server;

internal sealed partial class Ask
{
    /// <summary>Takes a price, or refuses and takes nothing.</summary>
    public void Pay(IEnumerable<QVResourceGroup> price)
    {
        foreach (var part in price) Pay(part.resourceType, part.quantity, part.resourceId);
    }

    public void Pay(CurrencyType currency, int amount, int itemDesignId = 0)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(amount);
        switch (currency)
        {
            case CurrencyType.Vorazir:
                if (Player.Credits < amount) throw TooLittle(currency);
                Player.Credits -= amount;
                Save(Player);
                break;
            case CurrencyType.Gas or CurrencyType.Mineral or CurrencyType.Item:
                var item = Item(DesignOf(currency, itemDesignId));
                if (item.Quantity < amount) throw TooLittle(currency);
                item.Quantity -= amount;
                Save(item);
                break;
            default: throw new InvalidOperationException($"Nobody can pay with {currency}.");
        }
    }

    /// <summary>Adds a reward. An item comes back with its new total.</summary>
    public QVItem? Give(QVResourceGroup reward)
    {
        switch (reward.resourceType)
        {
            case CurrencyType.Vorazir:
                Player.Credits = checked(Player.Credits + reward.quantity);
                Save(Player);
                return null;
            case CurrencyType.Gas or CurrencyType.Mineral or CurrencyType.Item:
                var item = Item(DesignOf(reward.resourceType, reward.resourceId));
                item.Quantity = checked(item.Quantity + reward.quantity);
                Save(item);
                return item;
            default: throw new InvalidOperationException($"{reward.rewardString} can't be given yet.");
        }
    }

    /// <summary>The player's items of a design, also when there are none.</summary>
    public QVItem Item(int itemDesignId) =>
        World.All<QVItem>(PlayerId).Find(item => item.ItemDesignId == itemDesignId) ?? new QVItem { ItemDesignId = itemDesignId };

    /// <summary>Refuses when the player or the ship lacks what a design asks for.</summary>
    public void Meet(string requirement)
    {
        if (requirement.Length > 0 && !ExpressionHelper.EvaluateExpression(Ships.Of(this, PlayerId), Player, requirement))
            throw new Refusal("Requirements not met.");
    }

    private static int DesignOf(CurrencyType currency, int itemDesignId) => currency switch
    {
        CurrencyType.Gas => QVResourceGroup.GasItemDesignId,
        CurrencyType.Mineral => QVResourceGroup.MineralItemDesignId,
        _ => itemDesignId,
    };

    private static Refusal TooLittle(CurrencyType currency) => new($"You don't have enough {currency}.");
}
