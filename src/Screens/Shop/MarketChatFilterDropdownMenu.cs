/*
 * Gives a dropdown its row count and titles for the market filter named by currentFilterType.
 * MarketChatTab sets that filter, and the category for the Type filter, before it opens the list,
 * and later turns the chosen row back into a value. Rows are known by position only, so counts,
 * titles and conversions have to keep the same order.
 */
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The choices of one of the market's filters.</summary>
public sealed class MarketChatFilterDropdownMenu : DropdownMenu
{
    /// <summary>
    /// The number of kinds in the flat list, which ends with the plans of ships. Later kinds are only among the wider
    /// filters.
    /// </summary>
    private const int FlatTypes = (int)MarketFilterItemType.BlueprintShip + 1;

    /// <summary>The number of rarities to choose from, with "All" before them.</summary>
    private const int Rarities = (int)Rarity.Legendary + 2;

    /// <summary>
    /// The order is that of the rows. Unknown comes first and is shown as "All".
    /// </summary>
    private static readonly CurrencyType[] Currencies =
    [
        CurrencyType.Unknown, CurrencyType.Mineral, CurrencyType.Gas, CurrencyType.Vorazir
    ];

    public MarketFilterType currentFilterType { get; set; }
    public MarketFilterItemCategory currentFilterCategory { get; set; }

    public static CurrencyType CurrencyAt(int index) => Currencies[index];
    /// <summary>
    /// A currency that isn't in the list gives -1, which is raised to 0, the row for "All".
    /// </summary>
    public static int IndexOf(CurrencyType currency) => Math.Max(0, Array.IndexOf(Currencies, currency));

    /// <summary>
    /// Listings and ItemDesign are switches without choices, so they have no rows.
    /// </summary>
    public int NumberOfFilterCells() => currentFilterType switch
    {
        MarketFilterType.SubType => FlatTypes,
        MarketFilterType.Category => Enum.GetValues<MarketFilterItemCategory>().Length,
        MarketFilterType.Type => MarketFilter.TypesOf(currentFilterCategory),
        MarketFilterType.Rarity => Rarities,
        MarketFilterType.Currency => Currencies.Length,
        _ => 0,
    };

    /// <summary>
    /// Row 0 of rarities and currencies fails the guards and falls through to "All". Rarities are
    /// therefore one row behind their values: row 3 is (Rarity)2.
    /// </summary>
    public string TitleAtIndex(int index) => currentFilterType switch
    {
        MarketFilterType.SubType =>
            ItemManager.MarketFilterItemTypeEnumString((MarketFilterItemType)index, userReadable: true),
        MarketFilterType.Category =>
            ItemManager.MarketFilterItemCategoryEnumString((MarketFilterItemCategory)index, userReadable: true),
        MarketFilterType.Type =>
            ItemManager.MarketFilterItemTypeEnumString(currentFilterCategory, index, userReadable: true),
        MarketFilterType.Rarity when index > 0 => ItemManager.RarityEnumString((Rarity)(index - 1), userReadable: true),
        MarketFilterType.Currency when index > 0 => Currencies[index].ToString().Translate(),
        MarketFilterType.Rarity or MarketFilterType.Currency => "All".Translate(),
        _ => "",
    };

    protected override void OnCreated()
    {
        // Set before the base class starts up, so that it finds both delegates in place.
        numberOfCellsDelegate = NumberOfFilterCells;
        titleAtIndexDelegate = TitleAtIndex;
        base.OnCreated();
    }
}
