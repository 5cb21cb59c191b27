/*
 * Runs the practice store, where a purchase takes two calls about one StoreOrder. Order checks the
 * wish, books it against the week's limit and hands out a secret; Purchase accepts that secret as
 * the receipt and has Purchases.Deliver credit the order, whose Verdict then stays.
 * PurchasePromotion stands apart: it charges offers that are paid in the game at once, without an
 * order.
 */
using System.Globalization;
using System.Security.Cryptography;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Purchases in the practice store: first an order, then its receipt. What a player can't have is refused when it is
/// ordered; what was ordered arrives.
/// </summary>
internal static class Till
{
    /// <summary>
    /// The key makes the call repeatable: a known one skips the checks and the limit, and only the
    /// secret is replaced.
    /// </summary>
    [Action("/StoreService/Order")]
    public static Reply Order(Ask ask)
    {
        var key = ask.Text("key");
        var productId = ask.Text("productId");
        var offerId = ask.Int("promotionDesignId", 0);
        if (key.Length is 0 or > 64) throw new Refusal("This order can't be read.");
        var order = Find(ask, key);
        if (order == null)
        {
            if (StoreCatalog.Find(productId) is not { } product) throw new Refusal("The store doesn't have this.");
            Check(ask, product, offerId);
            order = new StoreOrder { ProductId = product.Id, PromotionDesignId = offerId, Key = key, Date = ask.Now };
            // The first membership begins with a free week, so its order costs nothing.
            var isFirstMembership = product.Id == StoreCatalog.Membership && !WasMember(ask.Player)
                && !ask.World.All<StoreOrder>(ask.PlayerId)
                    .Exists(static other => other.ProductId == StoreCatalog.Membership);
            order.Cents = isFirstMembership ? 0 : (int)(product.Amount * 100);
            if (!ask.Options.IsStoreOpenhanded)
            {
                // The order takes its share of the week's limit now, not when it is credited, so
                // that several open orders can't exceed it together. Purchase gives the share back
                // if the delivery fails.
                Refusal.If(StoreWeek.PurchaseObstacle(ask.Player.PracticeOrders, order.Cents, ask.Now));
                if (order.Cents > 0)
                    ask.Player.PracticeOrders = StoreWeek.With(ask.Player.PracticeOrders, order.Cents, ask.Now);
            }
            ask.Save(ask.Player);
        }
        // A game that asks again never got the old secret, so it gets a new one.
        var secret = Convert.ToHexString(RandomNumberGenerator.GetBytes(16));
        // Only the hash is kept, so the secret itself is in this reply alone, and a new one makes
        // the one before it useless.
        order.SecretHash = Secret.Hash(secret);
        ask.Save(order);
        return new Reply().With("secret", secret);
    }

    /// <summary>Credits an order once; a second call gets the same verdict.</summary>
    [Action("/UserService/PurchaseVorazir4")]
    public static Reply Purchase(Ask ask)
    {
        var order = Find(ask, ask.Text("transactionKey")) ?? TestOrder(ask);
        if (order == null || order.ProductId != ask.Text("productId")
                || order.SecretHash != Secret.Hash(ask.Text("secret", "")))
            throw new Refusal("This receipt isn't genuine.");
        // An empty Verdict means undecided. Once it is set the delivery is skipped, so a repeated
        // call doesn't bring the goods twice.
        if (order.Verdict.Length == 0)
        {
            order.Verdict = Purchases.Deliver(ask, order) is { } failure
                ? ((int)failure).ToString(CultureInfo.InvariantCulture)
                : StoreOrder.Credited;
            if (order.Verdict != StoreOrder.Credited)
                ask.Player.PracticeOrders = StoreWeek.Without(ask.Player.PracticeOrders, order.Cents, order.Date);
            ask.Save(ask.Player);
            // A test order is saved here for the first time; from then on Find knows its
            // transactionKey.
            ask.Save(order);
            // Members have one more task of the day. It begins with the purchase.
            Due.Settle(ask);
            if (order.Verdict == StoreOrder.Credited) return new Reply("PurchaseVorazir") { ask.Player };
        }
        // Reached by repeated calls and also by a first delivery that has just failed, whose
        // verdict is the error's number as text.
        var (text, code) = order.Verdict == StoreOrder.Credited
            ? ("This purchase is already in your account.", ErrorCode.AlreadyVerifiedReceipt)
            : ("You can have this only once.", (ErrorCode)int.Parse(order.Verdict, CultureInfo.InvariantCulture));
        return new Reply("PurchaseVorazir") { ask.Player }
            .With("errorMessage", ask.World.Designs.Translated(text, ask.Player.LanguageKey))
            .With("errorCode", (int)code);
    }

