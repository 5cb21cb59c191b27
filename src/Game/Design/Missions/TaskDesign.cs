using Quorvane.Engine;

namespace Quorvane.Game;

public partial class TaskDesign : QVObject
{
    /// <summary>The progress that all players have made together, by the start of the round.</summary>
    private readonly Dictionary<DateTime, int> globalProgress = [];
    private Meaning<List<QVResourceGroup>> rewards;

    public int TaskDesignId { get; set; }
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";
    public int IconSpriteId { get; set; }
    public TaskCategory TaskCategory { get; set; }
    public ObjectiveType ObjectiveType { get; set; }

    /// <summary>
    /// Which actions count: for battle reports a value of the report, such as "EnemyCrewDeaths", for destroyed ships
    /// the race. Otherwise it is empty.
    /// </summary>
    public string ObjectiveArgument { get; set; } = "";
    public int ObjectiveAmount { get; set; }

    /// <summary>The start of the first round.</summary>
    [XmlName("AvailableFrom")][OrNoDate] public DateTime FirstFrom { get; set; } = XmlValues.OriginDate;

    /// <summary>The end of the last round. It must be given: without a date the task is over.</summary>
    [XmlName("AvailableTo")][OrNoDate] public DateTime LastTo { get; set; } = XmlValues.OriginDate;

    /// <summary>The days after which the task starts again; 0 for one that comes only once.</summary>
    public int RepeatDays { get; set; }

    /// <summary>The days at the start of each round in which the task is only announced.</summary>
    public int OpensAfterDays { get; set; }

    /// <summary>The lowest ship level that gets the task. Tasks for higher levels are listed first.</summary>
    public int MinShipLevel { get; set; }

    public string RewardString { get; set; } = "";

    /// <summary>Not used.</summary>
    public string RewardDistributionString { get; set; } = "";

    /// <summary>Not used.</summary>
    public int Flags { get; set; }

    /// <summary>The progress that all players have made together in the present round.</summary>
    public int GlobalProgress { get => GlobalProgressOf(RoundFrom); set => globalProgress[RoundFrom] = value; }

    /// <summary>The only season in which a task of the pass is given; 0 for all.</summary>
    public int SeasonDesignId { get; set; }

    public TaskDesign() { }

    /// <summary>Makes a stand-in for a design that isn't in the tables.</summary>
    public TaskDesign(int taskDesignId)
    {
        TaskDesignId = taskDesignId;
        Name = Unknown.Name("Objective");
        Description = Unknown.Description("Objective");
        IconSpriteId = Unknown.SpriteId;
    }

    /// <summary>The start of the present round.</summary>
    public DateTime RoundFrom => RepeatDays > 0 && Clock.Current.Utc > FirstFrom
        ? FirstFrom.AddDays(Math.Floor((Clock.Current.Utc - FirstFrom).TotalDays / RepeatDays) * RepeatDays)
        : FirstFrom;

    public DateTime AvailableFrom => RoundFrom.AddDays(OpensAfterDays);
    public DateTime AvailableTo
    {
        get
        {
            var endOfRound = RoundFrom.AddDays(RepeatDays);
            return RepeatDays > 0 && endOfRound < LastTo ? endOfRound : LastTo;
        }
    }

    public SpriteDesign? IconSprite => Designs.Find<SpriteDesign>(IconSpriteId);
    public List<QVResourceGroup> RewardItems => rewards.Of(RewardString, RewardText.Read)!;
    public bool IsAllianceTask => TaskCategory == TaskCategory.Fleet;
    public bool IsBattlePassTask =>
        TaskCategory is >= TaskCategory.BattlePassDaily and <= TaskCategory.BattlePassDailyReroll;

    /// <summary>
    /// Whether a reward that wasn't collected comes by letter once the next round has begun. This applies to tasks that
    /// each player does alone.
    /// </summary>
    public bool SendsReward =>
        RepeatDays > 0 && !IsBattlePassTask && TaskCategory is not (TaskCategory.Fleet or TaskCategory.Global);

    /// <summary>The end of the time in which the reward of this round can be collected.</summary>
    public DateTime PurgeDate => AvailableTo.AddDays(CurrentPlayer.Instance.TaskGracePeriod);
    public bool IsPurged => CurrentPlayer.Instance.TaskGracePeriod > 0 && PurgeDate < Clock.Current.Utc;

    /// <summary>
    /// The progress of all players in a round. Each round counts for itself, since a reward of the last one may still
    /// be waiting.
    /// </summary>
    public int GlobalProgressOf(DateTime round) => globalProgress.GetValueOrDefault(KnownRound(round));

    /// <summary>Raises the progress of all players. It never goes down, since news may arrive late.</summary>
    public void RaiseGlobalProgress(DateTime round, int progress) =>
        globalProgress[KnownRound(round)] = Math.Max(GlobalProgressOf(round), progress);

    /// <summary>A task that doesn't repeat has a single round, whatever date a record of it names.</summary>
    private DateTime KnownRound(DateTime round) => RepeatDays > 0 ? round : RoundFrom;

    /// <summary>
    /// Takes over a newer version. Rewards that it leaves out stay, and the progress of all players never goes down.
    /// </summary>
    public void MapFrom(TaskDesign other)
    {
        var progress = Math.Max(GlobalProgress, other.GlobalProgress);
        TaskDesignId = other.TaskDesignId;
        Name = other.Name;
        Description = other.Description;
        IconSpriteId = other.IconSpriteId;
        TaskCategory = other.TaskCategory;
        ObjectiveType = other.ObjectiveType;
        ObjectiveArgument = other.ObjectiveArgument;
        ObjectiveAmount = other.ObjectiveAmount;
        RepeatDays = other.RepeatDays;
        OpensAfterDays = other.OpensAfterDays;
        MinShipLevel = other.MinShipLevel;
        FirstFrom = other.FirstFrom;
        LastTo = other.LastTo;
        Flags = other.Flags;
        SeasonDesignId = other.SeasonDesignId;
        if (other.RewardString.Length > 0) RewardString = other.RewardString;
        RewardDistributionString = other.RewardDistributionString;
        GlobalProgress = progress;
    }
}
