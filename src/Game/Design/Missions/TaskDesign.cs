using Quorvane.Engine;

namespace Quorvane.Game;

public partial class TaskDesign : QVObject
{
    private readonly Dictionary<DateTime, int> together = [];
    private Meaning<List<QVResourceGroup>> rewards;

    public int TaskDesignId { get; set; }
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";
    public int IconSpriteId { get; set; }
    public TaskCategory TaskCategory { get; set; }
    public ObjectiveType ObjectiveType { get; set; }
    public string ObjectiveArgument { get; set; } = "";
    public int ObjectiveAmount { get; set; }

    [XmlName("AvailableFrom")] [OrNoDate] public DateTime FirstFrom { get; set; } = XmlValues.OriginDate;
    [XmlName("AvailableTo")] [OrNoDate] public DateTime LastTo { get; set; } = XmlValues.OriginDate;

    /// <summary>After so many days it begins anew; 0 for a task that comes once.</summary>
    public int RepeatDays { get; set; }

    /// <summary>So many days of each round players only see that it is to come.</summary>
    public int OpensAfterDays { get; set; }

    /// <summary>Smaller ships can't do it, and aren't asked to.</summary>
    public int MinShipLevel { get; set; }

    public string RewardString { get; set; } = "";
    public string RewardDistributionString { get; set; } = "";
    public int Flags { get; set; }

    /// <summary>What all players have done together in the round that runs.</summary>
    public int GlobalProgress { get => GlobalProgressOf(RoundFrom); set => together[RoundFrom] = value; }
    public int SeasonDesignId { get; set; }

    public TaskDesign() { }

    /// <summary>Takes the place of an unknown one.</summary>
    public TaskDesign(int taskDesignId) =>
        (TaskDesignId, Name, Description, IconSpriteId) = (taskDesignId, Unknown.Name("Objective"), Unknown.Description("Objective"), Unknown.SpriteId);

    /// <summary>When the round that runs began.</summary>
    public DateTime RoundFrom => RepeatDays > 0 && Clock.Current.Utc > FirstFrom
        ? FirstFrom.AddDays(Math.Floor((Clock.Current.Utc - FirstFrom).TotalDays / RepeatDays) * RepeatDays) : FirstFrom;

    public DateTime AvailableFrom => RoundFrom.AddDays(OpensAfterDays);
    public DateTime AvailableTo => RepeatDays > 0 && RoundFrom.AddDays(RepeatDays) is var end && end < LastTo ? end : LastTo;

    public SpriteDesign? IconSprite => Designs.Find<SpriteDesign>(IconSpriteId);
    public List<QVResourceGroup> RewardItems => rewards.Of(RewardString, RewardText.Read)!;
    public bool IsAllianceTask => TaskCategory == TaskCategory.Fleet;
    public bool IsBattlePassTask => TaskCategory is >= TaskCategory.BattlePassDaily and <= TaskCategory.BattlePassDailyReroll;

    /// <summary>Each player works for it alone: a reward that wasn't taken comes by letter once the next round has begun.</summary>
    public bool SendsReward => RepeatDays > 0 && !IsBattlePassTask && TaskCategory is not (TaskCategory.Fleet or TaskCategory.Global);

    /// <summary>Until then the reward of this round can be collected.</summary>
    public DateTime PurgeDate => AvailableTo.AddDays(CurrentPlayer.Instance.TaskGracePeriod);
    public bool IsPurged => CurrentPlayer.Instance.TaskGracePeriod > 0 && PurgeDate < Clock.Current.Utc;

    /// <summary>Each round counts for itself: a reward of the last one may still wait.</summary>
    public int GlobalProgressOf(DateTime round) => together.GetValueOrDefault(RepeatDays > 0 ? round : RoundFrom);

    /// <summary>News may come late, so it never goes back.</summary>
    public void RaiseGlobalProgress(DateTime round, int progress) => together[RepeatDays > 0 ? round : RoundFrom] = Math.Max(GlobalProgressOf(round), progress);

    /// <summary>Takes over a newer version. What it doesn't reward anew stays, and the progress of all players never goes back.</summary>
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
