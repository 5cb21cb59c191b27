/*
 * Shows one player-made set in large and sells it. Fill must run first, since it stores the skin
 * that the rest reads. Price and maker come from ShopUGCSelection and the purchase from
 * SkinPurchase, so card and panel follow the same rules. After a purchase the panel redraws itself
 * and then runs the callback of whoever opened it.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One set that a player has made, in full.</summary>
public sealed class UGCSelectionMenuPanel : MenuPanel
{
    public Image contentPicture = null!;
    public Label creatorNameText = null!, originalNameText = null!, descriptionText = null!;
    public SceneObject previewButton = null!;
    public CostButton buyButton = null!;

    private Skin selectedSkin = null!;
    /// <summary>
    /// Null if the opener has nothing to redraw.
    /// </summary>
    private Action? bought;

    private SkinSet Set => selectedSkin.SkinSet!;

    /// <param name="bought">Runs after a purchase, so that the card behind this panel can show it, too.</param>
    public void Fill(Skin skin, Action? bought = null)
    {
        selectedSkin = skin;
        this.bought = bought;
        UpdateUI();
    }

    public void UpdateUI()
    {
        // The title label may be absent, in which case nothing is assigned.
        titleText.OrNull()?.Text = Set.SkinSetName ?? "";
        contentPicture.ShowLarge(Set.Sprite ?? selectedSkin.Sprite, width: 114, height: 158);
        RoomPicture.ShowWhole(contentPicture, selectedSkin.RoomDesign, selectedSkin, moves: true);
        creatorNameText.Text = ShopUGCSelection.Maker(Set);
        // A sticker belongs to no room, so its kind stands where the name of the original room
        // would be.
        originalNameText.Text =
            selectedSkin.SkinType == SkinType.Sticker ? "Sticker".Translate() : selectedSkin.RoomDesign?.RoomName ?? "";
        descriptionText.Text = Set.SkinSetDescription ?? "";
        // A missing ID fails this test just as 0 does, so PreviewSelection has an ID for its page
        // whenever the button shows.
        previewButton.Active = Set.SkinSetMetadata?.OriginalUGCSkinSetId is > 0;
        ShopUGCSelection.ShowPrice(buyButton, selectedSkin);
    }

    private void BuyButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        SkinPurchase.Ask(this, selectedSkin, isBusy => buyButton.Interactable = !isBusy, () =>
        {
            // The answer can come after this panel was closed. The callback runs even then,
            // because the card behind may still be there.
            if (!IsDestroyed) UpdateUI();
            bought?.Invoke();
        });
    }

    private void PreviewSelection()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        WebViewPanel.Open(SharedManager.PageOf($"/skins/detail?id={Set.SkinSetMetadata?.OriginalUGCSkinSetId}"));
    }
}
