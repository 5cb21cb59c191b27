namespace Quorvane.Game;

public partial class DivisionDesign
{
    private Meaning<List<Band>> bands;

    /// <summary>What the places from the first to the last are paid, counted within the division.</summary>
    public sealed record Band(int First, int Last, string Reward)
    {
        public List<QVResourceGroup> Rewards => RewardText.Read(Reward);
    }

    /// <summary>All places with an equal prize are one band, so they must stand side by side; the last one goes on to the end.</summary>
    public List<Band> Bands => bands.Of(RewardStrings, Read)!;

    public Band? BandOf(int rank) => Bands.Find(band => band.First <= rank && rank <= band.Last);

    private List<Band> Read(string? text)
    {
        var (all, first) = (new List<Band>(), 1);
        foreach (var (reward, count) in (text ?? "").Split(',').CountBy(static reward => reward))
        {
            all.Add(new Band(first, first + count - 1, reward));
            first += count;
        }
        all[^1] = all[^1] with { Last = Math.Max(all[^1].First, MaxRank - MinRank + 1) };
        return all;
    }
}
