using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A sum that every player can check: what the practice store gives this week, before and after.</summary>
public sealed class PracticeStoreDialog : Component, IPracticeStoreDialog
{
    private const double HopTime = 0.3, CountTime = 0.5;
    private const float HopHeight = 20;

    /// <summary>
    /// Where a coin is taken from, and where it drops into the piggy bank, relative to the bank's middle.
    /// </summary>
    private static readonly Vector2 CoinFrom = new(58, -2), CoinTo = new(-8, 24);

    public Label leftText = null!, nameText = null!, priceText = null!, thenText = null!, noteText = null!;
    public SceneObject thenRow = null!, buyButton = null!;
    public Image coin = null!;

    private Action<bool>? answer;
    private int left, leftAfter;
    private GameTask? payment;

    public bool IsOpen() => Object.Active;

    public void Ask(StoreProduct product, Action<bool> answer)
    {
        SoundManager.Instance.PlaySound("menuOpen.ogg");
        this.answer = answer;
        payment = null;
        coin.Object.Active = false;
        var user = UserManager.Instance.user;
        left = StoreWeek.Left(user.PracticeOrders, SharedManager.CurrentTime());
        var cents = (int)(product.Amount * 100);
        // The first membership costs nothing.
        if (product.Id == StoreCatalog.Membership && user.VipExpiryDate <= XmlValues.OriginDate) cents = 0;
        leftText.Text = StoreWeek.Text(left);
        nameText.Text = NameOf(product.Id);
        priceText.Text = "- " + StoreWeek.Text(cents);
        leftAfter = Math.Max(0, left - cents);
        thenText.Text = StoreWeek.Text(leftAfter);
        // The button is hidden if the server would refuse the purchase.
        var now = SharedManager.CurrentTime();
        var reason = StoreWeek.PurchaseObstacle(user.PracticeOrders, cents, now);
        buyButton.Active = reason == null;
        thenRow.Active = reason == null;
        noteText.Text = reason != null && StoreWeek.EnoughAgain(user.PracticeOrders, cents, now) is { } date
            ? "You will have enough for this in {0}.".Filled(
                SharedManager.ConvertTimeToString((int)Math.Ceiling((date - now).TotalSeconds)))
            : (reason ?? "This is a practice store. Nothing is charged, now or later.").Translate();
        Object.Active = true;
    }

    private static string NameOf(string productId)
    {
        if (BankMenuPanel.vorazirPackNamesDict.TryGetValue(productId, out var pack)) return pack.Translate();
        return productId switch
        {
            StoreCatalog.Membership => "Membership".Translate(),
            StoreCatalog.SeasonPass => "Premium Pass".Translate(),
            _ => PromotionManager.GetPromotionDesignByID(IAPManager.currentPurchasePromotionDesignId)?.Title
                ?? "Offer".Translate(),
        };
    }

    /// <summary>
    /// Closes the dialog when its offer has ended. A player who paid after that would get something else, or less.
    /// </summary>
    public static void Withdraw()
    {
        if (World.Current.Find<PracticeStoreDialog>() is { } dialog && dialog.IsOpen()) dialog.Close(yes: false);
    }

    public void Answer(bool yes)
    {
        if (payment != null) return;
        SoundManager.Instance.PlaySound("Click.ogg");
        if (yes && left > leftAfter) payment = Run(Pay());
        else Close(yes);
    }

    /// <summary>A coin hops into the piggy bank, and the sum counts down.</summary>
    private IEnumerator<Wait> Pay()
    {
        coin.Object.Active = true;
        Motion.Count(coin, 0, 1, HopTime, way => coin.Object.AnchoredPosition = Vector2.Lerp(CoinFrom, CoinTo, way)
            + new Vector2(0, MathF.Sin(way * MathF.PI) * HopHeight));
        yield return Wait.Seconds(HopTime);
        coin.Object.Active = false;
        Motion.Count(leftText, left, leftAfter, CountTime, cents => leftText.Text = StoreWeek.Text((int)cents));
        yield return Wait.Seconds(CountTime);
        payment = null;
        Close(yes: true);
    }

    private void Close(bool yes)
    {
        payment?.Stop();
        payment = null;
        Object.Active = false;
        var done = answer;
        answer = null;
        done?.Invoke(yes);
    }

    protected override void OnKey(Key key)
    {
        // If nothing can be bought, these keys also close the dialog.
        var buys = key is Key.Return or Key.KeypadEnter;
        if ((buys || QVSKeyBindings.Leaves(key)) && AlertController.TakeKey(this)) Answer(buys && buyButton.Active);
    }
}
