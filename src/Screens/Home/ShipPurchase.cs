using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Orders the next ship, and finishes it early.</summary>
public sealed class ShipPurchase : HomePart
{
    private const float TimerScale = 1.5f, TabsHeight = 28;

    /// <summary>Players who order a ship from here on have no use for the last lessons.</summary>
    private const int LevelWithoutLessons = 3;

    private static string Title => "Rush Ship Upgrade".Translate();

    private static QVMainShip Ship => ShipManager.Instance.PlayerShip!;
    private static QVUser Player => UserManager.Instance.user;

    /// <summary>The shipyard has made sure that the price can be paid.</summary>
    public void PurchaseShip(ShipDesign shipDesign, QVResourceGroup[]? cost)
    {
        AlertController.ShowWaitPanel("Please wait...".Translate());
        if (Ship.ShipDesign?.ShipLevel == shipDesign.ShipLevel)
            ShipManager.Instance.TransformShip(shipDesign.ShipDesignId,
                error => PurchaseShipComplete(error, shipDesign, cost));
        else ShipManager.Instance.UpgradeShip(shipDesign.ShipDesignId,
            error => PurchaseShipComplete(error, shipDesign, cost));
    }

    public void RushShipUpgradeClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (!UserManager.RequirePermission(static may => may.canSpeedUpBuild && may.canUpgradeShip)) return;
        var now = SharedManager.CurrentTime();
        var seconds = Ship.UpgradeSecondsToRush(Player, now);
        var cost = SharedManager.RushPrice(seconds, Haste.ShipUpgrade).ToVorazirObject();
        if (cost.quantity < 1) RushShipUpgrade();
        else if (BoostGaugeUI.CanUseBoostGauge)
            BoostGaugeUI.Ask(Title, "Speed up ship upgrade by {0}?", Ship.UpgradeSecondsLeft(Player, now),
                RushShipBoostGaugeUpgrade);
        else if (UserManager.Vorazir < cost.quantity) SharedManager.ShowInsufficientVorazirDialogue(cost);
        else AlertController.ShowOptionPanel(Title,
            "Speed up ship upgrade for {0} {1}?".Filled(cost.Written, cost.GetRewardName()), Pay);

        void Pay()
        {
            if (UserManager.Vorazir < cost.quantity) SharedManager.ShowInsufficientVorazirDialogue(cost);
            else RushShipUpgrade();
        }
    }

    /// <summary>The time is up: the server has the new ship.</summary>
    public void ShipUpgradeComplete()
    {
        TutorialManager.FadeOutTutorial();
        FinishWithNewShip();
    }

    /// <summary>
    /// Moves the view far enough away for the time and the price below the hull to be in sight above the inventory's
    /// tabs.
    /// </summary>
    public void LookAtShipUpgrade()
    {
        // The bar of a selection would cover the shipyard's.
        Hud.Deselect(Hud.selectedObject);
        Home.view.EnvelopCanvasOverShip(TimerScale, time: 0.5f, lift: TabsHeight);
    }

    private void PurchaseShipComplete(QVServerMessage? error, ShipDesign shipDesign, QVResourceGroup[]? cost)
    {
        AlertController.HideWaitPanel();
        if (error != null)
        {
            AlertController.ShowReloadAlert(error.Message);
            return;
        }
        AnalyticsHelper.LogEvent("af_level_achieved", "af_level", shipDesign.ShipLevel);
        Home.playerShipEntity.OrNull()?.StartShipUpgradeTimer();
        LookAtShipUpgrade();
        if (TutorialManager.tutorialing && Ship.ShipDesign?.ShipLevel >= LevelWithoutLessons
                && TutorialManager.currentStep is TutorialStep.ExpGoodLuck or TutorialStep.TapOption)
            TutorialManager.EndLessons();
        RemindOfEnd();
        Hud.UpdateAllResourcePanels(
            refreshInventory: cost?.Any(static part => part.resourceType == CurrencyType.Item) == true);
    }

    private void RushShipUpgrade()
    {
        ShowWaiting();
        ShipManager.Instance.RushShipUpgrade(Ship.ShipId, error =>
        {
            AlertController.HideWaitPanel();
            if (error != null) AlertController.ShowReloadAlert(error.Message);
            else FinishWithNewShip();
        });
    }

    private void RushShipBoostGaugeUpgrade()
    {
        ShowWaiting();
        ShipManager.Instance.RushShipBoostGaugeUpgrade(Ship, (error, restart) =>
        {
            AlertController.HideWaitPanel();
            if (error != null) AlertController.ShowReloadAlert(error.Message);
            // A boost that finishes the ship needs nothing here: the ship's own timer notices it.
            else if (!restart)
            {
                RemindOfEnd();
                Hud.UpdateAllResourcePanels(refreshInventory: false);
            }
        });
    }

    /// <summary>Reminds the player when the yard is done, while the game is behind another window.</summary>
    private static void RemindOfEnd() => NotificationController.SendNotification("Ship Upgrade Complete".Translate(),
        "Your {0}'s upgrade has been completed!".Filled(Ship.UpgradeShipDesign?.ShipDesignName),
        Clock.Current.DeviceUtc.AddSeconds(Ship.UpgradeSecondsLeft(Player, SharedManager.CurrentTime())),
        NotificationType.UpgradeShip, identifier: 0);

    private static void ShowWaiting()
    {
        Hud.selectionBlocker.Active = false;
        AlertController.ShowWaitPanel("Please wait...".Translate());
    }

    private static void FinishWithNewShip()
    {
        NotificationController.CancelNotification(NotificationType.UpgradeShip, identifier: 0);
        GameController.ReloadGame(stationLogin: UserManager.stationLogin);
    }
}
