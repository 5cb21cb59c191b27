using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>What the next advert of a player pays for, and what has been seen today. Never leaves the server.</summary>
internal sealed class AdvertDay : QVObject
{
    public int AdvertDayId { get; set; }

    /// <summary>When the advert was announced: nobody has seen it sooner than it lasts.</summary>
    public DateTime StartDate { get; set; }
    public RewardVideoIntention Intention { get; set; }
    public int Argument { get; set; }

    /// <summary>Today's, each by what it paid for.</summary>
    public List<int> Seen { get; set; } = [];
    public DateTime SeenDate { get; set; }

    public static AdvertDay Of(Ask ask)
    {
        var own = ask.World.Find<AdvertDay>(ask.PlayerId, ask.PlayerId) ?? new AdvertDay { AdvertDayId = ask.PlayerId };
        if (own.SeenDate.Date != ask.Now.Date)
        {
            own.Seen = [];
            own.SeenDate = ask.Now;
        }
        return own;
    }
}
