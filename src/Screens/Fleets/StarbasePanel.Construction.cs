/*
 * Counts down the first construction of the fleet's starbase and offers two ways to shorten it.
 * The timer reads the remaining time from the shared ship each frame, and AskForProgress writes
 * newer values into that same ship, so the countdown follows without being restarted. Paying goes
 * from RushStarbaseConstruction, which checks rights and funds, to Rush. Spending stored time goes
 * from BoostClicked to RushShipBoostGaugeUpgrade. Either can end by loading the home scene.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The time until a new starbase can be entered. The fleet pays to speed it up.</summary>
public sealed partial class StarbasePanel
{
    public SceneObject constructionPanel = null!;
    public Label constructionTimerText = null!;
    public Button rushButton = null!;
    public Button boostButton = null!;

    private static bool MayRush => Self.AlliancePermissions is { canSpeedUpBuild: true, canUpgradeShip: true };

    /// <summary>
    /// A time below zero counts as zero, so a construction that has just run out is priced like one
    /// with no time left.
    /// </summary>
    public static int RushPrice(double secondsLeft) =>
        Prices.StarbaseFactor * SharedManager.RushPrice(Math.Max(0, secondsLeft), Haste.ShipUpgrade);

    private void StartShipConstructionTimer()
    {
        rushButton.Object.Active = MayRush;
        Run(ShipConstructionTimer(), "Construction");
    }

    private IEnumerator<Wait> ShipConstructionTimer()
    {
        // The loop ends with less than a second left, so the text never shows zero. The time is
        // cut to whole seconds: 59.9 is shown as 59.
        while (ship.UpgradeTimeRemaining >= 1)
        {
            // Asked again each frame, because the use of the gauge can change while the panel is
            // open. The rush button depends on rights alone and is set once, before the loop.
            boostButton.Object.Active = MayRush && BoostGaugeUI.CanUseBoostGauge;
            constructionTimerText.Text = SharedManager.ConvertTimeToString((int)ship.UpgradeTimeRemaining);
            yield return Wait.Frame;
        }
        rushButton.Object.Active = false;
        boostButton.Object.Active = false;
        InspectSceneUIManager.Instance.OrNull()?.ReturnToMainScene();
    }

    /// <summary>Asks how far the construction is: another member may have sped it up.</summary>
    private void AskForProgress() =>
        ShipManager.Instance.InspectShipByUserId(owner.Id, isAllianceStarbase: true, new(Object, (found, _, _, _) =>
        {
            if (found?.ship is { } newest)
            {
                // Just these two fields are copied. The running timer holds on to the same ship
                // and finds them on its next frame.
                ship.UpgradeShipDesignId = newest.UpgradeShipDesignId;
                ship.UpgradeStartDate = newest.UpgradeStartDate;
            }
        }));

    private void RushStarbaseConstruction()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // The button was shown or hidden when the timer started, and the rights may have changed
        // since.
        if (!MayRush)
        {
            AlertController.ShowDenied();
            return;
        }
        var cost = RushPrice(ship.UpgradeTimeRemaining).ToVorazirObject();
        // At a price of 30 with 12 in the fleet, 18 are lacking and the alert names that number.
        // Without a fleet the balance counts as 0. A price below 1 needs no question and goes
        // straight to Rush.
        var lacking = cost.quantity - (Fleet?.Credits ?? 0);
        if (lacking > 0)
            AlertController.ShowAlert("Not enough Vorazir".Translate(),
                "You require {0} more Vorazir in your Fleet. You may donate Vorazir to increase the Fleet's reserve.".Filled(lacking),
                isError: true);
        else if (cost.quantity < 1) Rush();
        else AlertController.ShowOptionPanel("Rush Ship Upgrade".Translate(),
            "Speed up ship upgrade for {0} {1}?".Filled(cost.Written, cost.GetRewardName()), Rush);
    }

    /// <summary>The fleet's balance follows with news from the server, as it does for all members.</summary>
    private void Rush()
    {
        AlertController.ShowWaitPanel("Please wait...".Translate());
        ShipManager.Instance.RushShipUpgrade(ship.ShipId, error =>
        {
            AlertController.HideWaitPanel();
            if (error != null)
            {
                AlertController.ShowReloadAlert(error.Message);
                return;
            }
            HomeScene.noWarpAnimation = true;
            GameController.CurrentSceneController?.LoadNextScene(HomeScene.Name);
        });
    }

    /// <summary>Asks whether to spend the player's own stored time in place of the fleet's money.</summary>
    private void BoostClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        BoostGaugeUI.Ask("Rush Ship Upgrade".Translate(), "Speed up ship upgrade by {0}?", ship.UpgradeTimeRemaining,
            RushShipBoostGaugeUpgrade);
    }

    private void RushShipBoostGaugeUpgrade()
    {
        AlertController.ShowWaitPanel("Please wait...".Translate());
        ShipManager.Instance.RushShipBoostGaugeUpgrade(ship, (error, restart) =>
        {
            // The wait panel goes first, whatever the answer. With neither an error nor a restart
            // nothing else happens here, and the countdown goes on.
            AlertController.HideWaitPanel();
            if (error != null) AlertController.ShowReloadAlert(error.Message);
            else if (restart)
            {
                HomeScene.noWarpAnimation = true;
                GameController.CurrentSceneController?.LoadNextScene(HomeScene.Name);
            }
        });
    }
}
