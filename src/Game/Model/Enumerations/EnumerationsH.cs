/*
 * Names suspicious-play markers as combinable bits, and hazard and history kinds as single
 * choices.
 */
namespace Quorvane.Game;

/// <summary>
/// MultipleAccounts with TooManyBattles is 2 + 4 = 6; zero is unnamed.
/// </summary>
[Flags]
public enum HackType
{
    TransferVorazir = 1, MultipleAccounts = 2, TooManyBattles = 4, NoBattleAfterQuize = 8, TooManyUnattempQuize = 16,
}

public enum HazardCategory
{
    None, Initial, Interval,
}

public enum HazardType
{
    None, EMP, Fire, Freeze,
}

public enum HistoryType
{
    Unknown, SystemAverageCredits, ItemPrices, UserTrophy, UserVorazir, ItemsInCirculation, AllianceTrophy,
}
