/*
 * Holds percentages by level, falling from 20 to 10 at Level11 and constant after that.
 */
namespace Quorvane.Game;

public enum RewardPercentage
{
    Level1 = 20, Level2 = 19, Level3 = 18, Level4 = 17, Level5 = 16, Level6 = 15, Level7 = 14, Level8 = 13, Level9 = 12,
    Level10 = 11, Level11 = 10, Level12 = 10, Level13 = 10,
}
