namespace Quorvane.Server;

internal static class RandomExtensions
{
    /// <summary>Draws one of several, each as often as its weight says.</summary>
    public static T Weighted<T>(this Random random, IReadOnlyCollection<T> among, Func<T, int> weight)
    {
        var place = random.Next(among.Sum(weight));
        foreach (var one in among)
        {
            place -= weight(one);
            if (place < 0) return one;
        }
        throw new InvalidOperationException("None of them has a weight.");
    }
}
