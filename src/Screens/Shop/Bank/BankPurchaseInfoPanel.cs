/*
 * Presents one offer and guards its purchase against second presses and early closing.
 * InitializeInfo has to come first: it stores the offer and the callback, listens for the end of
 * purchases, fills the texts and rows and starts the countdown. PurchaseButtonClicked then sets
 * the lock, stopClose, and pays either in goods through the bank or through the callback. The lock
 * is released when the purchase ends, and CountDown closes the panel once the offer or the day's
 * extra changes.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One offer of the bank with everything that it brings, and the button that buys it.</summary>
public sealed partial class BankPurchaseInfoPanel : MenuPanel
{
    public Label subtitleText = null!, descriptionText = null!, purchaseTimeText = null!, fleetGiftInfoText = null!;
    public Image stage = null!, picture = null!;
    public SceneObject rewardsPanel = null!;
    public Template rewardRow = null!;
    public CostButton purchaseButton = null!;

    /// <summary>The picture grows in whole steps, up to this size and to this many times its own.</summary>
    private const float MaxSize = 112, MaxSteps = 3;

    /// <summary>
    /// Null when a pack is sold without a promotion. The purchase then goes through
    /// purchaseCallback.
    /// </summary>
    private QVPromotionDesign? offer;
    private string productId = "";
    private bool isPostPurchaseVerification;

    /// <summary>A purchase is under way: nothing may be pressed, and the panel stays.</summary>
    private bool stopClose;
    private Action? purchaseCallback;

    private static LiveOps Today => SettingsManager.Instance.liveOps;

    /// <summary>The open panel, if there is one.</summary>
    public static BankPurchaseInfoPanel? currentInstance =>
        MenuPanelController.GetOpenMenuPanelOfType<BankPurchaseInfoPanel>();

    /// <summary>Releases the open panel when a purchase has ended, even if it was refused.</summary>
    public static void PurchaseCompleted(bool closePanel = true)
    {
        if (currentInstance.OrNull() is not { } panel) return;
        // Unlocked before closing, because CloseMenu does nothing while stopClose is set.
        panel.PurchaseButtonUnlock();
        if (closePanel) panel.HandleClose();
    }

    public void InitializeInfo(BankPanelPurchaseButton bankButtonRef, string packId,
        Action<StoreProduct?, QVPromotionDesign?>? buttonAction, bool postPurchaseVerification, StoreProduct? product,
        QVPromotionDesign? promotionDesign)
    {
        // The panel keeps the values themselves, since the bank may replace the button in the meantime.
        offer = promotionDesign;
        productId = packId;
        isPostPurchaseVerification = postPurchaseVerification;
        purchaseCallback = () => buttonAction?.Invoke(product, promotionDesign);
        // The event also reports purchases of other products, so the id is compared first. A
        // purchase that wasn't completed only unlocks the panel, and the player can try again.
        IAPManager.Instance.Ended.Add(this, ended =>
        {
            if (ended.ProductId != productId) return;
            PurchaseButtonUnlock();
            if (ended.IsBought) HandleClose();
        });

        var isPack = StoreProduct.IsPackId(packId);
        // A pack's id must be a key of the name and amount dictionaries, since both are read by
        // index and a missing key throws.
        titleText.OrNull()
            ?.Text = isPack ? BankMenuPanel.vorazirPackNamesDict[packId].Translate() : promotionDesign?.Title ?? "";
        subtitleText.Text = promotionDesign?.SubTitle ?? "";
        descriptionText.Text = promotionDesign?.Description ?? "";
        if (!isPack && promotionDesign != null) stage.Wear(BankPanelPurchaseButton.FrameOf(promotionDesign));
        picture.SetImageSprite(bankButtonRef.bankMenuPurchaseIcon.Sprite);
        // A picture whose longer side is 40 gives 112 / 40 = 2.8 and is doubled. One of 20 would
        // reach 5 and is held at 3, and one of 200 gives 0 and keeps its own size.
        picture.Object.LocalScale = Vector3.One * Math.Clamp(
            MathF.Floor(MaxSize / Math.Max(picture.Object.Width, picture.Object.Height)), 1, MaxSteps);
        ShowPrice();

        // Old rows go first, so that filling the panel again doesn't list things twice.
        rewardsPanel.DestroyChildren();
        if (isPack)
        {
            var pack = BankMenuPanel.vorazirPackAmountsDict[packId];
            Add(pack.ToVorazirObject());
            Add(new QVResourceGroup(CurrencyType.PurchasePoints, VorazirPack.PointsOf(pack)));
            if (BankPanelPurchaseButton.BonusOf(pack, BankMenuPanel.IsOnSale(packId)) is > 0 and var bonus)
                Add(bonus.ToVorazirObject());
        }
        foreach (var reward in promotionDesign?.Rewards ?? []) Add(reward);
        var isFleetGift = BankMenuPanel.IsOnSale(packId) && Today.SaleType == SaleType.FleetGift;
        fleetGiftInfoText.Object.Active = isFleetGift;
        if (BankMenuPanel.IsOnSale(packId) && Today.GoodsWith(packId) is { } extra)
        {
            Add(extra, isFleetGift);
            fleetGiftInfoText.Text = "Gifts for your fleet: {0}. Each member may take one.".Filled(extra.quantity);
        }
        // Started last, because the countdown reads the offer and product id stored above.
        Run(CountDown());
    }

    public void PurchaseButtonClicked()
    {
        if (stopClose) return;
        SoundManager.Instance.PlaySound("Click.ogg");
        // An offer with a cost string is paid in goods, and CostCheck gets its say first.
        // Everything else goes to the callback.
        if (offer is not { CostString.Length: > 0 } promotion)
        {
            // Locked before the call: if the purchase ended within it, a later lock would undo the
            // release and leave the panel stuck.
            Lock();
            purchaseCallback?.Invoke();
        }
        else CostCheck.Cover(Object, promotion.CostItems, () =>
        {
            // Asked again, because this may run some time after the press, when another purchase
            // has already begun.
            if (stopClose) return;
            Lock();
            // If the bank has closed meanwhile, no purchase starts and nothing would report its
            // end, so the lock is released here.
            if (BankMenuPanel.currentInstance.OrNull() is { } bank) bank.PurchasePromotionWithCostString(promotion);
            else PurchaseButtonUnlock();
        });
    }

    public void PurchaseButtonUnlock()
    {
        stopClose = false;
        purchaseButton.Interactable = true;
    }

    public override void CloseMenu()
    {
        if (!stopClose) base.CloseMenu();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        if (IAPManager.HasInstance) IAPManager.Instance.Ended.RemoveFor(this);
    }

    private void Lock()
    {
        stopClose = true;
        purchaseButton.Interactable = false;
    }

    private void ShowPrice()
    {
        BankPanelPurchaseButton.ShowPrice(purchaseButton, offer, productId);
        // The payment has already been made, so the text replaces the price that was just set.
        if (isPostPurchaseVerification) purchaseButton.ShowText("Select".Translate());
    }

    private void Add(QVResourceGroup reward, bool isFleetGift = false) =>
        rewardRow.Make<BankPurchaseInfoReward>(rewardsPanel).SetReward(reward, isFleetGift);

    private IEnumerator<Wait> CountDown()
    {
        purchaseTimeText.Text = "";
        if (isPostPurchaseVerification) yield break;
        // The extra at the start is the reference: the loop ends as soon as the pack's extra
        // differs, even when there is no time to show.
        var extra = BankMenuPanel.ExtraOf(productId);
        var remaining = BankPanelPurchaseButton.TimeLeft(offer, productId);
        var before = double.MaxValue;
        while (BankMenuPanel.ExtraOf(productId) == extra)
        {
            if (remaining?.Invoke() is { } left)
            {
                // Time may only fall. A step from 5 seconds to 86400 means that the next round has
                // begun, which isn't the offer that was opened.
                if (left <= 0 || left > before) break;
                before = left;
                purchaseTimeText.Text = "{0} Left".Filled(SharedManager.ConvertTimeToString((int)left));
            }
            yield return Wait.Seconds(1);
        }
        PracticeStoreDialog.Withdraw();
        // CloseMenu respects the lock, so a panel whose purchase is still under way stays open.
        CloseMenu();
    }
}
