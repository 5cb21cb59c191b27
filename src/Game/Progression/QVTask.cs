namespace Quorvane.Game;

/// <summary>How far the player is with a task.</summary>
[XmlName("Task")]
public partial class QVTask : QVObject
{
    public int TaskId { get; set; }
    public int TaskDesignId { get; set; }
    public int UserId { get; set; }
    public int ProgressValue { get; set; }
    public bool Collected { get; set; }

    [NotXml] public TaskDesign? TaskDesign => Designs.Find<TaskDesign>(TaskDesignId);

    /// <summary>Done, and its reward is still there.</summary>
    public bool IsCollectable => TaskDesign is { IsPurged: false } design && ProgressValue >= design.ObjectiveAmount && !Collected;
}
