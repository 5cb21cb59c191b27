/*
 * Keeps each level's gas reward as the member's number, so a cast gives the amount: Level4 is
 * 6000. Some levels share a number, so an amount doesn't always tell the level.
 */
namespace Quorvane.Game;

public enum GasRewardsForStarBattle
{
    Level1 = 1000, Level2 = 1500, Level3 = 2500, Level4 = 6000, Level5 = 20000, Level6 = 40000, Level7 = 70000,
    Level8 = 80000, Level9 = 90000, Level10 = 90000, Level11 = 100000, Level12 = 100000, Level13 = 100000,
}
