namespace Quorvane.Game;

public partial class SituationDesign : QVObject
{
    public int SituationDesignId { get; set; }
    public string SituationName { get; set; } = "";
    public string SituationDescription { get; set; } = "";
    public int IconSpriteId { get; set; }
    public SituationType SituationType { get; set; }
    public ChangeType ChangeType { get; set; }
    public TriggerType TriggerType { get; set; }

    /// <summary>The size of the change: a percentage, points, seconds, or the id of what comes.</summary>
    public string ChangeArgumentString { get; set; } = "";
    public string RequirementString { get; set; } = "";
    [OrNoDate] public DateTime FromDate { get; set; } = XmlValues.OriginDate;
    [OrNoDate] public DateTime EndDate { get; set; } = XmlValues.OriginDate;

    /// <summary>Not used.</summary>
    public int Flags { get; set; }

    /// <summary>How many times it can happen to a player in a day; 0 sets no limit.</summary>
    public int DailyOccurrenceLimit { get; set; }

    /// <summary>The chance in percent that it happens when it could.</summary>
    public int Chance { get; set; }

    public SpriteDesign? IconSprite => Designs.Find<SpriteDesign>(IconSpriteId);

    /// <summary>
    /// The reason why the situation can't begin. Two that change the same thing exclude each other, but one of the
    /// player's own can be renewed.
    /// </summary>
    public string? BeginObstacle(IEnumerable<Situation> known) => known.Any(Conflicts)
        ? "You cannot use this item while there is another active situation event of the same type." : null;

    private bool Conflicts(Situation other)
    {
        var canBeRenewed =
            other.SituationDesignId == SituationDesignId && other.SituationCategory == SituationCategory.User;
        return other.IsActive && other.SituationDesign?.ChangeType == ChangeType && !canBeRenewed;
    }

    /// <summary>Takes over a newer version, so that records which refer to this one see it.</summary>
    public void MapFrom(SituationDesign other)
    {
        SituationDesignId = other.SituationDesignId;
        SituationName = other.SituationName;
        SituationDescription = other.SituationDescription;
        IconSpriteId = other.IconSpriteId;
        SituationType = other.SituationType;
        ChangeType = other.ChangeType;
        TriggerType = other.TriggerType;
        ChangeArgumentString = other.ChangeArgumentString;
        RequirementString = other.RequirementString;
        FromDate = other.FromDate;
        EndDate = other.EndDate;
        Flags = other.Flags;
        DailyOccurrenceLimit = other.DailyOccurrenceLimit;
        Chance = other.Chance;
    }
}
