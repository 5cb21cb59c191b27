namespace Quorvane.Game;

public partial class AchievementDesign : QVObject
{
    private Meaning<List<QVResourceGroup>> rewards;

    public int AchievementDesignId { get; set; }
    public string AchievementTitle { get; set; } = "";

    /// <summary>Not used.</summary>
    public string AchievementOriginalTitle { get; set; } = "";
    public string AchievementDescription { get; set; } = "";
    public string AchievementKey { get; set; } = "";

    /// <summary>The number to reach, or the id of the collection to complete.</summary>
    public int AchievementGoal { get; set; }
    [UnknownAs(AchievementType.Mining)] public AchievementType AchievementType { get; set; } = AchievementType.Mining;
    public GuideType GuideType { get; set; }

    /// <summary>The id of the room or crew design to which the guide leads.</summary>
    public int GuideArgument { get; set; }

    /// <summary>The achievement before it in its chain; 0 for the first.</summary>
    public int ParentAchievementDesignId { get; set; }

    /// <summary>Whether it is listed only once it has been reached.</summary>
    public bool IsHidden { get; set; }
    public int RootAchievementDesignId { get; set; }
    public int OrderIndex { get; set; }
    public int SpriteId { get; set; }
    public int RibbonSpriteId { get; set; }

    /// <summary>Not used.</summary>
    public bool IsTemporary { get; set; }
    public string RewardString { get; set; } = "";

    public AchievementDesign() { }

    /// <summary>Makes a stand-in for a design that isn't in the tables.</summary>
    public AchievementDesign(int achievementDesignId)
    {
        AchievementDesignId = achievementDesignId;
        SpriteId = Unknown.SpriteId;
        AchievementTitle = Unknown.Name("Achievement");
        AchievementDescription = Unknown.Description("Achievement");
        AchievementGoal = 999;
    }

    public SpriteDesign? Sprite => Designs.Find<SpriteDesign>(SpriteId);
    public SpriteDesign? RibbonSprite => Designs.Find<SpriteDesign>(RibbonSpriteId);

    /// <summary>
    /// The goal of the achievement. For a collection it is the number of crew members that belong to it.
    /// </summary>
    public int Goal => AchievementType == AchievementType.Collection
        ? Designs.All<CharacterDesign>().Where(crew => crew.CollectionDesignId == AchievementGoal)
                .DistinctBy(static crew => crew.RootCharacterDesignId).Count()
        : AchievementGoal;

    /// <summary>The achievement's place in its chain, from 1.</summary>
    public int Level =>
        Chain.From(this, static d => Designs.Find<AchievementDesign>(d.ParentAchievementDesignId)).Count();
    public List<QVResourceGroup> RewardStringParsed => rewards.Of(RewardString, RewardText.Read)!;
}
