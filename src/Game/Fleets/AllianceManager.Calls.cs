namespace Quorvane.Game;

/// <summary>Membership of fleets, and their management.</summary>
public sealed partial class AllianceManager
{
    /// <summary>
    /// Joins a fleet. The callback gets the fleet, or the reason for a refusal. A private fleet makes the player a
    /// candidate.
    /// </summary>
    public void JoinAlliance(Action<QVAlliance?, string> del, int allianceId)
    {
        QVAlliance? joined = null;
        var rank = AllianceMembership.Candidate;
        Call("/AllianceService/JoinAlliance").With("allianceId", allianceId).Token().Post()
            .Read<QVUser>("User", user => rank = user.AllianceMembership)
            .Read<QVAlliance>("Alliance", fleet =>
            {
                joined = fleet;
                Enter(fleet, rank, "JoinGroup");
            }).Send(failure =>
            {
                del(joined, failure?.Message ?? "");
                // Without an answer it isn't known whether the player has joined.
                if (failure is { HasNoAnswer: true }) AlertController.ShowReloadAlert(failure.Message);
            });
    }

    /// <summary>
    /// Leaves the fleet, or takes back an application. The call says which of the two, so that a player who has been
    /// accepted in the meantime stays.
    /// </summary>
    public void LeaveAlliance(SimpleManager.DownloadDelegate? del) =>
        Call("/AllianceService/LeaveAlliance")
            .With("isCandidate", UserManager.Instance.user.AllianceMembership == AllianceMembership.Candidate).Token()
            .Post()
            .Send(failure => del?.Invoke(failure?.Message ?? "LeaveAlliance Success", failure == null,
                CodeOf(failure)));

    public void CreateAlliance(SimpleManager.DownloadDelegate? del, string allianceName, int allianceSpriteId,
        int minTrophyRequired, bool requiresApproval) =>
            Call("/AllianceService/CreateAlliance2").With("allianceName", allianceName)
                .With("allianceSpriteId", allianceSpriteId).With("minTrophyRequired", minTrophyRequired)
                .With("requiresApproval", requiresApproval)
                .Token().Post().Costs(CreationCost.ToVorazirObject()).Read<QVAlliance>("Alliance",
                    static fleet => Enter(fleet, AllianceMembership.FleetAdmiral, "CreateGroup"))
                .Send(failure => del?.Invoke(failure?.Message ?? "CreateAlliance Success", failure == null,
                    CodeOf(failure)));

    public void UpdateAlliance(QVAlliance edited, Action<QVServerMessage?>? endAction) =>
        Call("/AllianceService/UpdateAlliance2").With("allianceId", edited.AllianceId)
            .With("allianceName", edited.AllianceName).With("allianceDescription", edited.AllianceDescription)
            .With("allianceCountryCode", edited.AllianceCountryCode).With("allianceSpriteId", edited.AllianceSpriteId)
            .With("minTrophyRequired", edited.MinTrophyRequired)
            .With("minScoreContribution", edited.MinScoreContribution).With("requiresApproval", edited.RequiresApproval)
            .Token().Post()
            // In a tournament's finals the server may ask for less.
            .Read<QVAlliance>("Alliance", kept => edited.MinScoreContribution = kept.MinScoreContribution)
            .Send(endAction);

    /// <param name="shown">The player whom a list already shows with the new rank. A refusal takes it back, even if the
    /// list is closed.</param>
    public void ApproveMember(int applicantUserId, Action<QVServerMessage?>? endAction, QVUser? shown = null) =>
        Call("/AllianceService/ApproveApplicant").With("applicantUserId", applicantUserId).Token().Post()
            .Failed(_ => TakeBackRank(shown)).Send(endAction);

    /// <param name="allianceMembership">The rank's name; "None" ends the membership.</param>
    /// <param name="isCandidate">
    /// True if this answers an application: a player who has been accepted in the meantime stays.
    /// </param>
    /// <param name="shown">
    /// The player whom a list already shows with the new rank. A refusal takes it back, even if the list is closed.
    /// </param>
    public void SetMembership(int userId, string allianceMembership, Action<QVServerMessage?>? endAction,
        bool isCandidate = false, QVUser? shown = null) =>
            Call("/AllianceService/SetMembership").With("userId", userId).With("allianceMembership", allianceMembership)
                .With("isCandidate", isCandidate).Token().Post().Failed(_ => TakeBackRank(shown)).Send(endAction);

    private static void TakeBackRank(QVUser? shown) => shown?.PendingAllianceMembership = shown.AllianceMembership;

    /// <summary>The price of a new fleet, in Vorazir.</summary>
    public const int CreationCost = 1500;

    /// <summary>
    /// The error code of a call. A lost answer is critical: only the server knows whether the call was
    /// carried out and paid.
    /// </summary>
    private static ErrorCode CodeOf(QVServerMessage? failure) =>
        failure is { HasNoAnswer: true } ? ErrorCode.CriticalError : failure?.ErrorCode ?? ErrorCode.NoError;

    /// <summary>Notes that the player belongs to a fleet now, and puts its badge on the ship.</summary>
    private static void Enter(QVAlliance fleet, AllianceMembership rank, string eventName)
    {
        var user = UserManager.Instance.user;
        Instance.PlayerQvAlliance = fleet;
        user.AllianceId = fleet.AllianceId;
        user.AllianceName = fleet.AllianceName;
        user.AllianceSpriteId = fleet.AllianceSpriteId;
        user.AllianceMembership = rank;
        user.AllianceJoinDate = SharedManager.CurrentTime();
        user.AllianceScore = 0;
        user.AllianceSupplyDonation = 0;
        if (ShipManager.Instance.PlayerShip is { } ship)
        {
            ship.AllianceId = fleet.AllianceId;
            ship.AllianceName = fleet.AllianceName;
            ship.AllianceSpriteId = fleet.AllianceSpriteId;
        }
        // The chat was cleared when the player left the old fleet. The message about that arrived afterwards, and is
        // removed now.
        var messages = MessageManager.Instance.allianceMessageDict;
        foreach (var line in messages.Values.Where(line => line.AllianceId != fleet.AllianceId).ToList())
            messages.Remove(line.MessageId);
        Instance.joinedAllianceDelegate.Raise();
        if (rank > AllianceMembership.Candidate) Instance.Run(StartListening());
        AnalyticsHelper.LogEvent(eventName);
    }
}
