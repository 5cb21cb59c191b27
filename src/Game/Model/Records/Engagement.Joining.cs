namespace Quorvane.Game;

/// <summary>Who may still come to the war.</summary>
public partial class Engagement
{
    public const string EndObstacle = "This engagement is completed.", StrangerObstacle = "You are not eligible to join this engagement!";

    public DateTime EndOfJoining
    {
        get
        {
            var (settings, seconds) = (CurrentPlayer.Instance.Settings, SecondsOf(EngagementType));
            return StartDate.AddSeconds(seconds * (EngagementType == EngagementType.Raid ? settings.RaidJoinPeriodModifier : settings.InvasionJoinPeriodModifier));
        }
    }

    /// <summary>0 for those that no fleet begins.</summary>
    public static int SecondsOf(EngagementType type) => type switch
    {
        EngagementType.Raid => CurrentPlayer.Instance.Settings.EngagementRaidDuration,
        EngagementType.Invasion => CurrentPlayer.Instance.Settings.EngagementInvasionDuration,
        _ => 0,
    };

    /// <summary>For which side a fleet fights.</summary>
    public EngagementSide? SideOf(int fleet) => fleet == 0 ? null
        : DefendingAllianceId == fleet ? EngagementSide.Defender : AttackingAllianceId == fleet ? EngagementSide.Attacker : null;

    public EngagementGroup? GroupOf(int fleet) => SideOf(fleet) switch
    {
        EngagementSide.Attacker => AttackingEngagementGroup,
        EngagementSide.Defender => DefendingEngagementGroup,
        _ => null,
    };

    /// <summary>Who has joined a war waits before the next one, longer than that war lasts.</summary>
    public static string? PauseObstacle(QVUser player) => player.EngagementCooldownEndDate <= SharedManager.CurrentTime() ? null
        : player.EngagementEndDate > SharedManager.CurrentTime() ? "You are already participating in another engagement!"
        : "You cannot join any Engagements at this time.";

    /// <summary>Why the player can't join any more, wherever the ship is.</summary>
    public string? JoinObstacle(QVUser player, int fleet, int power) => DurationRemaining <= 0 ? EndObstacle
        : PauseObstacle(player) is { } pause ? pause
        : EndOfJoining <= SharedManager.CurrentTime() ? "You are too late to join this engagement."
        : GroupOf(fleet)?.PlaceObstacle(power);

    /// <summary>Why the player can't join yet.</summary>
    public string? ArrivalObstacle(QVShip? ship, int fleet) => ship is not { IsTraveling: false } || ship.DestinationStarSystemId != StarSystemId
            ? "You must first travel to this star system before you can join this engagement!"
        : SideOf(fleet) == null ? StrangerObstacle
        : null;
}
