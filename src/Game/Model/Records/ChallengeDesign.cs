using System.Text.Json;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A timed competition with lives, a fee, prizes, and an objective that is judged by battle reports.</summary>
public partial class ChallengeDesign : QVObject
{
    public const string ALL_CHALLENGEDESIGNS_CACHE = "allChallengeDesigns";

    /// <summary>Worse than any score that a player can have, where less is better.</summary>
    private const int WorstScore = 9999999;

    private DateTime start = Clock.Current.DeviceUtc, end = Clock.Current.DeviceUtc;
    private Meaning<ChallengeDesignMetadata> metadata;
    private Meaning<List<QVRequirementSet>> requirements;
    private Meaning<List<QVResourceGroup>> rewards;
    private Meaning<List<ChallengeRewardMetadata>> bands;

    public ChallengeDesign() { }

    /// <summary>Makes a stand-in for a design that isn't in the table.</summary>
    public ChallengeDesign(int requestedId)
    {
        ChallengeDesignId = requestedId;
        Name = Unknown.Name("Challenge");
        Description = Unknown.Description("Challenge");
        ButtonAnimationId = 0;
        PosterSpriteId = Unknown.SpriteId;
        StartDate = XmlValues.OriginDate;
        EndDate = XmlValues.OriginDate;
    }

    public int ChallengeDesignId { get; set; }
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";

    /// <summary>Not used.</summary>
    public int ChallengeArgument { get; set; }

    /// <summary>The wins that complete the challenge.</summary>
    public int ChallengeScoringArgument { get; set; }

    /// <summary>The defeats after which the challenge is over; in a war game the attempts without a fee.</summary>
    public int Lives { get; set; } = 3;

    /// <summary>The Vorazir it costs to join; in a war game, to make each further attempt.</summary>
    public int EntryFee { get; set; }

    /// <summary>Not used.</summary>
    public int BasePrize { get; set; }

    /// <summary>Not used.</summary>
    public int MinBattlePrize { get; set; }

    /// <summary>Not used.</summary>
    public int MaxBattlePrize { get; set; }

    /// <summary>The time limit of battles in frames, if <see cref="SpecialRuleType"/> sets one.</summary>
    public int SpecialRuleArgument { get; set; }

    /// <summary>Not used.</summary>
    public string OpponentShipIds { get; set; } = "";
    public int Flags { get; set; }
    /// <summary>
    /// An entry for each win, such as "vorazir:2|item:70". A war game has the JSON of its
    /// <see cref="ChallengeRewards"/> here, and nothing usable in <see cref="Rewards"/>.
    /// </summary>
    public string RewardString { get; set; } = "";
    public string RequirementString { get; set; } = "";
    [XmlName("ChallengeDesignMetadata")] public string ChallengeDesignMetadata { get; set; } = "";
    public string ObjectiveArgument { get; set; } = "";
    public string ObjectiveCondition { get; set; } = "";
    public string ScoreTitle { get; set; } = "";
    public SpecialRuleType SpecialRuleType { get; set; }

    /// <summary>Not used.</summary>
    public ChallengeScoringType ChallengeScoringType { get; set; }
    public ChallengeType ChallengeType { get; set; }
    public int? ButtonAnimationId { get; set; }

    /// <param name="won">The player's wins in this round.</param>
    public string? JoinObstacle(int won) => IsSinglePlay && won >= ChallengeScoringArgument
        ? "You have already completed this challenge. You can no longer participate again."
        : null;

    /// <summary>
    /// The start of the present round. It changes when the next round
    /// starts, so a countdown keeps the date with which it began.
    /// </summary>
    public DateTime StartDate { get => start.AddDays(DaysToRound); set => start = value; }
    public DateTime EndDate { get => end.AddDays(DaysToRound); set => end = value; }

    /// <summary>The days after which the challenge begins again; 0 for one that comes only once.</summary>
    public int RepeatDays { get; set; }
    public int? RootAchievementDesignId { get; set; }
    public int? PosterSpriteId { get; set; }

