namespace Quorvane.Game;

/// <summary>
/// One step of a mission: a page of story, a battle, an adventure or a vote, and its place among the other steps.
/// </summary>
[XmlName("MissionEvent")]
public partial class QVMissionEvent : QVObject
{
    public int MissionEventId { get; set; }
    public int MissionDesignId { get; set; }

    /// <summary>Not used.</summary>
    public int RewardItemQuantity1 { get; set; }

    /// <summary>Not used.</summary>
    public int RewardItemQuantity2 { get; set; }

    /// <summary>The weight in a draw among steps without a title. In stories a step with 0 is never drawn.</summary>
    public int PercentWeight { get; set; }

    /// <summary>The lines before and after the step, separated by "|".</summary>
    public string StartDescription { get; set; } = "";
    public string EndDescription { get; set; } = "";

    /// <summary>The time limit of the step's battle, in seconds.</summary>
    public int TimeLimit { get; set; }

    /// <summary>Whether the step can be completed only once.</summary>
    public bool IsSinglePlay { get; set; }
    public int Flags { get; set; }
    public MissionEventType MissionEventType { get; set; }

    /// <summary>Not used.</summary>
    public RequirementType RequirementType { get; set; }

    /// <summary>Not used.</summary>
    public int RequirementArgument { get; set; }

    /// <summary>
    /// Data for the step: an adventure's waves; for a vote "situation:" with the design to vote for; for a battle the
    /// captain who defends.
    /// </summary>
    public string EventXmlString { get; set; } = "";

    /// <summary>The name of the choice. Steps without one are drawn.</summary>
    public string Title { get; set; } = "";

    /// <summary>The step before this one; 0 for one that opens the mission.</summary>
    public int ParentMissionEventId { get; set; }
    [XmlName("BackgroundId")] public int BackgroundDesignId { get; set; }
    public int StartAnimationId { get; set; }

    /// <summary>Not used.</summary>
    public int ShipId { get; set; }
    public int EndAnimationId { get; set; }

    /// <summary>Not used.</summary>
    public int RewardItemDesignId1 { get; set; }

    /// <summary>Not used.</summary>
    public int RewardItemDesignId2 { get; set; }

    /// <summary>Not used.</summary>
    public int CharacterDesignId { get; set; }

    /// <summary>Not used.</summary>
    public int RoomDesignId { get; set; }
    public int BackgroundSpriteId { get; set; }
    public string RewardString { get; set; } = "";
    public string RequirementString { get; set; } = "";
    public string CostString { get; set; } = "";
}
