using System.Globalization;

namespace Quorvane.Checks;

/// <summary>The aims for four weeks of a player who plays every day.</summary>
internal static class RoadAims
{
    private const int MinPlayed = 10 * 60, MaxLullDays = 2;

    /// <summary>At most one fight in this many is against an opponent who was just fought.</summary>
    private const int FightsPerRematch = 6;

    /// <summary>Vorazir earned per day, without any that was bought; fewer days than these prove nothing.</summary>
    private const int Earned = 45, Tolerance = 10, MinDays = 14;

    /// <summary>The same for the tournament's prizes, which all come at the turn of the month.</summary>
    private const int MaxPrize = 12;

    /// <summary>The day by which the player should have a ship of this level.</summary>
    private static readonly Dictionary<int, int> Levels = new() { [2] = 1, [3] = 3, [4] = 8, [5] = 17 };

    /// <summary>The aims that one player misses.</summary>
    public static IEnumerable<string> Misses(Road road)
    {
        var days = road.Diary.Days;
        foreach (var fault in road.Faults.GroupBy(static fault => fault.What))
            yield return $"{fault.Key} ({road.Diary.Since(fault.First().At)}{(fault.Count() > 1 ? $", {fault.Count()} times" : "")})";
        foreach (var day in days)
        {
            if (day.Played < MinPlayed) yield return $"day {day.Number} is over after {day.Played / 60} min";
            if (day.Ahead.Count == 0) yield return $"day {day.Number} ends with nothing to look forward to";
            if (day.Number > MaxLullDays && days.GetRange(day.Number - MaxLullDays - 1, MaxLullDays + 1)
                    .TrueForAll(static each => each.News.Count == 0))
                yield return $"nothing new for {MaxLullDays + 1} days up to day {day.Number}";
        }
        foreach (var (level, last) in Levels.Where(aim => aim.Value <= days.Count
                && !(road.Diary.Levels.TryGetValue(aim.Key, out var reached)
                    && road.Diary.DayOf(reached.At) <= aim.Value)))
            yield return $"no level {level} ship by day {last}";
        if (road.Diary.Rematches * FightsPerRematch >= road.Diary.Opponents.Count)
            yield return $"{road.Diary.Rematches} of {road.Diary.Opponents.Count} fights are against one of the last four opponents";
    }

    /// <summary>
    /// The aims that players miss on average: a lucky find that sells well makes one of them richer, and says nothing
    /// about the world.
    /// </summary>
    public static IEnumerable<string> Misses(List<Day> days)
    {
        if (days.Max(static day => day.Number) < MinDays) yield break;
        var (prize, spent) = (days.Average(static day => day.Earned.GetValueOrDefault(Purse.Tournament)),
            days.Average(static day => day.Spent.Values.Sum()));
        var earned = days.Average(static day => day.Earned.Values.Sum()) - prize;
        if (Math.Abs(earned - Earned) > Tolerance)
            yield return string.Create(CultureInfo.InvariantCulture, $"{earned:0} Vorazir a day, not about {Earned}");
        if (prize > MaxPrize)
            yield return string.Create(CultureInfo.InvariantCulture,
                $"{prize:0} Vorazir a day come from the tournament, more than {MaxPrize}");
        if (spent < earned / 2)
            yield return string.Create(CultureInfo.InvariantCulture,
                $"only {spent:0} of {earned:0} Vorazir a day can be spent");
    }
}
