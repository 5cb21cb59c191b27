namespace Quorvane.Game;

/// <summary>The server's answer to a purchase, and what it brought.</summary>
/// <param name="Error">Null on success.</param>
/// <param name="AmountGained">Premium currency.</param>
/// <param name="PromotionDesigns">The offers that the payment may have been for, when the server can't tell.</param>
public sealed record PurchaseVerdict(QVServerMessage? Error, int AmountGained, ErrorCode ErrorCode,
    int PromotionDesignId, List<QVPromotionDesign> PromotionDesigns)
{
    /// <summary>The server won't change its mind: the store may forget the purchase.</summary>
    public bool IsSettled => Error == null || ErrorCode is ErrorCode.AlreadyVerifiedReceipt
        or ErrorCode.PurchaseNotMetRequirement or ErrorCode.PurchaseOnceOnlyError or ErrorCode.PurchaseAlreadyRewarded;
}
