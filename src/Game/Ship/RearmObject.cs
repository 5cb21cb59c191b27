namespace Quorvane.Game;

/// <summary>What it takes to fill up one kind of ammunition again.</summary>
public sealed class RearmObject(AmmoCategory rearmType)
{
    public AmmoCategory rearmType { get; } = rearmType;

    /// <summary>In the currency of the kind.</summary>
    public int rearmCost { get; set; }
    public int currentAvailableItems { get; set; }

    /// <summary>
    /// How many there should be: for ammunition, what the rooms' targets ask for, which can be less than what is there.
    /// For charges, both numbers leave out rooms that are full.
    /// </summary>
    public int maximumAvailableItems { get; set; }

    public CurrencyType GetCurrencyType() => rearmType switch
    {
        AmmoCategory.Ammo or AmmoCategory.Craft or AmmoCategory.Charge => CurrencyType.Gas,
        AmmoCategory.Android or AmmoCategory.Module => CurrencyType.Mineral,
        _ => CurrencyType.Unknown,
    };
}
