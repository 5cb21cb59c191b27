namespace Quorvane.Server;

/// <summary>
/// An event that happens by itself once its time has come. The next call does it, as if it had been on time.
/// </summary>
/// <param name="Then">What happens. It must no longer be due afterwards: all that is due is looked for again each
/// time.</param>
internal sealed record Due(DateTime When, Action Then)
{
    /// <summary>
    /// A call takes its time: most of what ends within so many seconds counts as over. Who lists it takes them off its
    /// end; the arrival of a ship, ammunition and dates for all players come to the second.
    /// </summary>
    public const double Grace = 5;

    /// <summary>More events than any player can have left waiting.</summary>
    private const int Most = 10_000;

    private static readonly Func<Ask, IEnumerable<Due>>[] All =
        Marked.All<FallsDueAttribute, Func<Ask, IEnumerable<Due>>>();

    /// <summary>
    /// Does everything that was due for the player of this call,
    /// the earliest first: what one brings may change the next.
    /// </summary>
    public static void Settle(Ask ask)
    {
        for (var i = 0; i < Most; i++)
        {
            var next =
                All.SelectMany(list => list(ask)).Where(due => due.When <= ask.Now).MinBy(static due => due.When);
            if (next == null) return;
            next.Then();
        }
        throw new InvalidOperationException($"Something stays due for player {ask.PlayerId}.");
    }
}
