/*
 * Shows one player-made set as a card and starts its purchase. SetSkin stores the skin and
 * UpdateUI draws everything from it, so the card can be redrawn after a purchase made here or in
 * the panel that InfoButtonClicked opens. The static helpers for price, maker and stickers owned
 * hold rules that other skin menus share.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A set that a player has made, with its price.</summary>
public sealed class ShopUGCSelection : Component
{
    public Image selectionPicture = null!;
    public SceneObject newIcon = null!, ownedPanel = null!;
    public Label creatorNameText = null!, skinNameText = null!, totalPurchasesText = null!, ownedText = null!;
    public CostButton buyButton = null!;

    private Skin _skin = null!;

    /// <summary>
    /// Counts on a skin that belongs to a set; UGCShopMenuPanel lists no others.
    /// </summary>
    private SkinSet Set => _skin.SkinSet!;

    /// <summary>How many of a sticker the player has: stickers can be bought again and again.</summary>
    public static int OwnedStickers(Skin skin) => (ShipManager.Instance.PlayerShip?.Items ?? []).OfType<QVItem>()
        .Where(item => item.ItemDesign is { ItemSubType: ItemSubType.Sticker } design
                && design.ModuleArgument == skin.SkinId)
        .Sum(static item => item.Quantity);

    /// <summary>
    /// Missing metadata and a blank name both give "Unknown Creator". A real name is free text, so
    /// it goes through Markup.Plain before it reaches the label.
    /// </summary>
    public static string Maker(SkinSet set) =>
        "By: {0}".Filled(set.SkinSetMetadata?.CreatorUserName is { } maker && !string.IsNullOrWhiteSpace(maker)
            ? Markup.Plain(maker)
            : "Unknown Creator".Translate());

    /// <summary>
    /// Only the first part of the cost fits on the button, but all parts decide whether it counts
    /// as affordable: if the first is covered and the second is not, the button shows the first as
    /// lacking. Stickers never count as owned, because they can be bought again.
    /// </summary>
    public static void ShowPrice(CostButton button, Skin skin)
    {
        var isOwned = skin.SkinType != SkinType.Sticker && SkinOffer.IsUnlocked(skin);
        button.Interactable = !isOwned;
        if (isOwned) button.ShowText("Owned".Translate());
        else if (skin.SkinSet!.Cost is [var cost, ..])
            button.ShowCost(cost,
                skin.SkinSet.Cost.TrueForAll(static part => PaymentHelper.CurrencyLackAmount(part) == 0));
        else button.ShowText("Free".Translate());
    }

    public void SetSkin(Skin previewedSkin)
    {
        _skin = previewedSkin;
        UpdateUI();
    }

    public void UpdateUI()
    {
        // A purchase may be answered after the list was sorted anew, which destroys its cards;
        // this callback then has nothing left to draw.
        if (IsDestroyed) return;
        selectionPicture.SetImageSprite(Set.Sprite ?? _skin.Sprite);
        RoomPicture.ShowWhole(selectionPicture, _skin.RoomDesign, _skin);
        creatorNameText.Text = Maker(Set);
        skinNameText.Text = Set.SkinSetName ?? "";
        totalPurchasesText.Text = Set.PurchaseCount > 0 ? Set.PurchaseCount.ToFormattedString(roundUp: false) : "";
        newIcon.Active = Set.DateUpdated > UserManager.Instance.PreviousLastLoginDate;
        // Stays 0 for other skins, so the panel with the count appears only for stickers the
        // player has.
        var owned = _skin.SkinType == SkinType.Sticker ? OwnedStickers(_skin) : 0;
        ownedPanel.Active = owned > 0;
        ownedText.Text = $"x{owned}";
        ShowPrice(buyButton, _skin);
    }

    private void BuyButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // After a success the button is enabled first and UpdateUI runs second, so ShowPrice can
        // disable it again for a set that is now owned.
        SkinPurchase.Ask(this, _skin, isBusy => buyButton.Interactable = !isBusy, UpdateUI);
    }

    private void InfoButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        MenuPanelController.Open<UGCSelectionMenuPanel>(panel => panel.Fill(_skin, UpdateUI));
    }
}
