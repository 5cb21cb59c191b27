namespace Quorvane.Game;

/// <summary>What a video pays for.</summary>
public sealed class AdIntention : Jsonable
{
    public AdIntention() { }
    public AdIntention(RewardVideoIntention intention, int argument) => (Intention, Argument) = (intention, argument);

    public RewardVideoIntention Intention { get; set; }
    public int Argument { get; set; }
}
