using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A sum that everybody can check: what the practice store gives this week, before and after.</summary>
public sealed class PracticeStoreDialog : Component, IPracticeStoreDialog
{
    public Label leftText = null!, nameText = null!, priceText = null!, thenText = null!, noteText = null!;
    public SceneObject thenRow = null!, buyButton = null!;

    private Action<bool>? answer;

    public bool IsOpen() => Object.Active;

    public void Ask(StoreProduct product, Action<bool> answer)
    {
        SoundManager.Instance.PlaySound("menuOpen.ogg");
        this.answer = answer;
        var user = UserManager.Instance.user;
        var (left, cents) = (StoreWeek.Left(user.PracticeOrders, SharedManager.CurrentTime()), (int)(product.Amount * 100));
        // The price of the first membership is struck out.
        if (product.Id == StoreCatalogue.Membership && user.VipExpiryDate <= XmlValues.OriginDate) cents = 0;
        leftText.Text = StoreWeek.Text(left);
        nameText.Text = BankMenuPanel.vorazirPackNamesDict.TryGetValue(product.Id, out var name) ? name.Translate()
            : product.Id == StoreCatalogue.Membership ? "Membership".Translate() : product.Id == StoreCatalogue.SeasonPass ? "Season Pass".Translate()
            : PromotionManager.GetPromotionDesignByID(IAPManager.currentPurchasePromotionDesignId)?.Title ?? "Offer".Translate();
        priceText.Text = "- " + StoreWeek.Text(cents);
        thenText.Text = StoreWeek.Text(Math.Max(0, left - cents));
        // The server would refuse it.
        var reason = StoreWeek.PurchaseObstacle(user.PracticeOrders, cents, SharedManager.CurrentTime());
        thenRow.Active = buyButton.Active = reason == null;
        noteText.Text = (reason ?? "This is a practice store. Nothing is charged, now or later.").Translate();
        Object.Active = true;
    }

    /// <summary>What was shown has ended: who hasn't said yes by now would get something else, or less.</summary>
    public static void Withdraw()
    {
        if (World.Current.Find<PracticeStoreDialog>() is { } dialog && dialog.IsOpen()) dialog.Answer(false);
    }

    public void Answer(bool yes)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        Object.Active = false;
        var done = answer;
        answer = null;
        done?.Invoke(yes);
    }

    protected override void OnKey(Key key)
    {
        var buys = key is Key.Return or Key.KeypadEnter;
        if ((buys || QVSKeyBindings.Leaves(key)) && AlertController.TakeKey(this)) Answer(buys && buyButton.Active);
    }
}
