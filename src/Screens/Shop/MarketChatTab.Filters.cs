/*
 * Keeps the player's choice of market filters and the look of their buttons. ShowFilterPanel
 * switches own listings or the item search, or opens the dropdown, whose answer
 * FilterButtonPressed stores. Each change ends in ApplyFilters, which closes the dropdown, updates
 * the buttons and calls RefreshMarket to load the matching view. Passes puts the same choices to
 * offers that arrive as news, so it must agree with what the server is asked.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// What the player is looking for. One button for all kinds of items, or, with the wider filters, one for the category
/// and one for the type.
/// </summary>
public sealed partial class MarketChatTab
{
    public MarketChatFilterDropdownMenu dropdownMenu = null!;
    public Button subTypeButton = null!, categoryButton = null!, typeButton = null!, rarityButton = null!,
        currencyButton = null!, listingsButton = null!, searchButton = null!, resetFiltersButton = null!;
    public Label subTypeButtonText = null!, categoryButtonText = null!, typeButtonText = null!,
        rarityButtonText = null!, currencyButtonText = null!, listingsButtonText = null!, searchButtonText = null!;

    /// <summary>
    /// The first row of a category's types, which sets no limit within the category.
    /// </summary>
    private const int AllTypes = 0;

    /// <summary>
    /// Each filter has a neutral value that means no limit. A new filter needs one too, and has to
    /// be added to isInQueryMode, ResetFilters, Passes and both the request and the buttons that
    /// depend on it.
    /// </summary>
    private ItemSubType currentFilterSubType;
    private MarketFilterItemCategory currentFilterCategory;
    private int currentFilterType, currentFilterItemDesignId;
    /// <summary>
    /// Set explicitly, because the default of 0 is a real rarity, the one on row 1 of the dropdown.
    /// </summary>
    private Rarity currentFilterRarity = Rarity.None;
    private CurrencyType currentFilterCurrencyType;
    private bool isMyListingView;

    /// <summary>The kind of item behind a row of the flat list.</summary>
    public static ItemSubType ConvertMarketFilterItemTypeToItemSubType(MarketFilterItemType type)
    {
        // The two enums are matched by name, and this is the one kind whose names differ. A name
        // without a match becomes None, which filters nothing.
        var name = type == MarketFilterItemType.SituationItem
            ? nameof(ItemSubType.Situation)
            : ItemManager.MarketFilterItemTypeEnumString(type, userReadable: false);
        return Enum.TryParse<ItemSubType>(name, out var subType) ? subType : ItemSubType.None;
    }

    public void ShowFilterPanel(MarketFilterType filter)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        switch (filter)
        {
            case MarketFilterType.Listings:
                isMyListingView = !isMyListingView;
                ApplyFilters();
                break;
            case MarketFilterType.ItemDesign:
                // Read before ResetFilters, which turns the search off itself. Read afterwards, it
                // would always say to open, and the button could no longer cancel.
                var opens = !isInItemSearchMode;
                ResetFilters();
                SetSearch(opens);
                break;
            default:
                // Both are set before the rows are counted and the panel opens, since the dropdown
                // derives its rows from them.
                dropdownMenu.currentFilterType = filter;
                dropdownMenu.currentFilterCategory = currentFilterCategory;
                // Finds the row to mark as chosen. Sub types have to be searched for, as their
                // values aren't row numbers, and row 0 is taken if none fits. Rarity is shifted by
                // one to leave room for "All": a value of 2 marks row 3.
                var (button, chosen) = filter switch
                {
                    MarketFilterType.SubType =>
                        (subTypeButton, Enumerable.Range(0, dropdownMenu.NumberOfFilterCells()).FirstOrDefault(index =>
                            ConvertMarketFilterItemTypeToItemSubType((MarketFilterItemType)index)
                            == currentFilterSubType)),
                    MarketFilterType.Category => (categoryButton, (int)currentFilterCategory),
                    MarketFilterType.Type => (typeButton, currentFilterType),
                    MarketFilterType.Rarity => (rarityButton, (int)currentFilterRarity + 1),
                    _ => (currencyButton, MarketChatFilterDropdownMenu.IndexOf(currentFilterCurrencyType)),
                };
                dropdownMenu.cellClickedDelegate = FilterButtonPressed;
                dropdownMenu.OpenPanel(
                    button.Object.ToWorldPoint(new Vector3(button.Object.Rect.X, button.Object.Rect.Y, 0)),
                    button.Object.Rect, chosen, verticalModifier: 0);
                break;
        }
    }

    public void FilterButtonPressed(int index)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        switch (dropdownMenu.currentFilterType)
        {
            case MarketFilterType.SubType:
                currentFilterSubType = ConvertMarketFilterItemTypeToItemSubType((MarketFilterItemType)index);
                break;
            case MarketFilterType.Category:
                currentFilterCategory = (MarketFilterItemCategory)index;
                // Type numbers only have a meaning within their category, so the old one can't be
                // kept for a new category.
                currentFilterType = AllTypes;
                break;
            case MarketFilterType.Type: currentFilterType = index; break;
            // Takes back the shift by one made on opening, so row 0 clears the filter.
            case MarketFilterType.Rarity: currentFilterRarity = (Rarity)(index - 1); break;
            case MarketFilterType.Currency:
                currentFilterCurrencyType = MarketChatFilterDropdownMenu.CurrencyAt(index);
                break;
        }
        ApplyFilters();
    }

    /// <summary>
    /// Puts each filter back to its neutral value first and refreshes last, through SetSearch, so
    /// that the list is loaded with none of the old choices.
    /// </summary>
    public void ResetFilters()
    {
        currentFilterSubType = ItemSubType.None;
        currentFilterCategory = MarketFilterItemCategory.All;
        currentFilterType = AllTypes;
        currentFilterItemDesignId = 0;
        currentFilterRarity = Rarity.None;
        currentFilterCurrencyType = CurrencyType.Unknown;
        isMyListingView = false;
        SetSearch(isOn: false);
    }

    /// <summary>Whether a new offer belongs in the list on show.</summary>
    private bool Passes(QVMessage offer)
    {
        if (!isInQueryMode) return true;
        // The player's own listings take in no new offers here, and an offer of an unknown item
        // can't be compared with a filter.
        if (isMyListingView || Designs.Find<ItemDesign>(offer.ArgumentResourceGroup.FirstOrDefault()?.resourceId ?? 0)
                is not { } design)
            return false;
        // From here on a neutral filter is skipped, and an offer must meet each of the others.
        if (currentFilterRarity != Rarity.None && design.Rarity != currentFilterRarity) return false;
        if (currentFilterSubType != ItemSubType.None && design.ItemSubType != currentFilterSubType) return false;
        // The type is tested together with its category, as it says nothing without one.
        if (currentFilterCategory != MarketFilterItemCategory.All
                && !MarketFilter.Admits(currentFilterCategory, currentFilterType, design))
            return false;
        // Null for an offer without a price, which fails a chosen currency but passes when none is
        // chosen.
        var currency = offer.ActivityArgumentResourceGroup.FirstOrDefault()?.resourceType;
        if (currentFilterCurrencyType != CurrencyType.Unknown && currency != currentFilterCurrencyType) return false;
        return currentFilterItemDesignId == 0 || design.ItemDesignId == currentFilterItemDesignId;
    }

    /// <summary>
    /// Turns a search result into a filter. With the id set and the search closed, isInQueryMode
    /// holds, and the refresh asks the server for this item.
    /// </summary>
    private void SelectDesign(ItemDesign design)
    {
        currentFilterItemDesignId = design.ItemDesignId;
        SetSearch(isOn: false);
    }

    private void SetSearch(bool isOn)
    {
        // The mode and the emptied field come before ApplyFilters, because RefreshMarket picks its
        // view by them. An opened search thus starts with the hint and not with old text.
        isInItemSearchMode = isOn;
        searchField.Object.Active = isOn;
        searchField.SetSilently("");
        if (isOn) searchField.Focus();
        ApplyFilters();
    }

    private void ApplyFilters()
    {
        dropdownMenu.HideControlPanel();
        UpdateButtonStates();
        RefreshMarket();
    }

    private void UpdateButtonStates()
    {
        // Either the single sub type button or the pair for category and type is shown, never
        // both.
        var isWide = FeatureManager.useAdvancedMarketFilters;
        subTypeButton.Object.Active = !isWide;
        categoryButton.Object.Active = isWide;
        typeButton.Object.Active = isWide;
        subTypeButtonText.Text = currentFilterSubType == ItemSubType.None
            ? "Type".Translate()
            : ItemManager.SubTypeEnumString(currentFilterSubType, userReadable: true);
        categoryButtonText.Text = currentFilterCategory == MarketFilterItemCategory.All
            ? "Category".Translate()
            : ItemManager.MarketFilterItemCategoryEnumString(currentFilterCategory, userReadable: true);
        typeButtonText.Text = currentFilterType == AllTypes
            ? "Type".Translate()
            : ItemManager.MarketFilterItemTypeEnumString(currentFilterCategory, currentFilterType, userReadable: true);
        rarityButtonText.Text = currentFilterRarity == Rarity.None
            ? "Rarity".Translate()
            : ItemManager.RarityEnumString(currentFilterRarity, userReadable: true);
        currencyButtonText.Text = (currentFilterCurrencyType == CurrencyType.Unknown
            ? "Currency"
            : currentFilterCurrencyType.ToString()).Translate();
        listingsButtonText.Text = (isMyListingView ? "My Listings" : "All Users").Translate();
        searchButtonText.Text = (isInItemSearchMode ? "Cancel" : "Search").Translate();
        resetFiltersButton.Object.Active = isInQueryMode;

        // An item that is being searched for or has been chosen locks the other filters, except
        // that a chosen item can still be narrowed by currency.
        var isFree = currentFilterItemDesignId == 0 && !isInItemSearchMode;
        listingsButton.Interactable = isFree;
        rarityButton.Interactable = isFree;
        categoryButton.Interactable = isFree;
        subTypeButton.Interactable = isFree;
        // Without a category there are no types to choose from.
        typeButton.Interactable = isFree && currentFilterCategory != MarketFilterItemCategory.All;
        currencyButton.Interactable = !isInItemSearchMode;
        // Rarity, sub type and category have to be cleared before a search. Currency and own
        // listings don't prevent one, but starting it resets them.
        searchButton.Interactable = currentFilterRarity == Rarity.None && currentFilterSubType == ItemSubType.None
            && currentFilterCategory == MarketFilterItemCategory.All;
        // Stays selected after an item was chosen. A press then finds the search closed, so it
        // drops the item and opens a new search.
        searchButton.IsSelected = isInItemSearchMode || currentFilterItemDesignId != 0;
        subTypeButton.IsSelected = currentFilterSubType != ItemSubType.None;
        categoryButton.IsSelected = currentFilterCategory != MarketFilterItemCategory.All;
        typeButton.IsSelected = currentFilterType != AllTypes;
        rarityButton.IsSelected = currentFilterRarity != Rarity.None;
        currencyButton.IsSelected = currentFilterCurrencyType != CurrencyType.Unknown;
        listingsButton.IsSelected = isMyListingView;
    }
}
