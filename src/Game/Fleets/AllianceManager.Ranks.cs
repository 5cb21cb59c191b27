using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The player's fleet, and all calls about fleets.</summary>
public sealed partial class AllianceManager : SingletonManager<AllianceManager>
{
    private static readonly string[] Ranks = ["None", "Candidate", "Ensign", "Lieutenant", "Major", "Commander", "Vice Admiral", "Fleet Admiral"];

    /// <summary>The name of a rank, still to be translated.</summary>
    public static string GetMembershipString(AllianceMembership membership) => Ranks.ElementAtOrDefault((int)membership) ?? Ranks[0];
}
