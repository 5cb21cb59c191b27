/*
 * Draws the promotion handed to InitUI and runs a countdown if it ends soon. UpdateUI can be
 * called again to redraw the same promotion and does nothing before one is set. Drawing also saves
 * the promotion's id as the last one seen, which PromoMenuPanel.Due reads so that the same
 * promotion isn't shown unasked again.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What a promotion offers: picture, words, its rewards and the time left.</summary>
public sealed class PromoContentUI : Component
{
    [NotCopied] public QVPromotionDesign? promo { get; private set; }

    public Label promoTitleText = null!;
    public Label promoSubTitleText = null!;
    public Label promoDescriptionText = null!;
    public Label promoTimerText = null!;
    public Label bonusText = null!;
    public SceneObject promoTimerPanel = null!;
    public Image promoImage = null!;
    public Image background = null!;
    public SceneObject promoBonuses = null!;

    private GameTask? countdown;

    public void InitUI(QVPromotionDesign promo)
    {
        this.promo = promo;
        UpdateUI();
    }

    public void UpdateUI()
    {
        if (promo == null) return;
        bonusText.Text = "BONUS".Translate() + ":";
        background.SetImageSprite(promo.BackgroundSprite ?? SpriteDesign.ByKey("season.summer"));
        promoImage.SetImageSprite(promo.Sprite);
        promoTitleText.Text = promo.Title;
        promoSubTitleText.Text = promo.SubTitle;
        promoDescriptionText.Text = promo.Description;
        RewardCell.Fill(promoBonuses, promo.Rewards, frame: promo.BonusFrameSprite);
        StartPromoTimer();
        Preferences.Current.SetInt("LastSeenPromotionDesignId", promo.PromotionDesignId);
        Preferences.Current.Save();
    }

    /// <summary>Only what ends soon counts down.</summary>
    public void StartPromoTimer()
    {
        // Each redraw comes through here, so the running countdown is stopped first; otherwise two
        // of them would write to the same label.
        countdown?.Stop();
        var left = promo?.PromotionTimeRemaining ?? 0;
        promoTimerPanel.Active = left <= BankPanelPurchaseButton.MaxCountdown;
        // The end is kept as a date. The promotion itself goes on to its next round then, and the
        // countdown would never end.
        if (promoTimerPanel.Active) countdown = Run(CountDown(SharedManager.CurrentTime().AddSeconds(left)));
    }

    private IEnumerator<Wait> CountDown(DateTime end)
    {
        // The cast drops fractions: with 90.7 seconds left, the text is made from 90. An end that
        // has already passed skips the loop and shows "Expired" at once.
        while (SharedManager.CurrentTime() < end)
        {
            promoTimerText.Text = "{0} left".Filled(
                SharedManager.ConvertTimeToString((int)(end - SharedManager.CurrentTime()).TotalSeconds));
            yield return Wait.Seconds(1);
        }
        promoTimerText.Text = "Expired".Translate();
    }
}