    /// <summary>
    /// The order of a test payment. Where these are allowed a purchase needs neither order nor receipt.
    /// </summary>
    private static StoreOrder? TestOrder(Ask ask)
    {
        if (!ask.World.Designs.Settings.IsFlagEnabled(SettingFlags.AllowTestPaymentInDevelopment) || ask.Has("secret")
                || StoreCatalog.Find(ask.Text("productId")) is not { } product)
            return null;
        var offer = ask.Int("promotionDesignId", 0);
        Check(ask, product, offer);
        // Cents stays 0, so a test order takes nothing from the week's limit.
        return new StoreOrder
        {
            ProductId = product.Id, PromotionDesignId = offer, Key = ask.Text("transactionKey"), Date = ask.Now,
            SecretHash = Secret.Hash("")
        };
    }

    /// <summary>An offer that is paid in the game.</summary>
    [Action("/UserService/PurchasePromotion")]
    public static Reply PurchasePromotion(Ask ask)
    {
        var id = ask.Int("promotionDesignId");
        ask.Check(ask.Time, id, ask.LoginToken, Configuration.ChecksumKey);
        // A CostString that isn't empty marks an offer paid in the game. Check demands an empty
        // one, so no offer can be bought both ways.
        if (Designs.Find<QVPromotionDesign>(id) is not { CostString.Length: > 0 } offer || !IsOpen(ask, offer))
            throw new Refusal("This offer has ended.");
        ask.Pay(offer.CostItems);
        Purchases.Bring(ask, offer, ask.Now);
        ask.Save(ask.Player);
        // Read after the payment, so that the game gets the stocks that are left. Other currencies
        // give null, which OfType drops.
        var stocks = offer.CostItems.Select(part => part.resourceType switch
        {
            CurrencyType.Mineral => ask.Item(QVResourceGroup.MineralItemDesignId),
            CurrencyType.Gas => ask.Item(QVResourceGroup.GasItemDesignId),
            CurrencyType.Item => ask.Item(part.resourceId),
            _ => null,
        });
        return new Reply { ask.Player, stocks.OfType<QVMainItem>() };
    }

    /// <summary>Whether the player is a member or has ever been one.</summary>
    public static bool WasMember(QVUser player) => player.VipExpiryDate > XmlValues.OriginDate;

    /// <summary>
    /// Without an offer only packs, subscriptions and the season pass are sold; with one, the
    /// product must be the one that the offer names in PackId. Deliver looks for a pass again,
    /// since two orders can both get through here.
    /// </summary>
    private static void Check(Ask ask, StoreProduct product, int offerId)
    {
        if (offerId == 0)
        {
            if (!product.IsPack && product.Type != StoreProductType.Subscription
                    && product.Id != StoreCatalog.SeasonPass)
                throw new Refusal("This offer has ended.");
        }
        else if (Designs.Find<QVPromotionDesign>(offerId) is not { CostString: "" } offer || offer.PackId != product.Id
                || !IsOpen(ask, offer))
            throw new Refusal("This offer has ended.");
        if (product.Id == StoreCatalog.Membership && ask.Player.IsVIP) throw new Refusal("You are already a member.");
        if (product.Id == StoreCatalog.SeasonPass && Seasons.HasPass(ask))
            throw new Refusal("You already have this.");
    }

    private static bool IsOpen(Ask ask, QVPromotionDesign offer) =>
        offer.IsAvailable(ask.Player, ask.ShipOrNull) && offer.IsPurchasable;

    /// <summary>
    /// Only the player's own orders are searched, so the same key from two players means two
    /// orders.
    /// </summary>
    private static StoreOrder? Find(Ask ask, string key) =>
        ask.World.All<StoreOrder>(ask.PlayerId).Find(order => order.Key == key);
}
