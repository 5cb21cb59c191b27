/*
 * Plays the chosen first ships through a number of days and counts the aims they miss. Run reads
 * the ship and the days from the command line, starts one Play per ship on its own task, then
 * prints the results and checks the aims over all ships' days together. The count it returns is
 * held against a Limit of 0.
 */
using Quorvane.Checks;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane.Bench;

/// <summary>
/// Plays four weeks with each first ship, side by side. With a ship's name, plays only that ship and prints the whole
/// diary; with a number, plays that many days.
/// </summary>
internal sealed class FourWeeks : IBench
{
    private const int Days = 28, NoLevel = 99;

    public string Name => "road";
    public string Unit => "missed";
    public double Limit => 0;

    public double Run()
    {
        // Skips the program's path and the argument after it.
        var words = Environment.GetCommandLineArgs()[2..];
        // Without a name this stays empty, and an empty text is contained in every ship's name, so
        // all of them play.
        var only = Array.Find(words, static word => !int.TryParse(word, out _)) ?? "";
        // Words that aren't positive numbers become 0 and are passed over. The appended default
        // guarantees that First finds something: "0 7" gives 7, no words give 28.
        var days = words.Select(static word => int.TryParse(word, out var number) ? number : 0).Append(Days)
            .First(static number => number > 0);
        List<ShipDesign> starts;
        // The spread copies the ships into a list before the session is disposed.
        using (new BattleSession(AppFiles.Folder("content"))) starts = [.. Fleet.FirstShips];
        var chosen = starts.FindAll(start => start.ShipDesignName.Contains(only, StringComparison.OrdinalIgnoreCase));
        if (chosen.Count == 0)
            throw new ArgumentException($"No first ship has \"{only}\" in its name. The first ships are {string.Join(", ", starts.Select(static start => start.ShipDesignName))}.");
        // A game belongs to its thread.
        var players = chosen.ConvertAll(start => Task.Factory.StartNew(() => Play(start, days, only.Length > 0),
            TaskCreationOptions.LongRunning));
        var missed = 0;
        // Result waits for each player in starting order, so the output keeps that order whichever
        // game ends first.
        foreach (var (lines, misses, _) in players.Select(static player => player.Result))
        {
            lines.ForEach(Console.WriteLine);
            Miss(misses);
        }
        Miss(RoadAims.Misses(players.SelectMany(static player => player.Result.Days).ToList()));
        return missed;

        void Miss(IEnumerable<string> misses)
        {
            foreach (var miss in misses)
            {
                Console.WriteLine($"  MISSED: {miss}");
                missed++;
            }
        }
    }

    /// <summary>
    /// Returns its lines instead of printing them, since games running side by side would mix their
    /// output.
    /// </summary>
    private static (List<string> Lines, List<string> Misses, List<Day> Days) Play(ShipDesign start, int days,
        bool isWhole)
    {
        using var road = new Road(start);
        road.PlayTo(NoLevel, days);
        var diary = road.Diary;
        List<string> lines =
        [
            .. isWhole ? diary.Lines().Concat(diary.Days.Select(static day => $"  {day}")) : [], start.ShipDesignName
        ];
        lines.Add($"  ships: {string.Join(", ", diary.Levels.Select(level => $"level {level.Key} {diary.Since(level.Value.At)}"))}; {diary.Played / 3600} hours played");
        lines.Add($"  fights for trophies: {diary.Opponents.Count}, {diary.Rematches} of them against one of the last four opponents; {diary.Opponents.Distinct().Count()} different opponents");
        // Share adds up each kind over all days and divides in whole numbers: over 28 days, 70
        // shows as 2, and 20 becomes 0 and is dropped.
        lines.Add($"  Vorazir a day: {Share(diary.Days.SelectMany(static day => day.Earned))}");
        lines.Add($"  of it for: {Share(diary.Days.SelectMany(static day => day.Spent))}");
        return (lines, [.. RoadAims.Misses(road)], diary.Days);

        // Parts of less than one a day are left out.
        string Share<T>(IEnumerable<KeyValuePair<T, int>> parts) =>
            string.Join(", ", parts.GroupBy(static part => part.Key, static part => part.Value)
                .Select(part => (part.Key, Number: part.Sum() / days))
            .Where(static part => part.Number > 0).OrderByDescending(static part => part.Number)
            .Select(static part => $"{part.Key} {part.Number}"));
    }
}
