namespace Quorvane.Game;

/// <summary>One step of a mission: a page of story, a battle, an adventure or a vote, and its place among the other steps.</summary>
[XmlName("MissionEvent")]
public partial class QVMissionEvent : QVObject
{
    public int MissionEventId { get; set; }
    public int MissionDesignId { get; set; }
    public int RewardItemQuantity1 { get; set; }
    public int RewardItemQuantity2 { get; set; }

    /// <summary>Of the draw among steps without a title; 0 is never drawn.</summary>
    public int PercentWeight { get; set; }

    /// <summary>Lines that are told before and after it, separated by "|".</summary>
    public string StartDescription { get; set; } = "";
    public string EndDescription { get; set; } = "";

    /// <summary>Of its battle, in seconds.</summary>
    public int TimeLimit { get; set; }

    /// <summary>Can be completed once.</summary>
    public bool IsSinglePlay { get; set; }
    public int Flags { get; set; }
    public MissionEventType MissionEventType { get; set; }
    public RequirementType RequirementType { get; set; }
    public int RequirementArgument { get; set; }

    /// <summary>An adventure's waves; for a vote "situation:" with the design that it is for; for a battle the captain who defends.</summary>
    public string EventXmlString { get; set; } = "";

    /// <summary>What the choice is called; steps without a title are drawn.</summary>
    public string Title { get; set; } = "";

    /// <summary>The event that it follows; 0 for one that opens the mission.</summary>
    public int ParentMissionEventId { get; set; }
    [XmlName("BackgroundId")] public int BackgroundDesignId { get; set; }
    public int StartAnimationId { get; set; }
    public int ShipId { get; set; }
    public int EndAnimationId { get; set; }
    public int RewardItemDesignId1 { get; set; }
    public int RewardItemDesignId2 { get; set; }
    public int CharacterDesignId { get; set; }
    public int RoomDesignId { get; set; }
    public int BackgroundSpriteId { get; set; }
    public string RewardString { get; set; } = "";
    public string RequirementString { get; set; } = "";
    public string CostString { get; set; } = "";
}
