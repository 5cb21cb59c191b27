using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A fleet war over a star system, for a limited time.</summary>
public partial class Engagement : QVObject
{
    public int EngagementId { get; set; }
    public int AttackingEngagementGroupId { get; set; }
    public int DefendingEngagementGroupId { get; set; }
    public string AttackingEngagementGroupName { get; set; } = "";
    public string DefendingEngagementGroupName { get; set; } = "";
    public int? AttackingAllianceId { get; set; }
    public int? DefendingAllianceId { get; set; }
    public OutcomeType OutcomeType { get; set; } = OutcomeType.Waiting;
    public EngagementScoringType ScoringType { get; set; }
    public DateTime StartDate { get; set; } = new(2000, 1, 1);
    public DateTime EndDate { get; set; } = new(2000, 1, 1);
    public string RewardString { get; set; } = "";
    public int AttackingPoints { get; set; }
    public int DefendingPoints { get; set; }
    public EngagementType EngagementType { get; set; }
    public int? StarSystemId { get; set; }
    public EngagementGroup? AttackingEngagementGroup { get; set; }
    public EngagementGroup? DefendingEngagementGroup { get; set; }

    /// <summary>
    /// The hull of the starbase that has joined the defenders, as it was when the war began; 0 if there is none.
    /// </summary>
    public int StationShipDesignId { get; set; }

    /// <summary>The room with that starbase's missile, as it was when the war began; 0 if there is none.</summary>
    public int StationRoomDesignId { get; set; }

    /// <summary>The starbase's missile, which supports members who defend their star. Guards fight alone.</summary>
    public RoomDesign? SupportOf(EngagementGroupUser fighter) =>
        fighter.EngagementGroupId == DefendingEngagementGroupId && fighter.UserType != UserType.Mission
            ? Designs.Find<RoomDesign>(StationRoomDesignId)
            : null;

    /// <summary>The time until the end; negative after it.</summary>
    public TimeSpan DurationTimeSpan => EndDate - Clock.Current.Utc;
    public double DurationRemaining => DurationTimeSpan.TotalSeconds;

    public EngagementGroupUser? PlayerEngagementGroupUser => GetEngagementGroupUserByUserId(CurrentPlayer.Instance.Id);

    /// <summary>Finds a fighter by the player's id, first among the attackers.</summary>
    public EngagementGroupUser? GetEngagementGroupUserByUserId(int groupUserId) =>
        (AttackingEngagementGroup?.EngagementGroupUsers ?? [])
            .Concat(DefendingEngagementGroup?.EngagementGroupUsers ?? []).FirstOrDefault(u => u.UserId == groupUserId);

    public string EngagementTypeString => (EngagementType switch
    {
        EngagementType.Invasion => "Invasion",
        EngagementType.Raid => "Raid",
        _ => "Battle",
    }).Translate();

    /// <summary>The war's title, with the star system to which its marker on the map belongs.</summary>
    public string EngagementTitle =>
        Designs.All<QVSystemMarker>().FirstOrDefault(m => m.EngagementId == EngagementId) is { } marker
            ? TitleAt(Designs.Find<StarSystemDesign>(marker.NextStarSystemId)) : "Engagement".Translate();

    public string TitleAt(StarSystemDesign? place) => (EngagementType switch
    {
        EngagementType.Invasion => "Invasion of {0}",
        EngagementType.Raid => "Raid on {0}",
        _ => "Battle of {0}",
    }).Filled(place?.StarSystemTitle);
}
