namespace Quorvane.Game;

public partial class MissionManager
{
    public delegate void MissionCreationDelegate(QVBattle? battle, List<QVMissionEvent> events,
        QVServerMessage? message, ErrorCode errorCode, List<VoteResult> voteResults, Vote? playerVote);
    public delegate void MissionSelectionDelegate(QVBattle? battle, QVMissionEvent? missionEvent,
        QVServerMessage? message, ErrorCode errorCode, List<VoteResult> voteResults, Vote? playerVote);

    /// <summary>The parts of a reply from the mission service, besides the steps.</summary>
    private sealed class Reply
    {
        public QVBattle? Battle;
        public Vote? Vote;
        public readonly List<VoteResult> Votes = [];
    }

    /// <summary>Begins a mission.</summary>
    /// <param name="missionMessageId">The message that has offered the mission, if there is one.</param>
    public void CreateMission(MissionCreationDelegate callback, int missionDesignId, int? missionMessageId = null)
    {
        var reply = new Reply();
        Take(
            Call(Newest("/MissionService/CreateMission3", "/MissionService/CreateMission2"))
                .With("missionDesignId", missionDesignId).With("messageId", missionMessageId ?? 0)
                .Checked(ServerCall.Time, missionDesignId, missionMessageId ?? 0, ServerCall.LoginToken,
                    Configuration.ChecksumKey),
            reply)
            .Send(failure => callback(reply.Battle, [.. missionEventsList], failure,
                failure?.ErrorCode ?? ErrorCode.NoError, reply.Votes, reply.Vote));
    }

    /// <summary>Tells the server which step the player has come to.</summary>
    /// <param name="clientNumber">The number of the game's draws, since the server draws the same.</param>
    public void SelectMissionEvent(MissionSelectionDelegate callback, int battleId, int missionEventId,
        int clientNumber)
    {
        var reply = new Reply();
        Take(Call(Newest("/MissionService/SelectEvent4", "/MissionService/SelectEvent3")).With("battleId", battleId)
            .With("missionEventId", missionEventId).With("clientNumber", clientNumber)
                .Checked(ServerCall.Time, battleId, missionEventId, ServerCall.LoginToken, Configuration.ChecksumKey)
                .Costs(PriceOf(missionEventId, GetMissionEventById)), reply)
            .Send(failure => callback(reply.Battle, Selected(failure, parent: 0), failure,
                failure?.ErrorCode ?? ErrorCode.NoError, reply.Votes, reply.Vote));
    }

    /// <summary>Begins an instant mission with a step of it, and ends it there.</summary>
    public void SelectInstantMission(MissionSelectionDelegate callback, int missionDesignId, int missionEventId,
        int clientNumber, int messageId)
    {
        var reply = new Reply();
        Take(Call(Newest("/MissionService/SelectInstantMission4", "/MissionService/SelectInstantMission3"))
            .With("missionDesignId", missionDesignId).With("missionEventId", missionEventId)
            .With("messageId", messageId)
                .With("clientNumber", clientNumber)
                .Checked(ServerCall.Time, missionDesignId, messageId, ServerCall.LoginToken, Configuration.ChecksumKey)
                .Costs(PriceOf(missionEventId, id =>
                        GetMissionDesignById(missionDesignId)?.MissionEvents.Find(step => step.MissionEventId == id))),
                    reply)
            .Send(failure => callback(reply.Battle, Selected(failure, missionEventId), failure,
                failure?.ErrorCode ?? ErrorCode.NoError, voteResults: [], playerVote: null));
    }

    /// <summary>Runs one step alone, for the staff.</summary>
    public void TestMission(MissionSelectionDelegate callback, int missionDesignId, int missionEventId)
    {
        var reply = new Reply();
        Take(Call("/MissionService/TestMission").With("missionDesignId", missionDesignId)
            .With("missionEventId", missionEventId), reply)
            .Send(failure => callback(reply.Battle, Selected(failure, parent: 0), failure,
                failure?.ErrorCode ?? ErrorCode.NoError, voteResults: [], playerVote: null));
    }

    /// <summary>Replaces all steps with the ones in the reply.</summary>
    private ServerCall Take(ServerCall call, Reply reply) => call.Token().Post().Root(_ => missionEventsList.Clear())
        .Read<QVBattle>("Battle", battle => reply.Battle = battle)
        .Read<QVMissionEvent>("MissionEvent", missionEventsList.Add).Read<VoteResult>("VoteResult", reply.Votes.Add)
        .Read<Vote>("Vote", vote =>
        {
            if (vote.UserId == UserManager.Instance.user.Id) reply.Vote = vote;
        })
        .Read<QVUser>("User", static newest =>
        {
            UserManager.Instance.user.DailyMissionsAttemptedString = newest.DailyMissionsAttemptedString;
            UserManager.Instance.user.MapDayFromUser(newest);
        });

    private QVMissionEvent? Selected(QVServerMessage? failure, int parent) =>
        failure != null ? null : missionEventsList.FindLast(step => step.ParentMissionEventId == parent);

    /// <summary>The prices of all steps on the way to this one, which are paid together at the end.</summary>
    private static IEnumerable<QVResourceGroup?> PriceOf(int missionEventId, Func<int, QVMissionEvent?> find) =>
        find(missionEventId) is { } step ? MissionDraw.Way(step, find).Select(static each => each.Price) : [];

    /// <summary>The newer call of two. The older one is used where packed battles are switched off.</summary>
    private static string Newest(string newest, string older) =>
        FeatureManager.finalizeBattleCompression ? newest : older;
}
