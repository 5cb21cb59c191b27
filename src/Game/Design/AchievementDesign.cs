/*
 * Holds the data of one achievement, without logic of its own. Other records, such as the parent,
 * the root and the sprites, are referred to by plain ids.
 */
namespace Quorvane.Game;

public partial class AchievementDesign : QVObject
{
    public int AchievementDesignId { get; set; }
    public string AchievementTitle { get; set; } = "";
    public string AchievementOriginalTitle { get; set; } = "";
    public string AchievementDescription { get; set; } = "";
    public string AchievementKey { get; set; } = "";
    public int AchievementGoal { get; set; }
    /// <summary>
    /// Starts as Mining, the same value that the attribute names; change both together.
    /// </summary>
    [UnknownAs(AchievementType.Mining)] public AchievementType AchievementType { get; set; } = AchievementType.Mining;
    public GuideType GuideType { get; set; }
    public int GuideArgument { get; set; }
    /// <summary>
    /// Code that follows these links upwards must allow for a loop, as Chain.From does.
    /// </summary>
    public int ParentAchievementDesignId { get; set; }
    public bool IsHidden { get; set; }
    public int RootAchievementDesignId { get; set; }
    public int OrderIndex { get; set; }
    public int SpriteId { get; set; }
    public int RibbonSpriteId { get; set; }
    public bool IsTemporary { get; set; }
    public string RewardString { get; set; } = "";
}
