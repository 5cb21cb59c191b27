namespace Quorvane.Game;

public partial class MissionDesign : QVObject
{
    public int MissionDesignId { get; set; }
    public string MissionTitle { get; set; } = "";
    public string MissionDescription { get; set; } = "";
    public int RequiredMissionDesignId { get; set; }
    public int MinShipLevel { get; set; }
    public int MaxShipLevel { get; set; }
    public int MaxAttemptsPerDay { get; set; }
    public bool IsSinglePlay { get; set; }
    public string RequirementString { get; set; } = "";
    [OrNoDate] public DateTime AvailableFrom { get; set; } = XmlValues.OriginDate;
    [OrNoDate] public DateTime AvailableTo { get; set; } = XmlValues.OriginDate;
    public int AvailableEveryXDays { get; set; }
    public int StoryAnimationId { get; set; }
    [XmlName("StoryDescription")] public string StoryTextString { get; set; } = "";
    public int BackgroundSpriteId { get; set; }
    public string Condition { get; set; } = "";
    public int AuthorUserId { get; set; }
    public int Chance { get; set; }
    public int MinDurationSinceLastEvent { get; set; }
    public int Weight { get; set; }
    public int Flags { get; set; }
    [XmlName("MissionDesignType")] public MissionDesignType MissionType { get; set; }
    public MissionDesignStatus MissionDesignStatus { get; set; }
    public int StarSystemId { get; set; }
    public int ExplorationPercentage { get; set; }
    [XmlName("Metadata")] public string MetadataString { get; set; } = "";
    [XmlName("InstantMissionEvents")] public List<QVMissionEvent> MissionEvents { get; set; } = [];
}
