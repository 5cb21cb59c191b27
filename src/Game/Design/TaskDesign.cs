/*
 * Holds the data of one task design, which DesignTables.TaskDesigns identifies by TaskDesignId;
 * its texts start empty, not null.
 */
namespace Quorvane.Game;

public partial class TaskDesign : QVObject
{
    public int TaskDesignId { get; set; }
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";
    public int IconSpriteId { get; set; }
    public TaskCategory TaskCategory { get; set; }
    public ObjectiveType ObjectiveType { get; set; }
    public string ObjectiveArgument { get; set; } = "";
    public int ObjectiveAmount { get; set; }
    /// <summary>
    /// Starts at XmlValues.OriginDate, not at DateTime's own default, so a test for an unset date
    /// must compare with that value.
    /// </summary>
    [OrNoDate] public DateTime AvailableFrom { get; set; } = XmlValues.OriginDate;
    [OrNoDate] public DateTime AvailableTo { get; set; } = XmlValues.OriginDate;
    public string RewardString { get; set; } = "";
    public string RewardDistributionString { get; set; } = "";
    public int Flags { get; set; }
    public int GlobalProgress { get; set; }
    public int SeasonDesignId { get; set; }
}
