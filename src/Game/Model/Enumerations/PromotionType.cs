/*
 * Classifies promotions. The numbers follow from the positions, so appending keeps the existing
 * ones.
 */
namespace Quorvane.Game;

public enum PromotionType
{
    None, Offer, VIP, WebPromotion, DailyDealOffer, ValueOffer, Code, NonPremiumDailyDealOffer, ThemeActivity,
    LevelGift, MonthlyCard, BoostingGift, NewcomerTheme, NewcomerGift, WebExternal, WelcomeBack,
}
