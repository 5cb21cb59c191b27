namespace Quorvane.Game;

/// <summary>A fleet of players.</summary>
[XmlName("Alliance")]
public partial class QVAlliance : QVObject
{
    public int AllianceId { get; set; }
    public string AllianceName { get; set => field = SharedManager.StripUnsupportedUnicodeChars(value); } = "";
    public int AllianceSpriteId { get; set; }
    public int MinTrophyRequired { get; set; }
    public int MinScoreContribution { get; set; }
    public bool RequiresApproval { get; set; }
    public int ChannelId { get; set; }
    public int Trophy { get; set; }
    public string AllianceCountryCode { get; set; } = "";
    public string AllianceDescription
    {
        get;
        set => field = SharedManager.ParseLinebreaks(SharedManager.StripUnsupportedUnicodeChars(value));
    } = "";
    public bool EnableWars { get; set; }
    public int NumberOfMembers { get; set; }

    /// <summary>The place in the list of fleets. Once it is known, 0 doesn't replace it.</summary>
    public int Ranking
    {
        get;
        set
        {
            if (value > 0) field = value;
        }
    }

    /// <summary>The id of the starbase's account; 0 while the fleet has no starbase.</summary>
    public int AllianceShipUserId { get; set; }

    /// <summary>The money that can be spent aboard the starbase.</summary>
    public int Credits { get; set; }

    /// <summary>The end of the time in which the starbase can't be raided.</summary>
    [OrNoDate]
    public DateTime ImmunityDate { get; set => field = XmlValues.WholeSecond(value); } = XmlValues.OriginDate;

    public int Score { get; set; }
    public int DivisionDesignId { get; set; }
    public int ChampionshipScore { get; set; }

    /// <summary>
    /// Whether the world's own captains run the fleet. Players can't change its members or settings then.
    /// </summary>
    public bool IsOfCaptains { get; set; }

    public const int MaxMembers = 100, MembersForStarbase = 10;

    public static string? StarbaseObstacle(IEnumerable<QVUser> members) =>
        members.Count(static member => member.AllianceMembership > AllianceMembership.Candidate) < MembersForStarbase
            ? "You need at least 10 approved members in your Fleet to build a Starbase."
            : null;

    /// <summary>The seconds until the immunity ends; below 0 after it.</summary>
    public double ImmunityTimeRemaining => (ImmunityDate - SharedManager.CurrentTime()).TotalSeconds;

    /// <summary>The newest announcement in the player's own fleet.</summary>
    public QVMessage? LatestAllianceAnnouncement => MessageManager.Instance.allianceMessageDict.Values
        .Where(message => message.ActivityType == ActivityType.AllianceAnnouncement && message.AllianceId == AllianceId)
            .MaxBy(static message => message.MessageId);

    /// <summary>
    /// The place among the fleets of all divisions in a tournament's finals, by division and then score. Otherwise 0.
    /// </summary>
    public int AllianceRanking => AllianceId == 0 || !TournamentManager.IsLastTournamentPhase ? 0
        : 1 + AllianceManager.Instance.GetTopAlliances().Where(static fleet => fleet.DivisionDesignId != 0)
            .OrderBy(static fleet => fleet.DivisionDesignId).ThenByDescending(static fleet => fleet.Score).ToList()
            .FindLastIndex(fleet => fleet.AllianceId == AllianceId);
}
