namespace Quorvane.Game;

public static class QVResourceGroupExtensions
{
    public static QVResourceGroup ToVorazirObject(this int amount) => new(CurrencyType.Vorazir, amount);
    public static QVResourceGroup ToGasObject(this int amount) => new(CurrencyType.Gas, amount);
    public static QVResourceGroup ToMineralObject(this int amount) => new(CurrencyType.Mineral, amount);
    public static QVResourceGroup ToSuppliesObject(this int amount) => new(CurrencyType.Supply, amount);

    /// <summary>A price in minerals and gas. Starbases pay supplies for both. Empty if it is free.</summary>
    public static List<QVResourceGroup> PriceOf(int minerals, int gas)
    {
        QVResourceGroup[] parts = CurrentPlayer.Instance.IsAtStarbase
            ? [(minerals + gas).ToSuppliesObject()]
            : [minerals.ToMineralObject(), gas.ToGasObject()];
        return [.. parts.Where(static part => part.quantity > 0)];
    }

    /// <summary>The quantity of the first entry of a type; 0 if there is none.</summary>
    public static int GetResourceGroupByType(this IEnumerable<QVResourceGroup> resourceGroups, CurrencyType type) =>
        resourceGroups.FirstOrDefault(entry => entry.resourceType == type)?.quantity ?? 0;

    /// <summary>The rewards that are shown: without achievements that the player has already earned.</summary>
    public static IEnumerable<QVResourceGroup> NotYetEarned(this IEnumerable<QVResourceGroup> rewards) =>
        rewards.Where(static entry => entry.resourceType != CurrencyType.Achievement
            || !CurrentPlayer.Instance.HasEarned(entry.resourceId));
}
