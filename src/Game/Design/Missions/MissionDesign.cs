namespace Quorvane.Game;

public partial class MissionDesign : QVObject
{
    public int MissionDesignId { get; set; }
    public string MissionTitle { get; set; } = "";
    public string MissionDescription { get; set; } = "";
    public int RequiredMissionDesignId { get; set; }
    public int MinShipLevel { get; set; }

    /// <summary>The highest ship level that may play it. It must be given: with 0 nobody may.</summary>
    public int MaxShipLevel { get; set; }

    /// <summary>
    /// 0 sets no limit. A mission that has one, and can be played again, counts as a mission of the day in tasks.
    /// </summary>
    public int MaxAttemptsPerDay { get; set; }

    /// <summary>Whether players who have completed it can't play it again.</summary>
    public bool IsSinglePlay { get; set; }

    /// <summary>Not used: <see cref="Condition"/> decides.</summary>
    public string RequirementString { get; set; } = "";
    [OrNoDate] public DateTime AvailableFrom { get; set; } = XmlValues.OriginDate;

    /// <summary>The end of the mission. It must be given: without a date the mission is over.</summary>
    [OrNoDate] public DateTime AvailableTo { get; set; } = XmlValues.OriginDate;

    /// <summary>
    /// 1 opens the mission every day, 2 every second day from <see cref="AvailableFrom"/> on. The map offers it on the
    /// other days, too, but the server refuses it then, and with 0 always.
    /// </summary>
    public int AvailableEveryXDays { get; set; }

    /// <summary>Not used.</summary>
    public int StoryAnimationId { get; set; }

    /// <summary>The pages of the story, with bars between them.</summary>
    [XmlName("StoryDescription")] public string StoryTextString { get; set; } = "";
    public int BackgroundSpriteId { get; set; }

    /// <summary>
    /// What the mission requires, such as "shiplevel>=5". "isVip=1" in it shows it as one for members.
    /// </summary>
    public string Condition { get; set; } = "";

    /// <summary>Not used.</summary>
    public int AuthorUserId { get; set; }

    /// <summary>The chance in percent that a surprise comes once it has been drawn.</summary>
    public int Chance { get; set; }

    /// <summary>The seconds that must have passed since the last draw of any surprise.</summary>
    public int MinDurationSinceLastEvent { get; set; }

    /// <summary>The surprise's weight in the draw at a login; with 0 it never comes.</summary>
    public int Weight { get; set; }

    /// <summary>
    /// The sum of: 1 hides the mission until its condition is met, 2 asks the ship to travel to its star, 4 shows it on
    /// the map before its star is explored, without its name, 8 lets damaged ships begin, 16 makes it a vote.
    /// </summary>
    public int Flags { get; set; }

    /// <summary>
    /// A surprise comes by letter, an exploration is a gift of its star, a hybrid is a surprise and on the map.
    /// </summary>
    [XmlName("MissionDesignType")] public MissionDesignType MissionType { get; set; }

    /// <summary>Not used.</summary>
    public MissionDesignStatus MissionDesignStatus { get; set; }
    public int StarSystemId { get; set; }

    /// <summary>The percentage of its star that must have been explored.</summary>
    public int ExplorationPercentage { get; set; }
    [XmlName("Metadata")] public string MetadataString { get; set; } = "";
    [XmlName("InstantMissionEvents")] public List<QVMissionEvent> MissionEvents { get; set; } = [];
}
