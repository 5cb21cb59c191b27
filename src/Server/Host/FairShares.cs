namespace Quorvane.Server;

/// <summary>
/// Knows who takes too much of the server's time. Each piece of work has a few milliseconds free, so that ordinary play
/// never counts. Any time beyond that is made good by quicker pieces, and by waiting twenty times as long.
/// </summary>
internal sealed class FairShares(TimeProvider clock)
{
    private const int Share = 20;

    /// <summary>Seconds. A single piece is never too much: the machine may have been busy.</summary>
    private const double Free = 0.005, MaxPerPiece = 0.25;

    /// <summary>After this many seconds everything is forgiven.</summary>
    private const double MaxDebt = 10;

    /// <summary>The moment from which each taker's share will be fair again.</summary>
    private readonly Dictionary<string, double> fairAt = [];

    public double Now => clock.GetElapsedTime(0).TotalSeconds;

    public bool HasTooMuch(string taker) => DebtOf(taker) > MaxPerPiece * Share;

    public void Add(string taker, double seconds)
    {
        var debt = DebtOf(taker) + (Math.Min(seconds, MaxPerPiece) - Free) * Share;
        fairAt.Remove(taker);
        if (debt <= 0) return;
        foreach (var (other, moment) in fairAt)
        {
            if (moment < Now) fairAt.Remove(other);
        }
        fairAt[taker] = Now + Math.Min(debt, MaxDebt);
    }

    private double DebtOf(string taker) => Math.Max(0, fairAt.GetValueOrDefault(taker) - Now);
}
