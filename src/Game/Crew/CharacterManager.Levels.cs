namespace Quorvane.Game;

public sealed partial class CharacterManager
{
    /// <summary>The research that lets crew be merged, in both ways.</summary>
    public const int MergeResearch = 212;
    public const string MergeNeedsLevels =
        "Both must have reached level {0}. Crew can only get that far on the largest ship.";

    /// <summary>The special ability works from this level on.</summary>
    public const int SuperPowerLevel = 10;

    /// <summary>How many levels a crew member may have for each level of its ship.</summary>
    public const int LEVELS_PER_SHIP = 4;

    private const int LegendaryFactor = 3;

    private static readonly int[] experiencePointEnumCached = [.. Enum.GetValues<ExperiencePoint>()
        .Select(static points => (int)points).Order()];

    /// <summary>Crew learns more on each larger ship, and everything on the largest.</summary>
    public static int MaxLevelOn(int shipLevel) =>
        shipLevel < ShipManager.HighestLevelForShipDesigns ? shipLevel * LEVELS_PER_SHIP : MAX_CHARACTER_LEVEL;

    /// <summary>The total experience that a level requires.</summary>
    public static int GetXPRequired(int level, Rarity rarity) =>
        experiencePointEnumCached[Math.Clamp(level - 1, 0, experiencePointEnumCached.Length - 1)]
        * (rarity == Rarity.Legendary ? LegendaryFactor : 1);
}
