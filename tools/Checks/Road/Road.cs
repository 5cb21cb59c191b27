using Quorvane.Game;

namespace Quorvane.Checks;

/// <summary>
/// Plays from a first ship on, as a person does: an hour on the first evening, then some minutes several times a day. Only what the
/// screens offer is done, one thing after another, always the first wish that can be paid.
/// </summary>
internal sealed class Road : IDisposable
{
    private static readonly DateTime Evening = new(2026, 3, 5, 18, 0, 0, DateTimeKind.Utc);
    private static readonly double[] Hours = [8, 12.5, 18, 21.5];
    private const int FirstSession = 60 * 60, Session = 20 * 60, Glance = 15, SmallChange = 10;

    private readonly RoadGame game;
    private readonly Wishes wishes;
    private int sessions;

    public Road(ShipDesign first)
    {
        game = new RoadGame(first, Evening);
        wishes = new Wishes(game);
        Diary = new Diary(Evening);
    }

    public Diary Diary { get; }
    public IReadOnlyList<string> Faults => game.Faults;

    /// <summary>Until the ship has a level, or the days are over.</summary>
    public void PlayTo(int level, int days)
    {
        Play(FirstSession, level);
        for (var day = Evening.Date; day < Evening.Date.AddDays(days); day = day.AddDays(1))
        {
            foreach (var begin in Hours.Select(hour => day.AddHours(hour)).Where(begin => begin > game.Now))
            {
                if (Diary.Levels.ContainsKey(level)) return;
                game.Pass((begin - game.Now).TotalSeconds);
                Play(Session, level);
            }
        }
    }

    public void Dispose() => game.Dispose();

    private void Play(int seconds, int level)
    {
        sessions++;
        game.LogIn();
        var begin = game.Now;
        var end = begin.AddSeconds(seconds);
        while (game.Now < end && !Diary.Levels.ContainsKey(level))
        {
            var (at, offer) = (game.Now, Next(out var wanted));
            if (offer == null)
            {
                Wait(end, wanted);
                continue;
            }
            offer.Do();
            game.Pass(offer.Seconds);
            Tell(at, offer.Told?.Invoke() ?? offer.ToString());
            game.Look();
            Diary.Levels.TryAdd(RoadGame.Ship.ShipDesign!.ShipLevel, (game.Now, Diary.Played + (int)(game.Now - begin).TotalSeconds));
        }
        Diary.Played += (int)(game.Now - begin).TotalSeconds;
        Tell(game.Now, $"leaves with {RoadGame.Ship.TotalMinerals} minerals, {RoadGame.Ship.TotalGas} gas, {RoadGame.User.Credits} vorazir, {RoadGame.User.Trophy} trophies");
    }

    private void Wait(DateTime end, Offer? wanted)
    {
        var begin = game.Now;
        do
        {
            game.Pass(Glance);
            game.Look();
        }
        while (game.Now < end && Next(out _) == null);
        var idle = (int)(game.Now - begin).TotalSeconds;
        Tell(begin, $"has nothing to do for {idle / 60.0:0.#} min{(wanted == null ? "" : $", saves for: {wanted}")}", idle);
    }

    private void Tell(DateTime at, string text, int idle = 0) => Diary.Entries.Add(new(sessions, at, text, idle));

    /// <summary>Whoever saves for something spends only small change of it on lesser things.</summary>
    /// <param name="wanted">The first that can't be had yet.</param>
    private Offer? Next(out Offer? wanted)
    {
        wanted = null;
        var saved = new Dictionary<CurrencyType, int>();
        foreach (var offer in wishes.Offers())
        {
            if (offer.Price is { } price && saved.TryGetValue(price.resourceType, out var goal) && price.quantity > goal / SmallChange) continue;
            if (offer.IsPayable) return offer;
            wanted ??= offer;
            saved.TryAdd(offer.Price!.resourceType, offer.Price.quantity);
        }
        return null;
    }
}
