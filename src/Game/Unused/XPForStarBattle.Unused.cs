/*
 * Stores an amount per level as the enum's number; Level12 and Level13 share 300.
 */
namespace Quorvane.Game;

public enum XPForStarBattle
{
    Level1 = 100, Level2 = 105, Level3 = 110, Level4 = 115, Level5 = 120, Level6 = 125, Level7 = 130, Level8 = 135,
    Level9 = 140, Level10 = 150, Level11 = 200, Level12 = 300, Level13 = 300,
}
