/*
 * Records a player's vote for a mission in a mission event, and when it was cast and ends.
 */
namespace Quorvane.Game;

public class Vote : QVObject
{
    public int VoteId { get; set; }
    public int UserId { get; set; }
    public int MissionDesignId { get; set; }
    public int MissionEventId { get; set; }
    public DateTime VoteDate { get; set; } = new(2000, 1, 1);
    public DateTime EndDate { get; set; } = new(2000, 1, 1);

    /// <summary>
    /// VoteId isn't copied, so this record keeps its own id.
    /// </summary>
    public virtual void MapFrom(Vote vote)
    {
        UserId = vote.UserId;
        MissionDesignId = vote.MissionDesignId;
        MissionEventId = vote.MissionEventId;
        EndDate = vote.EndDate;
        VoteDate = vote.VoteDate;
    }
}
