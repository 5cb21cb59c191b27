/*
 * Holds promotion options as bits, so that one promotion can combine several.
 */
namespace Quorvane.Game;

[Flags]
public enum PromotionDesignFlag
{
    None = 0, ShowSplash = 1, ShowBadge = 2, Stacks = 4, SinglePurchase = 8, SinglePurchasePerDay = 16,
    IsLateSeasonPromotion = 32,
}