    [NotXml] public MissionDesignStatus ApprovalFlags { get; set; }

    private int DaysToRound => Math.Max(0, Availability.RoundsSince(start, RepeatDays) - 1) * RepeatDays;

    /// <summary>A number that differs with each round.</summary>
    public int Round => (int)(StartDate - DateTime.UnixEpoch).TotalDays;

    public bool IsRealTime => HasFlag(ChallengeFlags.IsRealTime);
    public bool IsFirstFree => HasFlag(ChallengeFlags.IsFirstFree);
    public bool IsSinglePlay => HasFlag(ChallengeFlags.IsSinglePlay);
    public bool IsManualCommandEnabled => HasFlag(ChallengeFlags.IsManualCommandEnabled);

    /// <summary>Whether the challenge can be looked at. Ladders stay for three days after their end.</summary>
    public bool IsAvailable => EndDate.AddDays(HasLadder ? 3 : 0) > Clock.Current.Utc;
    /// <summary>
    /// Whether the challenge has begun and can be looked at. A ladder is both active and expired for three days.
    /// </summary>
    public bool IsActive => IsAvailable && StartDate < Clock.Current.Utc;
    public bool IsExpired => EndDate < Clock.Current.Utc;
    public bool IsVisible =>
        IsAvailable && CurrentPlayer.Instance.ShipLevel >= (ChallengeMetadata?.MinDisplayLevel ?? 0);

    /// <summary>The fee for the next entry. It rises with each win in a row.</summary>
    public int ConvertedEntryFee => (int)(EntryFee * Math.Pow(1.2, CurrentPlayer.Instance.DailyChallengeWinStreak));

    /// <summary>The score of a player who has none yet.</summary>
    public int BaseScore
    {
        get
        {
            if (!HasFlag(ChallengeFlags.ScoreAscendingOrder)) return 0;
            var limit =
                SpecialRuleType == SpecialRuleType.BattleFramesLimit ? SpecialRuleArgument : DefaultTimeLimit;
            return ObjectiveArgument switch
            {
                "BattleFrames" => limit,
                "BattleTime" => limit / BattleFrameController.FRAME_SIZE,
                _ => WorstScore,
            };
        }
    }

    /// <summary>
    /// The fee to join now. If the first entry is free, the next one is free again after the player
    /// has joined another challenge.
    /// </summary>
    public int JoiningFee =>
        IsFirstFree && CurrentPlayer.Instance.User?.LastChallengeDesignId != ChallengeDesignId ? 0 : ConvertedEntryFee;

    public ChallengeDesignMetadata? ChallengeMetadata =>
        metadata.Of(ChallengeDesignMetadata, QVJsonObject.Create<ChallengeDesignMetadata>);
    public QVAnimation? ButtonQVAnimation => Designs.Find<QVAnimation>(ButtonAnimationId);
    public SpriteDesign? PosterSprite => Designs.Find<SpriteDesign>(PosterSpriteId);
    public List<QVRequirementSet> RequirementSets =>
        requirements.Of(RequirementString, QVRequirementSet.ParseRequirementSets)!;
    public bool RequirementsMet => CurrentPlayer.Instance.Meets(RequirementString);

    [NotXml]
    public List<QVResourceGroup>? Rewards
    {
        get => rewards.Of(RewardString, static text => string.IsNullOrEmpty(text) ? null : RewardText.Read(text));
        set => rewards.Set(value);
    }

    /// <summary>The rewards of a war game, by rank.</summary>
    public List<ChallengeRewardMetadata> ChallengeRewards => GetRewardString();

    /// <summary>Reads the bands of rewards from <see cref="RewardString"/>.</summary>
    public List<ChallengeRewardMetadata> GetRewardString() =>
        RewardString.Length == 0
            ? []
            : bands.Of(RewardString,
                static text => JsonSerializer.Deserialize<List<ChallengeRewardMetadata>>(text!, Json.Lenient))!;

    public bool HasFlag(int flag) => (flag & Flags) > 0;
    public bool HasFlag(ChallengeFlags flag) => HasFlag((int)flag);
}
