/*
 * Holds star battle gas amounts per level, Google purchase notification codes and a few small
 * sequential choices. The explicit numbers carry data or match an outside service, whereas the
 * others come from source order.
 */
namespace Quorvane.Game;

/// <summary>
/// The amount is the member's value, so look it up by name: Level9 and Level10 are both 90000, and
/// a cast from 90000 cannot tell them apart.
/// </summary>
public enum GasRewardsForStarBattle
{
    Level1 = 1000, Level2 = 1500, Level3 = 2500, Level4 = 6000, Level5 = 20000, Level6 = 40000, Level7 = 70000, Level8 = 80000,
    Level9 = 90000, Level10 = 90000, Level11 = 100000, Level12 = 100000, Level13 = 100000,
}

public enum GenderType
{
    Unknown, Male, Female,
}

public enum GenerationFlags
{
    None,
}

public enum GoogleOneTimeProductNotificationType
{
    ONE_TIME_PRODUCT_PURCHASED = 1, ONE_TIME_PRODUCT_CANCELED = 2,
}

/// <summary>
/// The numbers are those Google Play sends in its subscription notifications, so they must not be
/// renumbered; zero matches no member.
/// </summary>
public enum GoogleSubscriptionNotificationType
{
    SUBSCRIPTION_RECOVERED = 1, SUBSCRIPTION_RENEWED = 2, SUBSCRIPTION_CANCELED = 3, SUBSCRIPTION_PURCHASED = 4,
    SUBSCRIPTION_ON_HOLD = 5, SUBSCRIPTION_IN_GRACE_PERIOD = 6, SUBSCRIPTION_RESTARTED = 7,
    SUBSCRIPTION_PRICE_CHANGE_CONFIRMED = 8, SUBSCRIPTION_DEFERRED = 9, SUBSCRIPTION_PAUSED = 10,
    SUBSCRIPTION_PAUSE_SCHEDULE_CHANGED = 11, SUBSCRIPTION_REVOKED = 12, SUBSCRIPTION_EXPIRED = 13,
}

public enum GridType
{
    None, Normal, Resource,
}

public enum GuideType
{
    None, BuyRoom, BuyCharacter, UpgradeRoom, UpgradeCharacter, BuyShip, PVP, StartGuide,
}
