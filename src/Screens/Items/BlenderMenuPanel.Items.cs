/*
 * Handles the item side of the blender: it lists the items that DNA can make now, lists those that
 * the next unlock would bring, and runs the purchase panel. Both lists come from Fill, which gives
 * each cell an action: a cell of the first list opens a purchase, one of the second a preview. A
 * purchase goes from CreateBlenderItem through the slider and YesButtonClicked to
 * CreateBlenderItemConfirmed, and the server's answer ends in CreateBlenderItemComplete. Prices
 * and limits come from BlenderUnlocks, while the chosen crew member affects which rarity counts as
 * next.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What the DNA can be turned into.</summary>
public sealed partial class BlenderMenuPanel
{
    /// <summary>The rarity of the items that are shown; <c>None</c> for all that are unlocked.</summary>
    private Rarity currentUnlockRarity = Rarity.None;
    /// <summary>
    /// Holds the slider's value as a whole number; this is the amount sent to the server.
    /// </summary>
    private int currentPurchaseQuantity = 1;
    /// <summary>
    /// The design in the purchase panel, set by OpenPurchase and read whenever the quantity
    /// changes.
    /// </summary>
    private ItemDesign? selectedItemDesign;
    /// <summary>
    /// What the Yes button does; each CreateBlenderItem replaces it.
    /// </summary>
    private Action? createBlenderItemAction;
    /// <summary>
    /// The running countdown of the Yes button, kept so that the next purchase can stop it.
    /// </summary>
    private GameTask? countdown;

    public Button previousUnlockedRarityButton = null!, nextUnlockedRarityButton = null!,
        purchasePanelYesButton = null!;
    public Label currentUnlockRarityText = null!, nextUnlockRarityText = null!, nextUnlockRarityCostText = null!;
    public SceneObject currentUnlockItemsContainer = null!, nextUnlockItemsContainer = null!;
    public Template currentUnlockPrefab = null!, nextUnlockPrefab = null!;

    public SceneObject purchasePanel = null!, purchasePanelButtonsPanel = null!, purchaseQuantityPanel = null!;
    public Label purchasePanelTitleText = null!, purchasePanelTypeText = null!,
        purchasePanelSelectionDescriptionText = null!, purchasePanelInfoText = null!,
        purchasePanelYesButtonText = null!, purchaseAmountText = null!;
    public Image purchasePanelSelectionIcon = null!;
    public Slider purchaseSlider = null!;
    public TrainingResultsPanel trainingResultsPanel = null!;

    public void UpdateCurrentUnlockedItemsPanel()
    {
        var (unlocks, chosen) = (Unlocks, currentUnlockRarity);
        previousUnlockedRarityButton.Interactable = chosen >= Rarity.Common;
        nextUnlockedRarityButton.Interactable = chosen < unlocks.Highest;
        Title(currentUnlockRarityText, chosen);
        Fill(currentUnlockItemsContainer, currentUnlockPrefab, IsShown, CreateBlenderItem);

        // With a chosen rarity just that one passes. With None, each rarity from Lowest to Highest
        // passes, so if 1 to 3 are open, one numbered 4 is left out.
        bool IsShown(Rarity rarity)
        {
            if (rarity == chosen) return true;
            var isOpen = rarity >= Rarity.Common && rarity >= unlocks.Lowest && rarity <= unlocks.Highest;
            return isOpen && chosen == Rarity.None;
        }
    }

    public void UpdateNextUnlockedItemsPanel()
    {
        // Depends on what the chosen crew member would give, so this list is refilled when the
        // selection changes, not just when the points do.
        var next = Unlocks.NextAfter(Sacrifice);
        Title(nextUnlockRarityText, next);
        nextUnlockRarityCostText.Text = BlenderUnlocks.PriceOf(next).ToString(CultureInfo.InvariantCulture);
        Fill(nextUnlockItemsContainer, nextUnlockPrefab, rarity => rarity == next, PreviewBlenderItem);
    }

    public void PreviousUnlockedRarity()
    {
        // A step below the lowest open rarity leads to None, the view of all.
        currentUnlockRarity = currentUnlockRarity - 1 < Unlocks.Lowest ? Rarity.None : currentUnlockRarity - 1;
        UpdateCurrentUnlockedItemsPanel();
    }

    public void NextUnlockedRarity()
    {
        // A step that lands below Lowest is lifted to it: if 3 to 5 are open, 1 becomes 3. Lowest
        // must not exceed Highest, or Math.Clamp throws.
        currentUnlockRarity =
            (Rarity)Math.Clamp((int)currentUnlockRarity + 1, (int)Unlocks.Lowest, (int)Unlocks.Highest);
        UpdateCurrentUnlockedItemsPanel();
    }

    public void PreviewBlenderItem(ItemDesign design)
    {
        OpenPurchase(design, canBuy: false);
        purchasePanelTitleText.Text = design.ItemDesignName;
        // The panel is shared with purchases, so the text of an earlier one has to be emptied.
        purchasePanelInfoText.Text = "";
    }

    public void CreateBlenderItem(ItemDesign design)
    {
        createBlenderItemAction = () => CreateBlenderItemConfirmed(design);
        // Comes before UpdatePurchaseQuantities, which reads the design that this call selects.
        OpenPurchase(design, canBuy: true);
        purchasePanelTitleText.Text = "Recycle".Translate();
        currentPurchaseQuantity = 1;
        purchaseSlider.SetSilently(1);
        UpdatePurchaseQuantities();
        // Two countdowns at once would both write the button's text and state, and the older could
        // enable it too early.
        countdown?.Stop();
        // A rarity numbered 4 waits 2; one numbered 2 or less waits 0 and enables the button at
        // once.
        countdown = Run(StartConfirmationCountdown(Math.Clamp((int)design.Rarity - 2, 0, MaxPause)));
    }

    public void UpdatePurchaseQuantities()
    {
        if (selectedItemDesign is not { } design) return;
        var price = BlenderUnlocks.PriceOf(design.Rarity);
        purchaseSlider.Min = 1;
        // The cast drops the fraction, since half an item can't be made: 250 points at a price of
        // 100 allow 2. The check keeps a price of zero out of the division.
        purchaseSlider.Max = price == 0 ? 0 : (int)(Unlocks.Points / price);
        purchaseAmountText.Text = currentPurchaseQuantity.ToString(CultureInfo.InvariantCulture);
        // The text's last placeholder stays empty here.
        purchasePanelInfoText.Text = "Consume {0} DNA to manufacture {1} {2}? {3}".Filled(
            $"<color=yellow>{price * currentPurchaseQuantity}</color>", currentPurchaseQuantity,
            $"<color=lime>{design.ItemDesignName}</color>", "");
    }

    /// <summary>
    /// Moves the slider and leaves the stored quantity alone; UpdatePurchaseAmount copies the new
    /// value there.
    /// </summary>
    public void AddPurchaseAmount(int change) => purchaseSlider.Value += change;

    public void UpdatePurchaseAmount()
    {
        currentPurchaseQuantity = (int)purchaseSlider.Value;
        UpdatePurchaseQuantities();
    }

    public void YesButtonClicked()
    {
        // The action holds the design but reads the quantity when it runs, so it takes the amount
        // set at the moment of the click.
        createBlenderItemAction?.Invoke();
        ClosePurchasePanel();
    }

    public void ClosePurchasePanel()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        purchasePanel.Active = false;
    }

    public void CreateBlenderItemConfirmed(ItemDesign design)
    {
        if (BlenderQVRoom is not { } room) return;
        AlertController.ShowWaitPanel("Please wait...".Translate());
        CharacterManager.Instance.RedeemItem(room.RoomId, design.ItemDesignId, currentPurchaseQuantity,
            CreateBlenderItemComplete);
    }

    /// <summary>
    /// Hides the wait panel in every case, even if the menu is gone. After a refusal nothing is
    /// redrawn.
    /// </summary>
    public void CreateBlenderItemComplete(QVServerMessage? error)
    {
        AlertController.HideWaitPanel();
        if (error != null) AlertController.ShowRefusal(error);
        else if (this.IsAlive())
        {
            // Comes before UpdateLists, which draws the items of the rarity that is corrected
            // here.
            RefreshPoints();
            UpdateLists();
            MainSceneUIManager.Instance.OrNull()?.UpdateInventories(refreshItems: true);
        }
    }

    private static void Title(Label label, Rarity rarity)
    {
        label.Text = (rarity == Rarity.None ? "ALL" : rarity.ToString()).Translate().Capitals();
        label.Color = rarity.RarityColor();
    }

    /// <summary>
    /// Rebuilds a list from the designs that are flagged for recycling and have a wanted rarity,
    /// sorted by rarity, then subtype, enhancement and priority. The cost label is optional, so a
    /// cell template without one works too.
    /// </summary>
    private static void Fill(SceneObject container, Template cell, Predicate<Rarity> wanted, Action<ItemDesign> open)
    {
        container.DestroyChildren();
        foreach (var design in ItemManager.GetItemDesignsList()
            .Where(design => design.HasFlag(ItemDesignFlagType.RecyclingBuild) && wanted(design.Rarity))
            .OrderBy(static design => design.Rarity).ThenBy(static design => design.ItemSubType)
            .ThenBy(static design => design.EnhancementType).ThenBy(static design => design.Priority))
        {
            var button = cell.Make<BlenderMenuUnlockedItemButton>(container);
            button.icon.SetImageSprite(design.ImageSprite);
            button.costText.OrNull()
                ?.Text = BlenderUnlocks.PriceOf(design.Rarity).ToString(CultureInfo.InvariantCulture);
            // The loop variable is new in each pass, so each button opens its own design.
            button.buttonAction = () => open(design);
        }
    }

    /// <summary>
    /// Prepares what purchase and preview have in common; canBuy shows or hides the quantity,
    /// slider and buttons. Callers set the title and the info text afterwards.
    /// </summary>
    private void OpenPurchase(ItemDesign design, bool canBuy)
    {
        selectedItemDesign = design;
        purchasePanel.Active = true;
        purchaseQuantityPanel.Active = canBuy;
        purchaseSlider.Object.Active = canBuy;
        purchasePanelButtonsPanel.Active = canBuy;
        purchasePanelTypeText.Text = ItemInfoMenuPanel.KindOf(design);
        purchasePanelSelectionIcon.SetImageSprite(design.ImageSprite);
        purchasePanelSelectionDescriptionText.Text = design.ItemDesignDescription
            + (design.EnhancementType == EnhancementType.None
                ? ""
                : $"\n<color=lime>{StatText.Named(design.EnhancementType, StatText.EnhancementOf(design))}</color>");
        // Set both ways because the panel is reused: the training results of the item before would
        // otherwise stay visible.
        trainingResultsPanel.Object.Active = design.TrainingDesign != null;
        if (design.TrainingDesign is { } training)
            trainingResultsPanel.ShowTrainingResultsPanel(training, charRef: null);
    }

    /// <summary>Rare items can't be made in haste: the button counts down first.</summary>
    private IEnumerator<Wait> StartConfirmationCountdown(double time)
    {
        purchasePanelYesButton.Interactable = false;
        // Runs once a frame and takes off the time that has passed. Rounding up means that 1.2
        // still reads 2, and 0 is never shown.
        for (; time > 0; time -= Clock.Current.Delta)
        {
            purchasePanelYesButtonText.Text = Math.Ceiling(time).ToString(CultureInfo.InvariantCulture);
            yield return Wait.Frame;
        }
        purchasePanelYesButtonText.Text = "Yes".Translate();
        purchasePanelYesButton.Interactable = true;
    }
}
