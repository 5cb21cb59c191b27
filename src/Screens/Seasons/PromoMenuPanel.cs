using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Shows a new promotion once; from here it goes to the bank.</summary>
public sealed partial class PromoMenuPanel : MenuPanel
{
    [PerSession] public static partial bool goToBankMenuOnClose { get; set; }

    public PromoContentUI promoContentUI = null!;

    /// <summary>What is new for a player who has bought something before; none otherwise.</summary>
    public static QVPromotionDesign? Due => UserManager.Instance.user.PurchaseRewardPoints > 0 && PromotionManager.Instance.GetValidSplashPromotion() is { } splash
        && splash.PromotionDesignId != Preferences.Current.GetInt("LastSeenPromotionDesignId") ? splash : null;

    public static void Open(bool thenBank)
    {
        goToBankMenuOnClose = thenBank;
        GameController.CurrentUIManager?.OpenMenuPanel(nameof(PromoMenuPanel));
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (PromotionManager.Instance.GetValidSplashPromotion() is { } promo) promoContentUI.InitUI(promo);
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
            GameController.CurrentUIManager?.OpenMenuPanel("BankMenuPanel");
        });
    }
}
