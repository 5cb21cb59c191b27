/*
 * Sets up scenes that open the bank, or a panel that belongs to it, in a chosen state. Prepare
 * changes the user or the day's sale, and BankShown.Play then opens the bank at the tab named in
 * the constructor and calls More for the last step, such as turning a card or starting a purchase.
 * The later scenes derive from HomeOfACaptain directly and open their panel without the bank.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The bank, opened at one of its tabs.</summary>
public abstract class BankShown(string tab) : HomeOfACaptain
{
    protected const int RollOfVorazir = 25002;

    public override int Frames => 220;

    /// <summary>
    /// Sealed so that each scene keeps this order: the store is initialized and the groups are
    /// filtered before the bank opens, and More finds the tab already chosen.
    /// </summary>
    protected sealed override void Play()
    {
        IAPManager.Instance.InitializePurchasing();
        BankGroup.PreFilterBankGroups();
        MenuPanelController.Open<BankMenuPanel>();
        // If no group has the name, the bank stays at the tab it opened with and More still runs.
        if (SettingsManager.Instance.settings.BankGroups.Find(group => group.GroupName == tab) is { } group)
            BankMenuPanel.currentInstance!.OnGroupSelected(group.GroupId);
        More();
    }

    /// <summary>
    /// Runs once the bank is open. Scenes that only show a tab leave it empty.
    /// </summary>
    protected virtual void More() { }
}

public sealed class BankVorazir() : BankShown("Vorazir");

/// <summary>On a weekend a crew member comes with the larger pack.</summary>
public sealed class BankVorazirOnSale() : BankShown("Vorazir")
{
    internal const int Herbalist = 13024;

    protected override void Prepare()
    {
        base.Prepare();
        Begin();
    }

    /// <summary>
    /// Static, so that other scenes can start the same sale from their own Prepare.
    /// </summary>
    public static void Begin()
    {
        // The day's real offers would replace the sale below if they weren't marked as loaded.
        RefreshDateHelper.SetRefresh("LiveOpsRefresh", RefreshDateHelper.SERVER_RESET_HOUR,
            RefreshDateHelper.SERVER_RESET_MINUTE);
        // There are no sales during the lessons.
        UserManager.Instance.user.TutorialStatus = (int)TutorialStep.EndPhase;
        // Changed in place, since the cards read the sale from this same object.
        var today = SettingsManager.Instance.liveOps;
        today.SaleType = SaleType.Character;
        today.SaleArgument = Herbalist;
        today.SaleQuantity = 1;
        // The mask limits the sale to this one pack, and the others stay as they are.
        today.SaleItemMask = PurchaseMaskHelper.ConvertProductIdToInt("1200vorazir");
        // 15.3 hours are 15 hours and 18 minutes, well below MaxCountdown, so the card counts
        // down.
        today.SaleEndDate = SharedManager.CurrentTime().AddHours(15.3);
    }
}

public sealed class BankPackTurned() : BankShown("Vorazir")
{
    protected override void Prepare()
    {
        base.Prepare();
        BankVorazirOnSale.Begin();
    }

    /// <summary>
    /// Raises the button's own event, so the scene takes the path of a real tap. First throws if
    /// the pack has no card on this tab.
    /// </summary>
    protected override void More() => World.Current.FindAll<BankPanelPurchaseButton>()
        .First(static card => card.productId == "1200vorazir").turnButton!.Get<Button>()!.Clicked.Raise();
}

public sealed class BankKits() : BankShown("Kits");
public sealed class BankToday() : BankShown("Today");
public sealed class BankMembers() : BankShown("Members");

public sealed class BankOfAMember() : BankShown("Members")
{
    protected override void Prepare()
    {
        base.Prepare();
        // Set before the bank opens, so that its first update already sees a membership with 20
        // days left.
        UserManager.Instance.user.VipExpiryDate = SharedManager.CurrentTime().AddDays(20);
    }
}

public sealed class BankOfferShown() : BankShown("Kits")
{
    /// <summary>
    /// The button has a promotion, so ButtonClicked opens the purchase panel instead of buying at
    /// once.
    /// </summary>
    protected override void More() => World.Current.FindAll<BankPanelPurchaseButton>()
        .First(static button => button.PromotionDesign?.PromotionDesignId == 3).ButtonClicked();
}

/// <summary>The pack's picture is much larger than other offers'. Today a crew member comes along.</summary>
public sealed class BankPackOpened() : BankShown("Vorazir")
{
    protected override void Prepare()
    {
        base.Prepare();
        BankVorazirOnSale.Begin();
    }

    /// <summary>
    /// Takes the last card that has an amount text and opens its panel directly, without the click.
    /// </summary>
    protected override void More() => World.Current.FindAll<BankPanelPurchaseButton>()
        .Last(static button => button.bankMenuPurchaseAmountText.IsAlive()).ShowPurchaseInfoPanel();
}

public sealed class PracticeStoreShown() : BankShown("Vorazir")
{
    /// <summary>
    /// Starts the purchase straight away, past the card and the purchase panel.
    /// </summary>
    protected override void More() =>
        IAPManager.Instance.InitiatePurchase("1200vorazir", promotionDesignId: RollOfVorazir);
}

/// <summary>After a small purchase there isn't enough left for the large one.</summary>
public sealed class PracticeStoreWaited() : BankShown("Vorazir")
{
    protected override void More()
    {
        // The order of 99 cents is entered before the purchase begins, so that it already counts
        // against the week.
        UserManager.Instance.user.PracticeOrders = StoreWeek.With("", cents: 99, SharedManager.CurrentTime());
        IAPManager.Instance.InitiatePurchase("1200vorazir", promotionDesignId: RollOfVorazir);
    }
}

public sealed class MembershipShown : HomeOfACaptain
{
    protected override void Play() => SubscriptionInfoPanel.Open();
}

public sealed class LoyalCaptains : HomeOfACaptain
{
    protected override void Play()
    {
        // The points are given before the panel opens, so that it can show the level they bring.
        UserManager.Instance.user.PurchaseRewardPoints = 400;
        MenuPanelController.Open<VipInfoPopupPanel>();
    }
}

public sealed class CreatorSupportShown : HomeOfACaptain
{
    protected override void Play() => MenuPanelController.Open<CreatorSupportPanel>();
}
