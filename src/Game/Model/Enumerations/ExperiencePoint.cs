/*
 * Tabulates experience points per level, with the amount as the member's value.
 */
namespace Quorvane.Game;

/// <summary>
/// The values rise strictly, so each belongs to one level. For 500 points the highest entry not
/// above it is Level3 (360), since Level4 stands at 810.
/// </summary>
public enum ExperiencePoint
{
    Level1 = 0, Level2 = 90, Level3 = 360, Level4 = 810, Level5 = 1440, Level6 = 2250, Level7 = 3270, Level8 = 4500,
    Level9 = 5940, Level10 = 7590, Level11 = 9450, Level12 = 11580, Level13 = 13980, Level14 = 16650, Level15 = 19590,
    Level16 = 22800, Level17 = 26340, Level18 = 30210, Level19 = 34410, Level20 = 38940, Level21 = 43800,
    Level22 = 49020, Level23 = 54600, Level24 = 60540, Level25 = 66840, Level26 = 73500, Level27 = 80550,
    Level28 = 87990, Level29 = 95820, Level30 = 104040, Level31 = 112650, Level32 = 121680, Level33 = 131130,
    Level34 = 141000, Level35 = 151290, Level36 = 162000, Level37 = 173160, Level38 = 184770, Level39 = 196830,
    Level40 = 209340, Level41 = 310170, Level42 = 326550, Level43 = 343440, Level44 = 360840,
}
