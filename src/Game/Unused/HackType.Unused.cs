/*
 * Combines by bitwise or, one bit per name: 5 is TransferVorazir with TooManyBattles.
 */
namespace Quorvane.Game;

[Flags]
public enum HackType
{
    TransferVorazir = 1, MultipleAccounts = 2, TooManyBattles = 4, NoBattleAfterQuize = 8, TooManyUnattempQuize = 16,
}
