using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A situation that lasts for some time, for all players or for one.</summary>
public class Situation : QVObject
{
    /// <summary>The time before its start from which the situation is shown.</summary>
    private static readonly TimeSpan Ahead = TimeSpan.FromMinutes(2);

    public int SituationId { get; set; }
    public int SituationDesignId { get; set; }
    public int UserId { get; set; }
    public SituationCategory SituationCategory { get; set; }
    public DateTime FromDate { get; set; } = new(2000, 1, 1);
    public DateTime EndDate { get; set; } = new(2100, 1, 1);
    public int RemainingCount { get; set; }
    public DateTime ResetDate { get; set; } = Clock.Current.DeviceUtc;

    public SituationDesign? SituationDesign => Designs.Find<SituationDesign>(SituationDesignId);

    /// <summary>Whether the situation affects the player now, or is about to.</summary>
    public bool IsActive
    {
        get
        {
            var now = SharedManager.CurrentTime();
            return EndDate > now && FromDate < now + Ahead && RemainingCount > 0;
        }
    }

    public virtual void MapFrom(Situation situation)
    {
        SituationId = situation.SituationId;
        SituationDesignId = situation.SituationDesignId;
        UserId = situation.UserId;
        SituationCategory = situation.SituationCategory;
        FromDate = situation.FromDate;
        EndDate = situation.EndDate;
        RemainingCount = situation.RemainingCount;
        ResetDate = situation.ResetDate;
    }

    public void MapFromClient(Situation situation) => MapFrom(situation);
}
