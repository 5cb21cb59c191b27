namespace Quorvane.Game;

public partial class DivisionDesign
{
    private Meaning<List<Band>> bands;

    /// <summary>The prize for all places from the first to the last, counted within the division.</summary>
    public sealed record Band(int First, int Last, string Reward)
    {
        public List<QVResourceGroup> Rewards => RewardText.Read(Reward);
    }

    /// <summary>
    /// The prizes by places. Neighbouring places with the same prize make one band, and the last band goes
    /// on to the end of the division.
    /// </summary>
    public List<Band> Bands => bands.Of(RewardStrings, Read)!;

    public Band? BandOf(int rank) => Bands.Find(band => band.First <= rank && rank <= band.Last);

    private List<Band> Read(string? text)
    {
        var all = new List<Band>();
        var rewards = (text ?? "").Split(',');
        for (var i = 0; i < rewards.Length; i++)
        {
            var place = i + 1;
            if (all.Count > 0 && all[^1].Reward == rewards[i]) all[^1] = all[^1] with { Last = place };
            else all.Add(new Band(place, place, rewards[i]));
        }
        all[^1] = all[^1] with { Last = Math.Max(all[^1].First, MaxRank - MinRank + 1) };
        return all;
    }
}
