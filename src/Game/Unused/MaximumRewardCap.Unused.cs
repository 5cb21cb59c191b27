/*
 * Keeps an amount per level as the enum's number. Level1 and Level2 share 60, so a number doesn't
 * always lead back to one level.
 */
namespace Quorvane.Game;

public enum MaximumRewardCap
{
    Level1 = 60, Level2 = 60, Level3 = 360, Level4 = 2040, Level5 = 7200, Level6 = 15000, Level7 = 28000,
    Level8 = 32500, Level9 = 60000, Level10 = 77000, Level11 = 100000, Level12 = 120000, Level13 = 120000,
}
