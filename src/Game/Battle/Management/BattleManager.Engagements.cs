/*
 * Asks the server about engagements, joins them, starts battles in them and lists their battles.
 * TrackEngagements registers the handler that stores a pushed engagement and raises
 * EngagementChanged. GetEngagement and JoinEngagement go through Ask, which chooses between that
 * push and the server's answer. CreateEngagementBattle goes through Begin instead, which makes the
 * battle the current one.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Timed conflicts between two groups of players.</summary>
public partial class BattleManager
{
    /// <summary>Raised when an engagement of the player's fleet has changed: a member has joined, or fought.</summary>
    [NotCopied] public Signal<Engagement> EngagementChanged { get; } = new();

    /// <summary>
    /// The engagement that the server has pushed since the latest question. An answer to that question may be older.
    /// </summary>
    private Engagement? pushed;

    public static void TrackEngagements() => Received.TakePushed("Engagement", static xml =>
    {
        Instance.pushed = ParseEngagement(xml);
        Instance.EngagementChanged.Raise(Instance.pushed);
    });

    public static Engagement ParseEngagement(string xml) => QVObject.Deserialize<Engagement>(xml);

    public void GetEngagement(int engagementId, Action<Engagement?, QVServerMessage?> done) =>
        Ask(Call("/BattleService/GetEngagement").With("engagementId", engagementId)
            .Checked(ServerCall.Time, Configuration.ChecksumKey), done);

    public void JoinEngagement(int engagementId, EngagementSide side, Action<Engagement?, QVServerMessage?> done) =>
        Ask(Call("/BattleService/JoinEngagement").Field("engagementId", engagementId).Field("engagementSide", side)
            .Checked(ServerCall.Time, Configuration.ChecksumKey)
            .Then(SituationManager.situationUpdatedDelegate.Raise), done);

    public void CreateEngagementBattle(int engagementId, int attackingGroupUserId, int defendingGroupUserId,
        QVSDownloadCompletionHandler? handler)
    {
        // Clears a rejection left by an earlier search, which would otherwise silence the handler
        // below. A rejection marked during this request still does, for success and failure alike.
        battleRejected = false;
        Begin(Call("/BattleService/CreateEngagementBattle").LostWithStatus().Field("engagementId", engagementId)
            .Field("attackingGroupUserId", attackingGroupUserId)
            .Field("defendingGroupUserId", defendingGroupUserId).Checked(ServerCall.Time, Configuration.ChecksumKey)
            .Secure(), failure =>
        {
            if (battleRejected) return;
            // Begin reports a missing battle or missing ship data as a failure too, so null means
            // that both ships are there.
            if (failure == null) handler?.Invoke("CreateBattle" + Success, success: true);
            else handler?.Invoke(failure);
        });
    }

    /// <summary>Fetches one page of an engagement's log. The manager's own lists stay as they are.</summary>
    public void GetEngagementBattlesForEngagement(int engagementId, int take, int skip,
        Action<QVServerMessage?, List<QVBattle>> done)
    {
        var battles = new List<QVBattle>();
        Call("/BattleService/ListEngagementBattlesForEngagement").With("engagementId", engagementId).With("take", take)
            .With("skip", skip)
            .With("clientDateTime", SharedManager.CurrentTime()).Token().Read<QVBattle>("Battle", battle =>
            {
                // CalculateItemUsedResult burns no fuel for a battle marked as a replay.
                battle.isReplay = true;
                battles.Add(battle);
            })
            .Send(failure => done(failure, battles));
    }

    private void Ask(ServerCall call, Action<Engagement?, QVServerMessage?> done)
    {
        Engagement? found = null;
        // Cleared before sending, so that a push found when the answer arrives is newer than the
        // question.
        pushed = null;
        // A refusal can carry an engagement as well, so done may get both an engagement and a
        // failure. The push wins only if its id matches: push 7 and answer 7 give the push, push 8
        // and answer 7 give the answer. If the answer has no engagement, done gets null.
        call.LostWithStatus().Token().Read<Engagement>("Engagement", engagement => found = engagement)
            .Refused<Engagement>("Engagement", engagement => found = engagement)
            .Read<QVUser>("User", UserManager.Instance.TakeNewest)
            .Send(failure => done(pushed?.EngagementId == found?.EngagementId ? pushed : found, failure));
    }
}
