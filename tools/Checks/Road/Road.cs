using Quorvane.Game;

namespace Quorvane.Checks;

/// <summary>
/// Plays from a first ship on, as a person does: an hour on the first evening, then some
/// minutes several times a day, as long as there is something to do. The player does only what
/// the screens offer, one thing after another, and always the first wish that is affordable.
/// </summary>
internal sealed class Road : IDisposable
{
    private static readonly DateTime Evening = new(2026, 3, 5, 18, 0, 0, DateTimeKind.Utc);
    private static readonly double[] Hours = [8, 12.5, 18, 21.5];
    private const int FirstSession = 60 * 60, Session = 20 * 60, Patience = 2 * 60, CheckInterval = 15,
        SmallChange = 10, QuizDay = 3;

    private readonly RoadGame game;
    private readonly Wishes wishes;
    private readonly HashSet<string> known = [];
    private int sessions;

    public Road(ShipDesign first)
    {
        game = new RoadGame(first, Evening);
        wishes = new Wishes(game);
        Diary = new Diary(Evening) { Opponents = wishes.Opponents };
    }

    public Diary Diary { get; }
    public IReadOnlyList<(string What, DateTime At)> Faults => game.Faults;

    /// <summary>Plays until the ship reaches a level, or the days are over.</summary>
    public void PlayTo(int level, int days)
    {
        bool HasArrived() => Diary.Levels.ContainsKey(level);
        for (var day = Evening.Date; day < Evening.Date.AddDays(days) && !HasArrived(); day = day.AddDays(1))
        {
            Diary.Days.Add(new Day(Diary.Days.Count + 1));
            // This player always rests between attacks, so the quiz has to be triggered.
            if (Diary.Days.Count == QuizDay) game.Suspect();
            if (day == Evening.Date) Play(FirstSession, FirstSession, HasArrived);
            foreach (var begin in Hours.Select(hour => day.AddHours(hour)).Where(begin => begin > game.Now))
            {
                if (HasArrived()) return;
                game.Pass((begin - game.Now).TotalSeconds);
                Play(Session, Patience, HasArrived);
            }
            Diary.Days[^1].News.AddRange(wishes.Milestones.Where(known.Add));
        }
    }

    public void Dispose() => game.Dispose();

    private void Play(int seconds, int patience, Func<bool> isOver)
    {
        sessions++;
        var vorazirBefore = RoadGame.User.Credits;
        game.LogIn();
        wishes.Look();
        var (begin, today) = (game.Now, Diary.Days[^1]);
        // Nothing else pays players who are away.
        today.Earn(Purse.Tournament, RoadGame.User.Credits - vorazirBefore);
        var end = begin.AddSeconds(seconds);
        while (game.Now < end && !isOver())
        {
            var (at, vorazir, offer) = (game.Now, RoadGame.User.Credits, Next(out var wanted));
            today.Ahead = [.. wishes.Ahead, .. wanted == null ? [] : (string[])[$"{wanted}"]];
            if (offer == null)
            {
                if (!Wait(end, patience, wanted)) break;
                continue;
            }
            game.CurrentAction = offer.What;
            offer.Do();
            game.Pass(offer.Seconds);
            Note(at, offer.Entry?.Invoke() ?? offer.ToString());
            game.Look();
            Diary.Levels.TryAdd(RoadGame.Ship.ShipDesign!.ShipLevel,
                (game.Now, Diary.Played + (int)(game.Now - begin).TotalSeconds));
            today.Book(offer, RoadGame.User.Credits - vorazir);
        }
        today.Played += (int)(game.Now - begin).TotalSeconds;
        Note(game.Now,
            $"leaves with {RoadGame.Ship.TotalMinerals} minerals, {RoadGame.Ship.TotalGas} gas, {RoadGame.User.Credits} vorazir, {RoadGame.User.Trophy} trophies");
    }

    /// <summary>Waits; false when the player has lost patience.</summary>
    private bool Wait(DateTime end, int patience, Offer? wanted)
    {
        var begin = game.Now;
        var isPatient = true;
        do
        {
            game.Pass(CheckInterval);
            game.Look();
        }
        while (game.Now < end && (isPatient = game.Now < begin.AddSeconds(patience)) && Next(out _) == null);
        var idle = (int)(game.Now - begin).TotalSeconds;
        Note(begin, $"has nothing to do for {idle / 60.0:0.#} min{(wanted == null ? "" : $", saves for: {wanted}")}",
            idle);
        return isPatient;
    }

    private void Note(DateTime at, string text, int idle = 0) => Diary.Entries.Add(new(sessions, at, text, idle));

    /// <summary>
    /// The next offer that the player takes. While one is saved for, only small change is spent on lesser ones.
    /// </summary>
    /// <param name="wanted">The first that can't be had yet.</param>
    private Offer? Next(out Offer? wanted)
    {
        wanted = null;
        var saved = new Dictionary<CurrencyType, int>();
        foreach (var offer in wishes.Offers())
        {
            if (offer.Price is { } price && saved.TryGetValue(price.resourceType, out var goal)
                    && price.quantity > goal / SmallChange)
                continue;
            if (offer.IsPayable) return offer;
            wanted ??= offer;
            saved.TryAdd(offer.Price!.resourceType, offer.Price.quantity);
        }
        return null;
    }
}
