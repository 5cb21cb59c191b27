using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The ranks in a fleet, and what follows when the player gets another one.</summary>
public sealed partial class AllianceManager
{
    private static readonly string[] Ranks =
    [
        "None", "Candidate", "Ensign", "Lieutenant", "Major", "Commander", "Vice Admiral", "Fleet Admiral"
    ];

    /// <summary>The name of a rank, still to be translated.</summary>
    public static string GetMembershipString(AllianceMembership membership) =>
        Ranks.ElementAtOrDefault((int)membership) ?? Ranks[0];

    /// <summary>The rank shown before a member's name. Candidates and starbases have none.</summary>
    public static string GetTitle(QVUser user) => user.AllianceId != 0
        && user.AllianceMembership is > AllianceMembership.Candidate and < AllianceMembership.Starbase
        ? GetMembershipString(user.AllianceMembership).Translate() + " " : "";

    /// <summary>Finds the rank with a name, with or without spaces; None for an unknown one.</summary>
    public static AllianceMembership MembershipStringToEnum(string memberShipString)
    {
        var name = memberShipString.Replace(" ", "", StringComparison.Ordinal);
        return (AllianceMembership)Math.Max(0,
            Array.FindIndex(Ranks, rank => rank.Replace(" ", "", StringComparison.Ordinal) == name));
    }

    /// <summary>Notes that somebody has joined or left the player's fleet, or has a new rank.</summary>
    internal void NoteMembers() => latestMemberNews = Received.Note();

    /// <summary>
    /// Takes over a member's new rank. Aboard the starbase this is the rank of the player, not of the starbase.
    /// </summary>
    /// <param name="news">The text for a player who has to leave the starbase.</param>
    public static void TakeRank(int userId, AllianceMembership rank, string news = "")
    {
        var self = UserManager.OriginalQvUser ?? UserManager.Instance.user;
        if (userId != self.Id || rank == self.AllianceMembership) return;
        var wasCandidate = self.AllianceMembership == AllianceMembership.Candidate;
        self.AllianceMembership = rank;
        // A member who has lost the right to be aboard the starbase is sent home.
        if (UserManager.stationLogin && !self.AlliancePermissions.canView)
        {
            if (news.Length > 0) SettingsManager.EndLogin(news);
            else GameController.ReloadGame();
        }
        else if (rank == AllianceMembership.None)
        {
            // A player who leaves of their own accord may already know.
            if (self.AllianceId != 0) Instance.ResetCurrentAlliance();
        }
        else if (wasCandidate) Instance.Run(StartListening());
    }

    /// <summary>
    /// Only members know what the fleet has done for its tasks so far. Nothing reports what others change before the
    /// player hears the fleet's channel, so it is fetched.
    /// </summary>
    private static IEnumerator<Wait> StartListening()
    {
        PusherManager.Instance.SubscribeToChannel(PusherManager.PusherChannelType.Alliance, "message");
        TaskManager.Instance.DownloadTasks(done: null);
        yield return Wait.Until(static () => PusherManager.Instance.HasJoinedAll);
        UserManager.Instance.GetCurrentUser();
    }
}
