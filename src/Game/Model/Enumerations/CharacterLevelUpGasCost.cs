/*
 * Keeps the gas cost of each level as the member's number, so a cast reads it: (int)Level10 is
 * 3000. Level1 and Level2 are both 0 and thus equal, so a level cannot be told from that value.
 */
namespace Quorvane.Game;

public enum CharacterLevelUpGasCost
{
    Level1 = 0, Level2 = 0, Level3 = 25, Level4 = 50, Level5 = 100, Level6 = 200, Level7 = 500, Level8 = 1000,
    Level9 = 2000, Level10 = 3000, Level11 = 4500, Level12 = 6000, Level13 = 10000, Level14 = 20000, Level15 = 30000,
    Level16 = 35000, Level17 = 65000, Level18 = 80000, Level19 = 95000, Level20 = 110000, Level21 = 130000,
    Level22 = 160000, Level23 = 180000, Level24 = 200000, Level25 = 240000, Level26 = 270000, Level27 = 310000,
    Level28 = 350000, Level29 = 390000, Level30 = 430000, Level31 = 480000, Level32 = 540000, Level33 = 590000,
    Level34 = 650000, Level35 = 720000, Level36 = 780000, Level37 = 850000, Level38 = 930000, Level39 = 1000000,
    Level40 = 1100000, Level41 = 1200000, Level42 = 1300000, Level43 = 1400000, Level44 = 1500000,
}
