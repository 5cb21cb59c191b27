/*
 * Keeps an amount per level as the enum's number. Levels 8 and 9 share 100000, so a number doesn't
 * always lead back to one level.
 */
namespace Quorvane.Game;

public enum MineralRewardsForStarBattle
{
    Level1 = 2000, Level2 = 3000, Level3 = 5000, Level4 = 8000, Level5 = 25000, Level6 = 50000, Level7 = 90000,
    Level8 = 100000, Level9 = 100000, Level10 = 110000, Level11 = 110000, Level12 = 120000, Level13 = 120000,
}
