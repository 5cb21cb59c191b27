namespace Quorvane.Game;

/// <summary>What follows from a mission's values: who can play it and when, and the choices of its story.</summary>
public partial class MissionDesign
{
    /// <summary>
    /// The id of the first mission, to which new players are led. It is offered at every star that has missions, until
    /// it is completed.
    /// </summary>
    public const int First = 1;

    private Meaning<List<QVRequirementSet>> requirements;
    private Meaning<MissionDesignMetadata> metadata;

    public MissionDesign() { }

    /// <summary>Makes a stand-in for a design that isn't in the tables.</summary>
    public MissionDesign(int missionDesignId)
    {
        MissionDesignId = missionDesignId;
        MissionTitle = Unknown.Name("Mission");
    }

    /// <summary>The pages of the story. An empty one is a page, too.</summary>
    [NotXml]
    public List<string> StoryTexts
    {
        get => StoryTextString.Length == 0 ? [] : [.. StoryTextString.Split('|')];
        set => StoryTextString = string.Join('|', value);
    }

    public SpriteDesign? BackgroundSprite => Designs.Find<SpriteDesign>(BackgroundSpriteId);
    public MissionDesignMetadata? Metadata => metadata.Of(MetadataString, QVJsonObject.Create<MissionDesignMetadata>);
    public List<QVRequirementSet> RequirementSets =>
        requirements.Of(RequirementString, QVRequirementSet.ParseRequirementSets)!;
    public bool RequirementsMet => CurrentPlayer.Instance.Meets(RequirementString);

    public bool IsHiddenUnlessMet => Has(MissionDesignFlag.HideWhenRequirementNotSatisfied);
    public bool IsVotingMission => Has(MissionDesignFlag.Votes);
    public bool IsForMembers => Condition.Contains("isVip=1", StringComparison.Ordinal);

    /// <summary>Whether only players at its star can play the mission.</summary>
    public bool IsGalaxyExclusive => Has(MissionDesignFlag.GalaxyExclusive);

    /// <summary>Whether a damaged ship can't begin the mission.</summary>
    public bool RequireHPCheck => !Has(MissionDesignFlag.DisableHPCheck);
    public bool ShowWhenUnexplored => Has(MissionDesignFlag.ShownWhenUnexplored) && StarSystemId != 0;
    public bool CanBeSurprise => MissionType is MissionDesignType.Surprise or MissionDesignType.Hybrid;

    public bool IsAvailable => Availability.IsWithin(AvailableFrom, AvailableTo)
        && Availability.IsOpenDay(AvailableFrom, AvailableEveryXDays) && IsForShipLevel;

    /// <summary>The number of the player's attempts today.</summary>
    public int Attempts => CurrentPlayer.Instance.User?.DailyMissionsAttempted.GetValueOrDefault(MissionDesignId) ?? 0;

    public bool HasValidAttempts => MaxAttemptsPerDay < 1 || Attempts < MaxAttemptsPerDay;

    public string? AttemptsObstacle =>
        HasValidAttempts ? null : "You have exceeded the daily limit for attempting this mission.";

    /// <summary>
    /// The reason why the mission can't begin yet: the ship isn't there. The first mission comes to the player.
    /// </summary>
    public string? ArrivalObstacle(QVShip? ship) =>
        ship is { IsTraveling: false } && (MissionDesignId == First || ship.DestinationStarSystemId == StarSystemId)
            ? null
            : "You must travel to this star system before you can attempt this mission.";

    public bool IsLocked => !IsForShipLevel || !CurrentPlayer.Instance.Meets(Condition)
        || CurrentPlayer.Instance.ExploredPercentage(StarSystemId) < ExplorationPercentage;

    private bool IsForShipLevel =>
        CurrentPlayer.Instance.ShipLevel >= MinShipLevel && CurrentPlayer.Instance.ShipLevel <= MaxShipLevel;

    /// <summary>The choices that open the mission.</summary>
    public List<QVMissionEvent> GetChildMissionEvents(bool checkRequirements = true) =>
        Choices(e => e.MissionDesignId == MissionDesignId && e.ParentMissionEventId == 0, checkRequirements);

    /// <summary>The choices that follow an event.</summary>
    public List<QVMissionEvent> GetChildMissionEventsOfMissionEvent(int parentEventId, bool checkRequirements = true) =>
        Choices(e => e.ParentMissionEventId == parentEventId, checkRequirements);

    private List<QVMissionEvent> Choices(Func<QVMissionEvent, bool> isOne, bool checkRequirements) =>
        MissionEvents.Where(isOne)
            .Where(e => !checkRequirements || CurrentPlayer.Instance.Meets(e.RequirementString))
            .DistinctBy(static e => e.MissionEventId).ToList();

    private bool Has(MissionDesignFlag flag) => (Flags & (int)flag) != 0;
}
