using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// The purpose of a player's next advert, and the adverts that were seen today. Never leaves the server.
/// </summary>
internal sealed class AdvertDay : QVObject
{
    public int AdvertDayId { get; set; }

    /// <summary>The time when the advert was announced: it can't have been seen sooner than it lasts.</summary>
    public DateTime StartDate { get; set; }
    public RewardVideoIntention Intention { get; set; }
    public int Argument { get; set; }

    /// <summary>Today's adverts, each by its purpose.</summary>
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
