namespace Quorvane.Screens;

/// <summary>What a button above the market's list is for.</summary>
public enum MarketFilterType
{
    SubType = 0, Category = 1, Type = 2, Rarity = 3, Listings = 4, Currency = 5, ItemDesign = 6
}
