/*
 * Lets the player restore the hull at once instead of waiting for it to repair.
 * ShowShipRepairsPanel stores the close action and starts Refresh, which redraws the buttons while
 * repair time is left and closes the panel when none is. The free, currency and kit buttons ask
 * through Ask, send their request on a yes, and end in RepairShipComplete. The video takes another
 * path: the panel hides itself, then either the reward event finishes the repair or ComeBack shows
 * the panel again. Closing goes through HideShipRepairsPanel, which destroys the object, so a
 * closed panel can't be shown again.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The ways to repair the hull: today's free repair, a kit, premium currency, a video.</summary>
public sealed class ShipRepairsPanel : Component, IShipRepairsPanel
{
    private const double RefreshTime = 5;

    public Button freeRepairButton = null!;
    public Label freeRepairText = null!;
    public Button repairKitButton = null!;
    public Image repairKitIcon = null!;
    public Label repairKitName = null!;
    public Label repairKitText = null!;
    public CostButton vorazirRepairButton = null!;
    public SceneObject adsRow = null!;
    public Button adsRepairButton = null!;

    private Action? closeAction;

    private static QVMainShip Ship => ShipManager.Instance.PlayerShip!;
    private static QVUser Player => UserManager.Instance.user;
    /// <summary>
    /// The held kit with the highest design id, thanks to the order of Kits; null when the ship has
    /// none.
    /// </summary>
    private static QVItem? Kit => Kits.FirstOrDefault();
    private static List<QVItem> Kits =>
        [.. Ship.GetAllAvailableItemsBySubType(ItemSubType.Revive).OrderByDescending(static kit => kit.ItemDesignId)];
    private static bool HasFreeRepair => !Player.UserHasDailyRewardStatus(DailyRewardStatus.FreeShipHullRepair);
    private static bool HasVipRepair =>
        Player.IsVIP && !Player.UserHasDailyRewardStatus(DailyRewardStatus.FreeShipHullRepairSubscription);

    /// <summary>
    /// Worked out from the current time at each read, so two reads can differ. Code that shows a
    /// price and then charges it has to keep one value.
    /// </summary>
    private static QVResourceGroup Price => Ship.RepairPrice(SharedManager.CurrentTime()).ToVorazirObject();

    public bool IsOpen() => Object.Active;

    public void ShowShipRepairsPanel(Action newCloseAction)
    {
        SoundManager.Instance.PlaySound("menuOpen.ogg");
        closeAction = newCloseAction;
        Object.Active = true;
        Run(Refresh());
    }

    public void HideShipRepairsPanel()
    {
        // An open question could still spend something on a hull that is already intact.
        AlertController.HideOptionPanel();
        Object.Destroy();
        // The action is cleared before it is called, so a second close, even one started from
        // inside the action, can't call it twice.
        var close = closeAction;
        closeAction = null;
        close?.Invoke();
    }

    public void CloseButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        HideShipRepairsPanel();
    }

    public void UpdateShipRepairsPanel()
    {
        // Ranges from 0 to 2: a member who has used neither repair today sees 2, a player without
        // membership at most 1.
        var free = (HasFreeRepair ? 1 : 0) + (HasVipRepair ? 1 : 0);
        freeRepairButton.Interactable = free > 0;
        freeRepairText.Text = $"{"Free".Translate()} (<color=yellow>{free}</color>)";
        // Adds up the kits of all designs, while the icon and name show just the one that would be
        // used. Stacks of 3 and 1 give "x1 (4)".
        var kits = Kits.Sum(static kit => kit.QuantityAvailable);
        repairKitIcon.SetImageSprite(Kit?.ItemDesign?.LogoSprite ?? SpriteDesign.ByKey("Icon_ShipRepair"));
        // Without a kit in stock the name comes from the first revive item among the designs, and
        // stays empty if there is none.
        repairKitName.Text = (Kit?.ItemDesign ?? Designs.All<ItemDesign>()
            .FirstOrDefault(static item => item.ItemSubType == ItemSubType.Revive))?.ItemDesignName ?? "";
        repairKitButton.Interactable = kits > 0;
        repairKitText.Text = kits > 0 ? $"x1 ({kits})" : "x1 (<color=red>0</color>)";
        vorazirRepairButton.ShowCost(Price, PaymentHelper.CurrencyLackAmount(Price) == 0);
        adsRow.Active = Configuration.ShouldShowAds;
        adsRepairButton.Interactable = AdManager.AdReady
            && !Player.UserHasDailyRewardStatus(DailyRewardStatus.ShipHullRepairViaAd);
    }

    public void FreeRepairButtonClicked()
    {
        if (!UserManager.RequirePermission(static may => may.canSpeedUpBuild)) return;
        // The VIP repair is offered before the ordinary one. Both send the same request, so the
        // branch decides the wording of the question; with neither left, a click does nothing.
        if (HasVipRepair)
            Ask("VIP Ship Repair",
                "Do you wish to spend your daily VIP repair to fully restore your ship HP?".Translate(), Repair);
        else if (HasFreeRepair)
            Ask("Free Ship Repair",
                "Do you wish to spend your daily free repair to fully restore your ship HP?".Translate(), Repair);

        void Repair() => ShipManager.Instance.RushShipRepair(freeRepair: true, Completed());
    }

    public void VorazirRepairButtonClicked()
    {
        if (!UserManager.RequirePermission(static may => may.canSpeedUpBuild)) return;
        // Read once, so that the amount in the question is the amount passed to RepairShip,
        // however long the player takes to answer.
        var price = Price;
        Ask("Ship Repairs", Question(price.Written, price.GetRewardName()),
            () => SharedManager.RepairShip(price, Completed()));
    }

    public void RepairKitButtonClicked()
    {
        // Without a kit, or when its design is unknown, the click ends here with no question.
        if (Kit is not { ItemDesign: { } design } kit) return;
        Ask("Ship Repairs", Question("1", $"<color=lime>{design.ItemDesignName}</color>"), () =>
        {
            AlertController.ShowWaitPanel("Please wait...".Translate());
            // The wait panel is taken down before the result is handled, whether the use succeeded
            // or failed. An absent error becomes a null failure, which RepairShipComplete takes as
            // success.
            ItemManager.Instance.UseItem(kit.ItemId, quantity: 1, targetId: 0, (_, error) =>
            {
                AlertController.HideWaitPanel();
                RepairShipComplete(error?.Message);
            });
        }, design.LogoSprite);
    }

    public void AdsRepairButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // The advert is a menu panel, which would open behind this one.
        // Until its end the hull can't be repaired in another way.
        Object.Active = false;
        AlertController.HideGreyScreen();
        AdManager.ShowVideoAd(RewardVideoIntention.RepairShipHp, argument: 0, unpaid: ComeBack);
    }

    /// <summary>
    /// The event serves other video rewards too, hence the check of the intention. It is heard even
    /// while the panel is hidden for the advert, and the subscription ends in OnDestroyed.
    /// </summary>
    protected override void OnCreated() => AdManager.RewardVideoComplete.Add(this, intention =>
    {
        if (intention != RewardVideoIntention.RepairShipHp) return;
        // The flag is added with OR, so the day's other statuses stay set. UpdateShipRepairsPanel
        // reads the same flag to disable the advert button.
        Player.ServerDailyRewardStatus = Player.DailyRewardStatus | (int)DailyRewardStatus.ShipHullRepairViaAd;
        ShipManager.Instance.TakeRepair();
        RepairShipComplete(failure: null);
    });

    protected override void OnDestroyed() => AdManager.RewardVideoComplete.RemoveFor(this);

    protected override void OnKey(Key key)
    {
        if (AlertController.TakeEscape(this, key)) CloseButtonClicked();
    }

    private void ComeBack()
    {
        // The panel may have been destroyed while the video ran, and then there is nothing to
        // bring back.
        if (!this.IsAlive()) return;
        if (AlertController.GetTransitionProgress() > 0)
        {
            // The scene is being left.
            HideShipRepairsPanel();
            return;
        }
        // Undoes what AdsRepairButtonClicked hid, then starts a new Refresh, which redraws at once
        // with the time that is left now.
        AlertController.ShowGreyScreen();
        Object.Active = true;
        Run(Refresh());
    }

    private static string Question(string amount, string what) =>
        "Do you wish to spend {0} {1} to fully restore the {2} of your ship?".Filled(amount, what, "HP".Translate());

    private static void Ask(string title, string question, Action yes, SpriteDesign? picture = null)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        AlertController.ShowOptionPanel(title.Translate(), question, yes, sprite: picture);
    }

    private QVSDownloadCompletionHandler Completed() =>
        new(Object, (message, success, _, _) =>
        {
            if (success) SoundManager.Instance.PlaySound("SpeedUp.ogg");
            RepairShipComplete(success ? null : message);
        });

    /// <summary>
    /// Null means success. The panel may be gone when the answer arrives, so just the closing
    /// depends on IsAlive; the interface is updated and the player told in either case.
    /// </summary>
    private void RepairShipComplete(string? failure)
    {
        if (failure != null)
        {
            AlertController.ShowReloadAlert(failure);
            return;
        }
        GameController.CurrentUIManager?.UpdateUI();
        if (this.IsAlive()) HideShipRepairsPanel();
        AlertController.ShowAlert("Ship Repairs".Translate(),
            "Your ship has been successfully restored to full hp!".Translate());
    }

    private IEnumerator<Wait> Refresh()
    {
        while (RoomRefill.RepairTimeLeft > 0)
        {
            UpdateShipRepairsPanel();
            // Waits for the shorter of the two times, so the panel closes on time: with 12 seconds
            // left it waits 5, 5 and then 2. If nothing is left at the start, the loop is skipped
            // and the panel closes without being drawn.
            yield return Wait.Seconds(Math.Min(RefreshTime, RoomRefill.RepairTimeLeft));
        }
        // The hull has repaired itself over time.
        AlertController.HideWaitPanel();
        HideShipRepairsPanel();
    }
}
