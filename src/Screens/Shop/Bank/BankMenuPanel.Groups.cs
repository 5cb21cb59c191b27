/*
 * Builds the bank's tabs and fills the page below them with the chosen group's offers.
 * RefreshGroupButtons makes the tabs and caches each group's offers; it then selects a group,
 * which leads through OnGroupSelected and FilterPromotionsForGroup to RefreshPromotionCategory,
 * where the cards are made. A click on a tab enters the same path at OnGroupSelected. The cache is
 * filled only by RefreshGroupButtons, so changed offers appear only after it has run again.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The tabs, and the offers of the one that is chosen.</summary>
public sealed partial class BankMenuPanel
{
    private readonly Dictionary<string, BankGroupButton> _groupButtonLookup = [];
    /// <summary>
    /// Filled in the same loop as the tab lookup, so both have the same group ids as keys.
    /// </summary>
    private readonly Dictionary<string, List<QVPromotionDesign>> _groupPromotionCache = [];

    /// <summary>Stays the same when the bank is rebuilt.</summary>
    private string? _selectedGroupId;

    public SceneObject groupTabs = null!, purchaseButtons = null!;
    public ScrollArea purchasesScroll = null!;
    public Template groupTab = null!, packCard = null!, offerCard = null!;
    public SceneObject orJustPlay = null!;

    /// <summary>Places for two of the player's crew, beside what playing earns.</summary>
    public SceneObject[] players = [];

    private static List<BankGroup> Groups => SettingsManager.Instance.settings.BankGroups;

    /// <summary>A group without offers has no tab.</summary>
    public void RefreshGroupButtons()
    {
        groupTabs.DestroyChildren();
        _groupButtonLookup.Clear();
        _groupPromotionCache.Clear();
        foreach (var group in Groups.OrderBy(static group => group.OrderIndex))
        {
            if (group.AvailableFilteredPromotions is not { Count: > 0 } offers) continue;
            var id = group.GroupId;
            _groupPromotionCache[id] = offers;
            var tab = groupTab.Make<BankGroupButton>(groupTabs);
            // The dot marks an offer whose listed cost comes to zero. TrueForAll also holds for an
            // empty list, so the length check keeps offers without a cost string from counting as
            // gifts.
            tab.UpdateUI(group, offers.Exists(static offer => offer.CostString.Length > 0
                && offer.CostItems.TrueForAll(static part => part.quantity == 0)));
            tab.ConfigureSelectionState(() => OnGroupSelected(id));
            _groupButtonLookup[id] = tab;
        }
        groupTabs.Active = _groupButtonLookup.Count > 0;
        // The chosen group may have lost its offers, and so its tab; another tab then takes its
        // place. The id is stored before OnGroupSelected is called, which therefore sees no
        // change: a rebuild makes no click sound and doesn't reset the scroll.
        if (_selectedGroupId == null || !_groupButtonLookup.ContainsKey(_selectedGroupId))
            _selectedGroupId = _groupButtonLookup.Keys.FirstOrDefault();
        if (_selectedGroupId == null) FilterPromotionsForGroup(groupId: null);
        else OnGroupSelected(_selectedGroupId);
    }

    public void OnGroupSelected(string groupId)
    {
        if (groupId != _selectedGroupId)
        {
            SoundManager.Instance.PlaySound("Click.ogg");
            purchasesScroll.Offset = default;
        }
        _selectedGroupId = groupId;
        foreach (var (id, tab) in _groupButtonLookup) tab.SetSelected(id == groupId);
        FilterPromotionsForGroup(groupId);
    }

    public void FilterPromotionsForGroup(string? groupId)
    {
        // With no group the page gets the Pack frame and an empty list. A VIP group also passes an
        // empty list, which clears the old cards and hides the sale panel.
        var group = groupId == null ? null : Groups.Find(known => known.GroupId == groupId);
        backgroundFrame.SetImageSprite(
            SpriteDesign.ByKey("BankFrame_" + (group?.BackgroundMode ?? BackgroundMode.Pack)), nativeSize: false,
            ImageKind.Sliced);
        var isVip = group?.DisplayMode == DisplayMode.VIP;
        promotionsArea.Active = !isVip;
        vipPanel.Active = isVip;
        RefreshPromotionCategory(isVip || groupId == null ? [] : _groupPromotionCache.GetValueOrDefault(groupId, []));
    }

    /// <summary>Opens the tab with the packs of Vorazir.</summary>
    public void ShowPacks()
    {
        // If no group holds a pack, FirstOrDefault gives a pair with a null key, the pattern fails
        // and the current tab stays.
        if (_groupPromotionCache.FirstOrDefault(static group =>
                group.Value.Exists(static offer => StoreProduct.IsPackId(offer.PackId))).Key is { } id)
            OnGroupSelected(id);
    }

    private void ShowPlayers()
    {
        // The captain comes first, because true sorts before false in descending order. Zip stops
        // at the shorter side, so spare places stay empty and further crew are left out. A place
        // that already has a figure is skipped, or each refresh would add another.
        var crew = ShipManager.Instance.PlayerShip?.Characters ?? [];
        foreach (var (place, member) in players.Zip(crew.OrderByDescending(static member => member.IsCaptain)))
            if (place.Children.Count == 0)
                CharacterManager.Instance.CreateFigure(place, member).StandStill();
    }

    private void RefreshPromotionCategory(List<QVPromotionDesign> offers)
    {
        purchaseButtons.DestroyChildren();
        var hasPacks = false;
        foreach (var offer in offers)
        {
            var isPack = StoreProduct.IsPackId(offer.PackId);
            hasPacks |= isPack;
            var button = (isPack ? packCard : offerCard).Make<BankPanelPurchaseButton>(purchaseButtons);
            button.SetPromotionDesign(offer);
            // The product id and the action are set before UpdateUI draws the card.
            InitializeBankButton(button, offer.PackId);
            button.UpdateUI();
        }
        // The page with packs of Vorazir also tells how to earn it by playing.
        orJustPlay.Active = hasPacks;
        if (hasPacks) ShowPlayers();
        var sale = SettingsManager.Instance.liveOps;
        var isForPlayer =
            Configuration.HasFirstPurchaseBonus(UserManager.Instance.user, SharedManager.CurrentTime())
            || VorazirPack.IsFor(UserManager.Instance.user, sale);
        // A first purchase bonus alone doesn't show the banner: a sale must also be running, with
        // at least 1 left in SaleTimeRemaining, and the page must hold a pack.
        salePanel.Active = hasPacks && isForPlayer && Configuration.ShouldShowVorazirSale()
            && sale is { SaleType: not SaleType.None, SaleTimeRemaining: >= 1 };
        if (salePanel.Active) salePanel.Get<SaleBanner>()!.Refresh();
    }
}
