
/*
 * Describes a season whose dates move forward by whole rounds when it repeats. The fields from and
 * end keep the dates as they were set, while FromDate, EndDate, Duration and Round work with the
 * dates of the current round, through DaysToRound. Rewards and metadata arrive as text and are
 * parsed when read, by way of the Meaning fields. Sprites and the highest reward are looked up in
 * Designs by id. MapFrom takes over a selection of another season's values.
 */
namespace Quorvane.Game;

/// <summary>A time-limited battle pass.</summary>
public class SeasonDesign : QVObject
{
    /// <summary>
    /// Both fields are used without being initialized, so Meaning is a value type. Don't make them
    /// readonly: Set and Forget would then work on a temporary copy.
    /// </summary>
    private Meaning<List<QVResourceGroup>> rewards;
    private Meaning<SeasonDesignMetadata> metadata;
    /// <summary>
    /// The dates as set, without any rounds added. The property setters write here directly, but
    /// the getters add DaysToRound, so a value read from FromDate may differ from the one assigned.
    /// </summary>
    private DateTime from = new(1970, 1, 1), end = new(1970, 1, 1);

    public int SeasonDesignId { get; set; }
    public string SeasonName { get; set; } = "";
    public string SeasonDescription { get; set; } = "";

    /// <summary>Not used.</summary>
    public SeasonType SeasonType { get; set; }
    public int? IconSpriteId { get; set; }
    public string RequirementString { get; set; } = "";

    /// <summary>
    /// The start of the round whose end lies ahead. It changes when the round ends, so a countdown keeps the date with
    /// which it began.
    /// </summary>
    public DateTime FromDate { get => from.AddDays(DaysToRound); set => from = value; }
    /// <summary>
    /// Moves by the same number of days as FromDate, so a round keeps the season's length.
    /// </summary>
    public DateTime EndDate { get => end.AddDays(DaysToRound); set => end = value; }

    /// <summary>The season's dates in the player's language, such as "30.11.2026 - 28.12.2026".</summary>
    public string Duration => $"{FromDate.ToShortDateText()} - {EndDate.ToShortDateText()}";

    /// <summary>The days after which the season begins again; 0 for one that comes only once.</summary>
    public int RepeatDays { get; set; }
    public string Metadata { get; set; } = "";
    public string SubTitle { get; set; } = "";
    public int? SeasonSpriteId { get; set; }
    public int? BackgroundSpriteId { get; set; }
    public int? TitleSpriteId { get; set; }
    public int? CloseButtonSpriteId { get; set; }
    public int? ButtonSpriteId { get; set; }
    public int? TextFrameSpriteId { get; set; }
    public string PrologueDescription { get; set; } = "";
    public int? BannerSpriteId { get; set; }
    public int? BannerBackgroundSpriteId { get; set; }
    public string RewardString { get; set; } = "";
    public int? SubtitleSpriteId { get; set; }

    /// <summary>Not used.</summary>
    public string PremiumRewardString { get; set; } = "";

    /// <summary>Not used.</summary>
    public string RepeatRewardString { get; set; } = "";

    /// <summary>
    /// Counted from end for both dates. With RepeatDays at 28 and two rounds past, the dates move
    /// by 56 days; with RepeatDays at 0 the product is 0 and they stay as set.
    /// </summary>
    private int DaysToRound => Availability.RoundsSince(end, RepeatDays) * RepeatDays;

    /// <summary>A number that differs with each round of each season.</summary>
    public int Round => (int)(FromDate - DateTime.UnixEpoch).TotalDays;

    /// <summary>
    /// The sprites are looked up again at each read, so a changed id takes effect at once. Callers
    /// have to be ready for null.
    /// </summary>
    public SpriteDesign? IconSprite => Designs.Find<SpriteDesign>(IconSpriteId);
    public SpriteDesign? SeasonSprite => Designs.Find<SpriteDesign>(SeasonSpriteId);
    public SpriteDesign? BackgroundSprite => Designs.Find<SpriteDesign>(BackgroundSpriteId);
    public SpriteDesign? CloseButtonSprite => Designs.Find<SpriteDesign>(CloseButtonSpriteId);
    public SpriteDesign? TitleSprite => Designs.Find<SpriteDesign>(TitleSpriteId);
    public SpriteDesign? ButtonSprite => Designs.Find<SpriteDesign>(ButtonSpriteId);
    public SpriteDesign? TextFrameSprite => Designs.Find<SpriteDesign>(TextFrameSpriteId);
    public SpriteDesign? BannerSprite => Designs.Find<SpriteDesign>(BannerSpriteId);
    public SpriteDesign? BannerBackgroundSprite => Designs.Find<SpriteDesign>(BannerBackgroundSpriteId);
    public SpriteDesign? SubtitleSprite => Designs.Find<SpriteDesign>(SubtitleSpriteId);

    /// <summary>
    /// Reads RewardString itself, so a list assigned to Rewards has no effect here.
    /// </summary>
    public QVResourceGroup? FreeGift => RewardText.FirstNew(RewardString);

    [NotXml]
    public List<QVResourceGroup>? Rewards
    {
        // Empty text gives null, not an empty list, so callers must check before looping.
        get => rewards.Of(RewardString, static text => string.IsNullOrEmpty(text) ? null : RewardText.Read(text));
        // Leaves RewardString as it is; the text and an assigned list can differ.
        set => rewards.Set(value);
    }

    /// <summary>The reward of the highest tier; among equal ones the first.</summary>
    public RewardDesign? HighestRewardDesign =>
        Designs.All<RewardDesign>().Where(r => r.SeasonDesignId == SeasonDesignId)
            .MaxBy(static r => r.BattlePassTierIndex);

    public SeasonDesignMetadata? SeasonDesignMetadata =>
        metadata.Of(Metadata, QVJsonObject.Create<SeasonDesignMetadata>);

    /// <summary>
    /// Copies just the values listed. Metadata, SubTitle, PrologueDescription and the sprite ids
    /// other than IconSpriteId keep what this object had, and a new property isn't copied until it
    /// is added here.
    /// </summary>
    public virtual void MapFrom(SeasonDesign seasonDesign)
    {
        SeasonDesignId = seasonDesign.SeasonDesignId;
        SeasonName = seasonDesign.SeasonName;
        SeasonDescription = seasonDesign.SeasonDescription;
        SeasonType = seasonDesign.SeasonType;
        IconSpriteId = seasonDesign.IconSpriteId;
        RequirementString = seasonDesign.RequirementString;
        RewardString = seasonDesign.RewardString;
        // Takes the fields, not the properties, whose getters would add the rounds passed so far.
        // The copy thus counts its rounds from the same dates as the source.
        from = seasonDesign.from;
        end = seasonDesign.end;
        RepeatDays = seasonDesign.RepeatDays;
        // RewardString has just changed, so the list held for the earlier text must go; the next
        // read of Rewards then starts from the new one.
        rewards.Forget();
    }

    /// <summary>
    /// Calls the virtual method, so an override in a derived class applies here too.
    /// </summary>
    public void MapFromClient(SeasonDesign seasonDesign) => MapFrom(seasonDesign);
}
