namespace Quorvane.Server;

/// <summary>
/// Pays many players without holding up the others: first all places are noted, then some at a time get a
/// turn of their own.
/// </summary>
internal static class Lots
{
    private const int Size = 25;

    private delegate void Payer(Ask ask, Lot lot, int player, int rank);

    private static readonly Dictionary<LotKind, Payer> Payers =
        Marked.All<PaysAttribute, Payer>()
            .SelectMany(static payer => payer.Method.GetCustomAttributes(typeof(PaysAttribute), inherit: false)
                .Cast<PaysAttribute>().Select(pays => (pays.Kind, payer))).ToDictionary();

    /// <summary>Notes players in their order, the best first.</summary>
    public static void Add(Ask ask, LotKind kind, int of, List<int> players) =>
        Add(ask, kind, of, players.Count, [.. players.Select(static (player, at) => (player, at + 1))]);

    public static void Add(Ask ask, LotKind kind, int of, int total, List<(int Player, int Rank)> places)
    {
        foreach (var some in places.Chunk(Size))
        {
            var lot = new Lot
            {
                Kind = kind, Of = of, Total = total, Players = [.. some.Select(static place => place.Player)],
                Ranks = [.. some.Select(static place => place.Rank)]
            };
            ask.World.Save(World.Shared, lot);
            ask.World.Remind(ask.Now, "Lot", lot.LotId);
        }
    }

    public static bool AreLeft(Ask ask, LotKind kind, int of) =>
        ask.World.All<Lot>(World.Shared).Exists(lot => lot.Kind == kind && lot.Of == of);

    /// <summary>Pays everybody at once, before something begins that these payments must not count for.</summary>
    public static void PayAll(Ask ask, LotKind kind)
    {
        foreach (var lot in ask.World.All<Lot>(World.Shared).Where(lot => lot.Kind == kind)) Pay(ask, lot.LotId);
    }

    [Reminder("Lot", CanWait = true)]
    private static void Pay(Ask ask, int id)
    {
        if (ask.World.Find<Lot>(World.Shared, id) is not { } lot) return;
        for (var i = 0; i < lot.Players.Count; i++)
        {
            // Captains of the world and deleted accounts get no prize.
            if (ask.World.Captains.Find(lot.Players[i]) != null || ask.World.User(lot.Players[i]) == null) continue;
            Payers[lot.Kind](ask, lot, lot.Players[i], lot.Ranks[i]);
        }
        ask.World.Delete<Lot>(World.Shared, id);
    }
}
