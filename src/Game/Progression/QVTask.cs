using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The player's progress with a task.</summary>
[XmlName("Task")]
public partial class QVTask : QVObject
{
    public int TaskId { get; set; }
    public int TaskDesignId { get; set; }
    public int UserId { get; set; }
    public int ProgressValue { get; set; }
    public bool Collected { get; set; }

    /// <summary>The round to which the record belongs, if the task is repeated.</summary>
    [OrNoDate] public DateTime BeginDate { get; set; } = XmlValues.OriginDate;

    public TaskDesign? TaskDesign => Designs.Find<TaskDesign>(TaskDesignId);

    /// <summary>The progress of the player's fleet, for tasks on which all members work together.</summary>
    public AllianceTask? AllianceTask => Designs.All<AllianceTask>()
        .FirstOrDefault(task => task.IsOf(TaskDesignId, CurrentPlayer.Instance.AllianceId, BeginDate));

    /// <summary>The progress of all who work on the task: the player, the fleet or all players.</summary>
    public int Progress => TaskDesign?.TaskCategory switch
    {
        TaskCategory.Global => TaskDesign.GlobalProgressOf(BeginDate),
        TaskCategory.Fleet => AllianceTask?.ProgressValue ?? 0,
        _ => ProgressValue,
    };

    public bool HasStarted => TaskDesign?.AvailableFrom < Clock.Current.Utc;
    public bool HasExpired => TaskDesign?.AvailableTo < Clock.Current.Utc;
    public bool IsTemplate =>
        TaskDesign?.TaskCategory is TaskCategory.BattlePassDailyTemplate or TaskCategory.BattlePassSeasonTemplate;
    public bool IsComplete => TaskDesign is { } design && Progress >= design.ObjectiveAmount
        && (!design.IsAllianceTask || AllianceTask != null);

    /// <summary>The end of the time in which the reward can be collected. It is shorter for an earlier round.</summary>
    public DateTime PurgeDate => TaskDesign is { RepeatDays: > 0 } design && BeginDate < design.RoundFrom
        ? BeginDate.AddDays(design.RepeatDays + CurrentPlayer.Instance.TaskGracePeriod)
        : TaskDesign?.PurgeDate ?? BeginDate;

    public bool IsPurged => CurrentPlayer.Instance.TaskGracePeriod > 0 && PurgeDate < Clock.Current.Utc;

    /// <summary>Whether the task is done, and its reward can still be collected.</summary>
    public bool IsCollectable => IsComplete && !Collected && !IsPurged;

    public bool IsAvailable
    {
        get
        {
            if (IsCollectable) return true;
            if (Collected || !HasStarted || HasExpired) return false;
            return TaskDesign?.IsAllianceTask != true || CurrentPlayer.Instance.AllianceId != 0;
        }
    }

    /// <summary>The frame of the task's card.</summary>
    public SpriteDesign? ButtonFrameSprite => SpriteDesign.ByKey(ButtonFrameKey);

    private string ButtonFrameKey
    {
        get
        {
            if (TaskDesign?.TaskCategory == TaskCategory.Global) return "NewBankWindow2";
            if (IsComplete && !Collected) return "TaskCompleteFrame";
            return TaskDesign?.IsAllianceTask == true ? "FleetObjectiveFrame" : "profile_background_frame";
        }
    }

    public void MapFrom(QVTask other)
    {
        TaskDesignId = other.TaskDesignId;
        UserId = other.UserId;
        ProgressValue = other.ProgressValue;
        Collected = other.Collected;
        BeginDate = other.BeginDate;
    }
}
