namespace Quorvane.Game;

public static class Constant
{
    /// <summary>The ship level from which seasons and the battle pass exist.</summary>
    public const int MinShipLevelForSeason = 3;

    /// <summary>A word that stands for a number in the rewards of a fleet gift.</summary>
    public const string FleetGiftVariable = "USD";
    public const string OldFleetGiftVariable = "number";

    public const int MIN_DESIGN_RANGE_ID = 0;
    public const int MAX_DESIGN_RANGE_ID = 1000000;
    public const int CN_MIN_DESIGN_RANGE_ID = 1000000;
    public const int CN_MAX_DESIGN_RANGE_ID = 2000000;
    public const int MIN_DATA_SYSTEM_RANGE_ID = 2000000000;
    public const int MAX_DATA_SYSTEM_RANGE_ID = 2147483647;
}
