/*
 * Gives the gas cost of each legendary character level as the member's number. Level1 costs
 * nothing, Level2 costs 200000, and each level from there to Level48 adds 50000: Level10 is 200000
 * + 8 * 50000 = 600000. Level49 repeats Level48's 2500000, so the number alone can't tell those
 * two apart.
 */
namespace Quorvane.Game;

public enum LegendaryCharacterLevelUpGasCost
{
    Level1 = 0, Level2 = 200000, Level3 = 250000, Level4 = 300000, Level5 = 350000, Level6 = 400000, Level7 = 450000,
    Level8 = 500000, Level9 = 550000, Level10 = 600000, Level11 = 650000, Level12 = 700000, Level13 = 750000,
    Level14 = 800000, Level15 = 850000, Level16 = 900000, Level17 = 950000, Level18 = 1000000, Level19 = 1050000,
    Level20 = 1100000, Level21 = 1150000, Level22 = 1200000, Level23 = 1250000, Level24 = 1300000, Level25 = 1350000,
    Level26 = 1400000, Level27 = 1450000, Level28 = 1500000, Level29 = 1550000, Level30 = 1600000, Level31 = 1650000,
    Level32 = 1700000, Level33 = 1750000, Level34 = 1800000, Level35 = 1850000, Level36 = 1900000, Level37 = 1950000,
    Level38 = 2000000, Level39 = 2050000, Level40 = 2100000, Level41 = 2150000, Level42 = 2200000, Level43 = 2250000,
    Level44 = 2300000, Level45 = 2350000, Level46 = 2400000, Level47 = 2450000, Level48 = 2500000, Level49 = 2500000,
}
