namespace Quorvane.Game;

/// <summary>The conditions for joining the war.</summary>
public partial class Engagement
{
    public const string EndObstacle = "This engagement is completed.",
        StrangerObstacle = "You are not eligible to join this engagement!";

    public DateTime EndOfJoining
    {
        get
        {
            var (settings, seconds) = (CurrentPlayer.Instance.Settings, SecondsOf(EngagementType));
            return StartDate.AddSeconds(seconds * (EngagementType == EngagementType.Raid
                ? settings.RaidJoinPeriodModifier
                : settings.InvasionJoinPeriodModifier));
        }
    }

    /// <summary>The length of a war in seconds; 0 for types that no fleet begins.</summary>
    public static int SecondsOf(EngagementType type) => type switch
    {
        EngagementType.Raid => CurrentPlayer.Instance.Settings.EngagementRaidDuration,
        EngagementType.Invasion => CurrentPlayer.Instance.Settings.EngagementInvasionDuration,
        _ => 0,
    };

    /// <summary>The side for which a fleet fights; null if it doesn't.</summary>
    public EngagementSide? SideOf(int fleet)
    {
        if (fleet == 0) return null;
        if (DefendingAllianceId == fleet) return EngagementSide.Defender;
        return AttackingAllianceId == fleet ? EngagementSide.Attacker : null;
    }

    public EngagementGroup? GroupOf(int fleet) => SideOf(fleet) switch
    {
        EngagementSide.Attacker => AttackingEngagementGroup,
        EngagementSide.Defender => DefendingEngagementGroup,
        _ => null,
    };

    /// <summary>
    /// The reason why the player has to wait for the next war. The pause after joining one is longer
    /// than the war itself.
    /// </summary>
    public static string? PauseObstacle(QVUser player)
    {
        var now = SharedManager.CurrentTime();
        if (player.EngagementCooldownEndDate <= now) return null;
        return player.EngagementEndDate > now
            ? "You are already participating in another engagement!"
            : "You cannot join any Engagements at this time.";
    }

    /// <summary>The reason why the player can't join any more, wherever the ship is.</summary>
    public string? JoinObstacle(QVUser player, int fleet, int power)
    {
        if (DurationRemaining <= 0) return EndObstacle;
        if (PauseObstacle(player) is { } pause) return pause;
        if (EndOfJoining <= SharedManager.CurrentTime()) return "You are too late to join this engagement.";
        return GroupOf(fleet)?.PlaceObstacle(power);
    }

    /// <summary>The reason why the player can't join yet: the ship isn't there.</summary>
    public string? ArrivalObstacle(QVShip? ship, int fleet)
    {
        if (ship is not { IsTraveling: false } || ship.DestinationStarSystemId != StarSystemId)
            return "You must first travel to this star system before you can join this engagement!";
        return SideOf(fleet) == null ? StrangerObstacle : null;
    }
}
