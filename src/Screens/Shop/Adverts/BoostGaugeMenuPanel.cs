/*
 * Fills the boost gauge panel and starts a refill, either paid in Vorazir or through an advert.
 * ShowMenu sets the icon, the tier labels and which buttons are there, while RefreshCurrentView
 * redraws what depends on the gauge's value. RushVorazirFill sets isRefilling and the answer to
 * its request clears it; a refresh in between keeps the refill button disabled.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The stored boost, and the two ways to have more of it now.</summary>
public sealed class BoostGaugeMenuPanel : MenuPanel
{
    public Label loadingBarText = null!;
    public Image loadingBarFill = null!;
    public List<Label> arrowTierTexts = [];
    public Button vorazirRefillButton = null!;
    public Label vorazirRefillButtonText = null!;
    public Image vorazirIcon = null!;
    public Button watchAdsButton = null!;
    public Label orButtonText = null!;

    private bool isRefilling;

    /// <summary>The price of the missing seconds, not their number.</summary>
    private static int GetSecondsToFill() => SharedManager.GetFillCostWithBoostGaugeTime(
        BoostGaugeUI.GetBoostGaugeCap() - BoostGaugeUI.GetBoostGaugeAmount());

    public override void ShowMenu()
    {
        base.ShowMenu();
        vorazirIcon.SetImageSprite(1.ToVorazirObject().GetSpriteForReward());
        // Starbases get nothing for an advert.
        orButtonText.Object.Active = !UserManager.stationLogin;
        watchAdsButton.Object.Active = !UserManager.stationLogin;
        var cap = BoostGaugeUI.GetBoostGaugeCapInHours();
        for (var i = 0; i < arrowTierTexts.Count; i++)
        {
            // Whole-number division, done after the multiplication: a cap of 8 hours over three
            // labels gives 2, 5 and 8, so the last label shows the full cap. A cap of 2 gives 0, 1
            // and 2, and the label with 0 is hidden.
            var hours = cap * (i + 1) / arrowTierTexts.Count;
            arrowTierTexts[i].Object.Active = hours > 0;
            arrowTierTexts[i].Text = SharedManager.ConvertTimeToString(hours * 3600);
        }
    }

    public override void RefreshCurrentView()
    {
        if (!isShown || BoostGaugeUI.Instance.OrNull()?.GetBoostGauge() is not { } gauge) return;
        loadingBarText.Text = gauge.ToString();
        loadingBarFill.Fill = gauge.Value;
        vorazirRefillButton.Interactable = !isRefilling && gauge.Value < 1;
        vorazirRefillButtonText.Text = gauge.Value < 1
            ? string.Create(CultureInfo.InvariantCulture, $"{GetSecondsToFill()} {"Vorazir".Translate()}")
            : "Unavailable".Translate();
        watchAdsButton.Interactable = !AdManager.IsAdShowing && gauge.Value < 1;
    }

    private void RushVorazirFill()
    {
        if (!UserManager.RequirePermission(static may => may.canSpeedUpBuild)) return;
        // The price is worked out again here, since the gauge may have changed after the button's
        // text was written.
        var price = GetSecondsToFill().ToVorazirObject();
        if (PaymentHelper.CurrencyLackAmount(price) > 0)
        {
            SharedManager.ShowInsufficientVorazirDialogue(price);
            return;
        }
        SoundManager.Instance.PlaySound("SpeedUp.ogg");
        isRefilling = true;
        AlertController.ShowWaitPanel("Please wait...".Translate());
        // The answer removes the wait panel and clears the flag on success and failure alike, so
        // an error doesn't leave the button locked.
        UserManager.Instance.RushRoomBoostGaugeConstruction(new(Object, error =>
        {
            AlertController.HideWaitPanel();
            isRefilling = false;
            if (error != null) AlertController.ShowRefusal(error);
        }));
    }

    private void WatchAds()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        AdManager.ShowVideoAd(RewardVideoIntention.BoostGauge, argument: 0);
    }
}
