namespace Quorvane.Server;

/// <summary>
/// An event that happens by itself once its time has come. The next call does it, as if it had been on time.
/// </summary>
/// <param name="Then">
/// What happens. It must no longer be due afterwards: the search for due events starts again each time.
/// </param>
internal sealed record Due(DateTime When, Action Then)
{
    /// <summary>
    /// A call takes time: most things that end within this many seconds count as over. Whatever lists them takes the
    /// seconds off; a ship's arrival, ammunition and dates for all players are exact to the second.
    /// </summary>
    public const double Grace = 5;

    /// <summary>More events than any player can have left waiting.</summary>
    private const int MaxEvents = 10_000;

    private static readonly Func<Ask, IEnumerable<Due>>[] All =
        Marked.All<FallsDueAttribute, Func<Ask, IEnumerable<Due>>>();

    /// <summary>
    /// Does everything that was due for the player of this call,
    /// the earliest first: what one brings may change the next.
    /// </summary>
    public static void Settle(Ask ask)
    {
        for (var i = 0; i < MaxEvents; i++)
        {
            var next =
                All.SelectMany(list => list(ask)).Where(due => due.When <= ask.Now).MinBy(static due => due.When);
            if (next == null) return;
            next.Then();
        }
        throw new InvalidOperationException($"Something is still due for player {ask.PlayerId}.");
    }
}
