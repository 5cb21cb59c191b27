namespace Quorvane.Game;

/// <summary>The player's fleet, and all calls about fleets.</summary>
public sealed partial class AllianceManager : SingletonManager<AllianceManager>
{
    private static readonly string[] Ranks = ["None", "Candidate", "Ensign", "Lieutenant", "Major", "Commander", "Vice Admiral", "Fleet Admiral"];

    /// <summary>The name of a rank, still to be translated.</summary>
    public static string GetMembershipString(AllianceMembership membership) => Ranks.ElementAtOrDefault((int)membership) ?? Ranks[0];

    /// <summary>The rank of a name, with or without blanks; none for an unknown one.</summary>
    public static AllianceMembership MembershipStringToEnum(string name) =>
        Enum.TryParse<AllianceMembership>(name.Replace(" ", "", StringComparison.Ordinal), out var rank) && Enum.IsDefined(rank) ? rank : AllianceMembership.None;

    /// <summary>The player is in no fleet any more.</summary>
    public void ResetCurrentAlliance()
    {
        var user = UserManager.Instance.user;
        (user.Alliance, user.AllianceId, user.AllianceName, user.AllianceSpriteId) = (null, 0, "", 0);
        PusherManager.Instance.UnsubscribeFromChannel(PusherManager.PusherChannelType.Alliance);
    }
}
