using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A fleet's progress on a task.</summary>
public class AllianceTask : QVObject
{
    public int AllianceTaskId { get; set; }
    public int TaskDesignId { get; set; }
    public int AllianceId { get; set; }
    public int ProgressValue { get; set; }
    public DateTime UpdateDate { get; set; } = new(2000, 1, 1);

    /// <summary>
    /// The round to which the record belongs, if the task is repeated. Each round has a record of its own, since a
    /// reward that was earned can wait.
    /// </summary>
    [OrNoDate] public DateTime BeginDate { get; set; } = XmlValues.OriginDate;

    public TaskDesign? TaskDesign => Designs.Find<TaskDesign>(TaskDesignId);
    public bool HasExpired => TaskDesign is { } design && Clock.Current.Utc > design.AvailableTo;
    public bool HasStarted => TaskDesign is { } design && design.AvailableFrom < Clock.Current.Utc;
    public bool IsTemplate =>
        TaskDesign?.TaskCategory is TaskCategory.BattlePassDailyTemplate or TaskCategory.BattlePassSeasonTemplate;

    public bool IsOf(int taskDesignId, int allianceId, DateTime round) =>
        TaskDesignId == taskDesignId && AllianceId == allianceId && (BeginDate == round || TaskDesign?.RepeatDays == 0);

    public virtual void MapFrom(AllianceTask qvTask)
    {
        TaskDesignId = qvTask.TaskDesignId;
        AllianceId = qvTask.AllianceId;
        ProgressValue = qvTask.ProgressValue;
    }
}
