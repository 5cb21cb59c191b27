using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Shows a promotion. If it appeared by itself after a login, its button leads on to the bank.</summary>
public sealed partial class PromoMenuPanel : MenuPanel
{
    /// <summary>Whether the button below the promotion leads to the bank. The cross never does.</summary>
    [PerSession] public static partial bool goToBankMenuOnClose { get; set; }

    public PromoContentUI promoContentUI = null!;
    public Image okButton = null!;

    /// <summary>
    /// The promotion to be shown unasked: a new one, and only to players who have bought something before.
    /// </summary>
    public static QVPromotionDesign? Due
    {
        get
        {
            if (UserManager.Instance.user.PurchaseRewardPoints <= 0) return null;
            var splash = PromotionManager.Instance.GetValidSplashPromotion();
            var isSeen = splash?.PromotionDesignId == Preferences.Current.GetInt("LastSeenPromotionDesignId");
            return isSeen ? null : splash;
        }
    }

    public static void Open(bool thenBank)
    {
        goToBankMenuOnClose = thenBank;
        GameController.CurrentUIManager?.OpenMenuPanel(nameof(PromoMenuPanel));
    }

    /// <summary>Shows a promotion that the player has asked about.</summary>
    public static void Open(QVPromotionDesign promo)
    {
        goToBankMenuOnClose = false;
        MenuPanelController.Open<PromoMenuPanel>(panel => panel.Show(promo));
    }

    public override void ShowMenu()
    {
        if (promoContentUI.promo == null && PromotionManager.Instance.GetValidSplashPromotion() is { } promo)
            Show(promo);
        base.ShowMenu();
    }

    private void Show(QVPromotionDesign promo)
    {
        titlePanel.OrNull()?.Get<Image>()!.Wear(promo.TitleSprite);
        closeButton.OrNull()?.Get<Image>()!.Wear(promo.CloseButtonSprite);
        okButton.Wear(promo.ButtonSprite);
        promoContentUI.InitUI(promo);
    }

    public override void HandleClose()
    {
        animationMode = AnimationMode.Instant;
        base.HandleClose();
    }

    private void OkButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        CloseMenu(static () =>
        {
            if (!goToBankMenuOnClose) return;
            goToBankMenuOnClose = false;
            MenuPanelController.Open<BankMenuPanel>(static bank => bank.comesFromPromotion = true);
        });
    }
}
