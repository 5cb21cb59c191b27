/*
 * Pairs a reward's kind with its argument; AdManager.ShowVideoAd builds one for members, who are
 * rewarded without watching an advert.
 */
namespace Quorvane.Game;

/// <summary>What a video pays for.</summary>
public sealed class AdIntention : Jsonable
{
    public AdIntention() { }

    public AdIntention(RewardVideoIntention intention, int argument)
    {
        Intention = intention;
        Argument = argument;
    }

    public RewardVideoIntention Intention { get; set; }
    public int Argument { get; set; }
}
