using Quorvane.Game;

namespace Quorvane.Checks;

/// <summary>An action that a screen offers at this moment.</summary>
/// <param name="Seconds">How long a player is busy with it.</param>
/// <param name="Price">Null if it is free.</param>
internal sealed record Offer(string What, Action Do, int Seconds = 5, QVResourceGroup? Price = null)
{
    /// <summary>Returns the action's result, if that isn't known before.</summary>
    public Func<string>? Entry { get; init; }

    /// <summary>
    /// False while something other than the price is missing: the offer is worth saving for all the same.
    /// </summary>
    public bool IsOpen { get; init; } = true;

    /// <summary>Where Vorazir comes from, if it brings any.</summary>
    public Purse Purse { get; init; }

    public bool IsPayable => IsOpen && (Price == null || PaymentHelper.CurrencyLackAmount(Price) == 0);

    public override string ToString() => Price is { quantity: > 0 }
        ? $"{What} ({Price.quantity} {Price.resourceType.ToString().ToLowerInvariant()})"
        : What;
}
