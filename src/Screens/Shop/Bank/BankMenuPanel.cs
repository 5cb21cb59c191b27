/*
 * Keeps the open bank in step with the player's data and the offers. Changes meet in one static
 * flag, ShouldRefreshBankUI: the user's Refreshed event, the FollowOffers coroutine and a card's
 * finished countdown raise it, and OnFrame answers with a single UpdateBankMenu. That method
 * writes the balance, calls RefreshGroupButtons and lets RefreshBankUI fill the reward store,
 * practice store and VIP parts. ShowMenu runs the same update before the panel appears, then lays
 * a promotion or alerts over it.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Where players get premium currency, packs and membership. Each group of offers has a tab.</summary>
public sealed partial class BankMenuPanel : MenuPanel, IBank
{
    /// <summary>
    /// Seconds between a failed download of the live offers and the next try.
    /// </summary>
    private const double RetryDelay = 5;

    public Label balanceText = null!, rewardStoreText = null!, vipNameText = null!, storeWeekText = null!;
    public SceneObject salePanel = null!, promotionsArea = null!, vipPanel = null!, rewardStoreButton = null!,
        vipButton = null!, creatorSupportButton = null!;
    public Image backgroundFrame = null!, vipIcon = null!, vipProgress = null!;

    /// <summary>The player has come from the promotion, so it isn't shown again.</summary>
    public bool comesFromPromotion;

    /// <summary>The open bank; null while it closes.</summary>
    public static BankMenuPanel? currentInstance => MenuPanelController.GetOpenMenuPanelOfType<BankMenuPanel>();

    protected override void OnCreated()
    {
        base.OnCreated();
        if (RefreshDateHelper.ShouldRefresh("LiveOpsRefresh", RefreshDateHelper.SERVER_RESET_HOUR,
            RefreshDateHelper.SERVER_RESET_MINUTE))
        {
            // Lowered before the request begins, so that nothing done in the callback is undone
            // here.
            SettingsManager.Instance.liveOpsDownloaded = false;
            DownloadLiveOps();
        }
        creatorSupportButton.Active = FeatureManager.showCreatorSupportButton;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        titleText.OrNull()?.Text = "Bank".Translate();
        // The handler only raises the flag, so several refreshes within one frame cost one
        // rebuild. It is registered under this panel, the key by which OnDisabled removes it.
        UserManager.Instance.Refreshed.Add(this, static () => ShouldRefreshBankUI = true);
        Run(FollowOffers());
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        // Instance is only touched while the manager exists, since the panel may be disabled after
        // it when everything shuts down.
        if (UserManager.HasInstance) UserManager.Instance.Refreshed.RemoveFor(this);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        // The list is at least as wide as its window, so that few offers stand in the middle.
        purchaseButtons.Get<LayoutElement>()!.MinWidth = purchasesScroll.Object.Width;
        if (!ShouldRefreshBankUI) return;
        // The flag falls after the update, so a request raised by the update itself doesn't start
        // another one in the next frame.
        UpdateBankMenu();
        ShouldRefreshBankUI = false;
    }

    public override void ShowMenu()
    {
        // Filled before the base shows the panel, so that it doesn't appear with old values.
        UpdateBankMenu();
        base.ShowMenu();
        // comesFromPromotion has to be set before this call, because it is read only here.
        if (!comesFromPromotion && PromotionManager.Instance.GetValidSplashPromotion() != null)
            PromoMenuPanel.Open(thenBank: false);
        // With the debug setting on, the subscription check waits until the warning is closed, so
        // that the two alerts don't lie on top of each other. Otherwise it runs at once.
        if (SettingsManager.Instance.settings.IsDebug)
            AlertController.ShowAlert($"<color=red>{"WARNING!".Translate()}</color>",
                "You are currently on a pre-release environment. Making purchases here will not be transferred to your live account!".Translate(),
                closeAction: SubscriptionStatusCheck);
        else SubscriptionStatusCheck();
        AnalyticsHelper.LogEvent("visit_iap_panel");
    }

    public void UpdateBankMenu()
    {
        balanceText.Text = UserManager.Vorazir.ToString(CultureInfo.InvariantCulture);
        RefreshGroupButtons();
        RefreshBankUI();
    }

    public void RefreshBankUI()
    {
        var user = UserManager.Instance.user;
        // Either kind of points is enough: 400 purchase points and no tournament points show the
        // button. Users of the alliance type don't get it, whatever they hold.
        rewardStoreButton.Active = user.UserType != UserType.UserTypeAlliance
            && (user.PurchaseRewardPoints > 0 || user.TournamentRewardPoints > 0);
        rewardStoreText.Text =
            string.Create(CultureInfo.InvariantCulture, $"{"Reward Store".Translate()}  {user.Points}");
        // What is left depends on the current time as well as on the orders, so the text is as
        // recent as the last refresh.
        storeWeekText.Text = "Practice store: {0} left this week".Filled(
            StoreWeek.Text(StoreWeek.Left(user.PracticeOrders, SharedManager.CurrentTime())));
        SetUpVipButton();
    }

    public void SetUpVipButton()
    {
        var level = PromotionManager.Instance.GetCurrentVipLevel();
        vipButton.Active = level != null;
        // Without a level the button is hidden, and its icon, name and progress may keep their old
        // values unseen.
        if (level == null) return;
        vipIcon.SetImageSprite(level.IconSprite);
        vipNameText.Text = level.Title;
        vipProgress.Fill = VipInfoPopupPanel.Progress(level, PromotionManager.Instance.GetNextVipLevel());
    }

    /// <summary>Days, sales and offers also begin and end while the bank is open.</summary>
    private static IEnumerator<Wait> FollowOffers()
    {
        // Compares snapshots once a second. Each is a text of the ids of the available offers
        // followed by the extra of each pack. If offers 3 and 7 are shown and 7 ends, the text
        // loses its 7 and a refresh is asked for. The first snapshot is only the baseline and asks
        // for nothing.
        var shown = Offered();
        while (true)
        {
            yield return Wait.Seconds(1);
            var now = Offered();
            if (now == shown) continue;
            shown = now;
            ShouldRefreshBankUI = true;
        }

        static string Offered() => string.Join(' ', Groups.SelectMany(static group => group.AvailableFilteredPromotions)
            .Select(static offer => $"{offer.PromotionDesignId}")
            .Concat(vorazirPackAmountsDict.Keys.Select(static pack => $"{ExtraOf(pack)}")));
    }

    /// <summary>Warns when the store has trouble with the player's payments.</summary>
    private static void SubscriptionStatusCheck()
    {
        var user = UserManager.Instance.user;
        if (!user.SubscriptionOnGracePeriod && !user.SubscriptionOnHold) return;
        // A subscription with both marks counts as being in its grace period, so it gets the
        // yellow title.
        var color = user.SubscriptionOnGracePeriod ? "yellow" : "red";
        AlertController.ShowAlert($"<color={color}>{"Subscription Issue".Translate()}</color>",
            "There is a problem with your subscription. Please go to the subscription settings in the app store to fix your payment method.".Translate());
    }

    /// <summary>
    /// A failure schedules this same method again, without a limit on the number of tries. Success
    /// updates the menu directly instead of waiting for the flag.
    /// </summary>
    private void DownloadLiveOps() => SettingsManager.Instance.DownloadLiveOps((_, success, _) =>
    {
        if (success) UpdateBankMenu();
        else Motion.After(this, RetryDelay, DownloadLiveOps);
    });

    /// <summary>
    /// Opened by name through the current UI manager, and nothing happens when there is none. The
    /// other two buttons go through Open, which also plays the click.
    /// </summary>
    private void ShowRewardStore() => GameController.CurrentUIManager?.OpenMenuPanel("TournamentRewardShopMenuPanel");
    private void VipButtonClicked() => Open<VipInfoPopupPanel>();
    private void CreatorSupportButtonClicked() => Open<CreatorSupportPanel>();

    private static void Open<T>() where T : MenuPanel
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        MenuPanelController.Open<T>();
    }
}
