/*
 * Holds the votes that a mission event received. The constructor sets its id and total;
 * MissionEvent and TotalVotePercentage must be filled in separately.
 */
namespace Quorvane.Game;

public class VoteResult : QVObject
{
    public VoteResult() { }

    public VoteResult(int missionEventId, int totalVotes)
    {
        MissionEventId = missionEventId;
        TotalVotes = totalVotes;
    }

    public int MissionEventId { get; set; }
    public int TotalVotes { get; set; }
    public QVMissionEvent? MissionEvent { get; set; }
    [NotXml] public float TotalVotePercentage { get; set; }
}
