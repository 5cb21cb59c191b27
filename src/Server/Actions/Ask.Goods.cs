using System.Globalization;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Payments and goods. At a starbase the fleet pays premium currency, and the starbase's supplies pay for everything
/// that costs others gas and minerals.
/// </summary>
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
        if (amount == 0) return;
        if (currency == CurrencyType.Item) TakeItems(itemDesignId, amount);
        else if (currency is CurrencyType.Points or CurrencyType.PurchasePoints)
        {
            if (Player.Points < amount) throw TooLittle(currency);
            Player.UsedRewardPoints += amount;
            Save(Player);
        }
        else if (Balance(currency) < amount) throw TooLittle(currency);
        else
        {
            Add(currency, -amount);
            if (currency == CurrencyType.Vorazir) Count(ObjectiveType.SpendVorazir, amount);
        }
    }

    /// <summary>
    /// Buys, for Vorazir, whatever is missing from a price. This is part of the purchase itself, so that nobody pays
    /// for goods that are already gone.
    /// </summary>
    public void BuyMissing(QVResourceGroup price)
    {
        var (kind, id) = (price.resourceType, price.resourceId);
        if (kind is not (CurrencyType.Item or CurrencyType.Gas or CurrencyType.Mineral)) return;
        var missing = price.quantity - (kind == CurrencyType.Item
            ? Ship.QVMainItems.Where(item => item.ItemDesignId == id).Sum(static item => item.QuantityAvailable)
            : Balance(kind));
        if (missing < 1) return;
        if (IsStarbase && kind != CurrencyType.Item) Need(static may => may.canBuyAmmo);
        var cost = kind == CurrencyType.Item
            ? Designs.Find<ItemDesign>(id)?.PurchasePrice(missing) ?? 0
            : ResourcePrice(missing);
        if (cost < 1) throw new Refusal("This item isn't for sale.");
        Pay(CurrencyType.Vorazir, cost);
        Give(new QVResourceGroup(kind, missing, id));
    }

    /// <summary>Adds a reward, even beyond what the ship can hold. Items come back with their new totals.</summary>
    public List<QVItem> Give(QVResourceGroup reward)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(reward.quantity);
        if (reward.resourceType != CurrencyType.Item)
            return Add(reward.resourceType, reward.quantity) is { } stack ? [stack] : [];
        if (Designs.Find<ItemDesign>(reward.resourceId) is not { } design)
            throw new InvalidOperationException($"{reward.rewardString} can't be given: the item is unknown.");
        var items = this.Receive(design, reward.quantity);
        SkinActions.UnlockWith(this, design);
        if (design.HasBonusStats
            && System.Enum.TryParse<EnhancementType>(reward.enhancementString, ignoreCase: true, out var bonus))
        {
            foreach (var item in items)
            {
                item.BonusEnhancementType = bonus;
                item.BonusEnhancementValue = reward.enhancementValue;
                Save(item);
            }
        }
        return [.. items];
    }

    /// <summary>Adds what was found, gathered or won, as far as it fits: what has no room aboard is lost.</summary>
    public List<QVItem> GiveWhatFits(QVResourceGroup reward)
    {
        var space = SpaceFor(reward);
        return space < 1 || reward.quantity < 1
            ? []
            : Give(new QVResourceGroup(reward) { quantity = Math.Min(reward.quantity, space) });
    }

    /// <summary>
    /// The amount that there is still room for. Stores can hold more than their capacity: then it is 0.
    /// </summary>
    public int SpaceFor(QVResourceGroup reward) => Math.Max(0, reward.resourceType switch
    {
        CurrencyType.Mineral when !IsStarbase => Ship.MineralCapacity - Ship.TotalMinerals,
        CurrencyType.Gas when !IsStarbase => Ship.GasCapacity - Ship.TotalGas,
        CurrencyType.Mineral or CurrencyType.Gas or CurrencyType.Supply => Ship.SupplyCapacity - Player.Credits,
        CurrencyType.Item when Designs.Find<ItemDesign>(reward.resourceId) is { } design => Ship.SpaceFor(design),
        CurrencyType.Character => Crews.Space(this),
        _ => int.MaxValue,
    });

    /// <summary>The player's stack of a design; a new one if there is none yet.</summary>
    public QVMainItem Item(int itemDesignId) =>
        Ship.QVMainItems.FirstOrDefault(item => item.ItemDesignId == itemDesignId && item.ShipId == Ship.ShipId)
            ?? new QVMainItem { ItemDesignId = itemDesignId, ShipId = Ship.ShipId };

    /// <summary>Refuses when the player or the ship lacks what a design asks for.</summary>
    public void Meet(string requirement)
    {
        if (requirement.Length > 0 && !ExpressionHelper.EvaluateExpression(ShipOrNull, Player, requirement))
            throw new Refusal("Requirements not met.");
    }

    /// <summary>The amount of a currency that the player can pay with.</summary>
    public int Balance(CurrencyType currency) => currency switch
    {
        CurrencyType.Vorazir => IsStarbase ? Fleet.Credits : Player.Credits,
        CurrencyType.Gas or CurrencyType.Mineral or CurrencyType.Supply when IsStarbase => Player.Credits,
        CurrencyType.Gas => Ship.TotalGas,
        CurrencyType.Mineral => Ship.TotalMinerals,
        CurrencyType.Supply => 0,
        _ => throw new InvalidOperationException($"Nobody can pay with {currency}."),
    };

    /// <summary>Changes a balance. Gas and minerals come back as their stacks.</summary>
    private QVItem? Add(CurrencyType currency, int amount)
    {
        switch (currency)
        {
            case CurrencyType.Vorazir when IsStarbase:
                Fleet.Credits = checked(Fleet.Credits + amount);
                Fleets.Keep(this, Fleet);
                NoteVorazir($"fleet {Fleet.AllianceId}", amount, Fleet.Credits);
                return null;
            case CurrencyType.Vorazir:
            case CurrencyType.Gas or CurrencyType.Mineral or CurrencyType.Supply when IsStarbase:
                Player.Credits = checked(Player.Credits + amount);
                Save(Player);
                if (IsStarbase) Starbases.ShowSupplies(this, Player);
                if (currency == CurrencyType.Vorazir) NoteVorazir($"player {PlayerId}", amount, Player.Credits);
                return null;
            case CurrencyType.Points or CurrencyType.PurchasePoints:
                if (currency == CurrencyType.Points)
                    Player.TournamentRewardPoints = checked(Player.TournamentRewardPoints + amount);
                else Player.PurchaseRewardPoints = checked(Player.PurchaseRewardPoints + amount);
                Player.TotalRewardPoints = Player.TotalPoints;
                Save(Player);
                return null;
            case CurrencyType.PassPoints:
                Seasons.AddPoints(this, amount);
                return null;
            case CurrencyType.Gas: return Add(Item(QVResourceGroup.GasItemDesignId), amount);
            case CurrencyType.Mineral: return Add(Item(QVResourceGroup.MineralItemDesignId), amount);
            default: throw new InvalidOperationException($"{currency} can't be given.");
        }
    }

    private void NoteVorazir(string whose, int amount, int left)
    {
        if (amount != 0)
            World.Note(string.Create(CultureInfo.InvariantCulture,
                $"{whose} {(amount < 0 ? "pays" : "gets")} {Math.Abs(amount)} Vorazir and has {left}"));
    }

    private QVMainItem Add(QVMainItem stack, int amount)
    {
        stack.Quantity = checked(stack.Quantity + amount);
        Save(stack);
        if (!Ship.QVMainItems.Contains(stack)) Ship.QVMainItems.Add(stack);
        return stack;
    }

    /// <summary>Takes only items that no crew member wears and no room uses.</summary>
    private void TakeItems(int itemDesignId, int amount)
    {
        var stacks =
            Ship.QVMainItems.Where(item => item.ItemDesignId == itemDesignId && item.ShipId == Ship.ShipId).ToList();
        if (stacks.Sum(static stack => (long)stack.QuantityAvailable) < amount) throw TooLittle(CurrencyType.Item);
        foreach (var stack in stacks)
        {
            var taken = Math.Min(amount, stack.QuantityAvailable);
            if (taken == 0) continue;
            amount -= taken;
            Add(stack, -taken);
        }
    }

    public static Refusal TooLittle(CurrencyType currency) => new(currency switch
    {
        CurrencyType.Item => "You don't have enough of the required item.",
        CurrencyType.Points or CurrencyType.PurchasePoints => "You don't have enough points.",
        CurrencyType.Gas => "You don't have enough Gas.",
        CurrencyType.Mineral => "You don't have enough Minerals.",
        CurrencyType.Supply => "You don't have enough Supplies.",
        _ => "You don't have enough Vorazir.",
    });
}
