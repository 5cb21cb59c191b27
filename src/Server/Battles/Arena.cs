/*
 * Prints a table with one row for each pair of captains. Run sorts the arguments into names and a
 * number of fights, then calls Fight for each pair, all in one session and one after the other.
 * Each pair meets the seeds from 1 up.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Lets captains fight each other and tells how it went, for whoever weighs the world's numbers.</summary>
internal static class Arena
{
    private const int DefaultFights = 20;

    /// <summary>"Dot Pim 50" fights 50 times; without names each captain fights the next stronger one.</summary>
    public static int Run(string[] arguments)
    {
        // The first character decides: an argument that starts with a digit is never taken as a
        // name.
        var names = arguments.Where(static a => !char.IsAsciiDigit(a[0])).ToArray();
        var fights = arguments.FirstOrDefault(static a => char.IsAsciiDigit(a[0])) is { } count ? int.Parse(count, CultureInfo.InvariantCulture) : DefaultFights;
        using var session = new BattleSession(AppFiles.Folder("content"));
        Console.WriteLine($"{"attacker",-10}{"defender",-10}{"won",6}{"lost",6}{"draw",6}{"median s",10}{"shortest",10}{"longest",10}");
        // A single name isn't enough and leads to the full table; names after the second are
        // ignored.
        if (names.Length >= 2) Fight(session, names[0], names[1], fights);
        else
        {
            var all = session.Captains.Names;
            // Neighbours in the list meet, so five captains give four rows.
            for (var i = 0; i + 1 < all.Length; i++) Fight(session, all[i], all[i + 1], fights);
        }
        return 0;
    }

    private static void Fight(BattleSession session, string attacker, string defender, int fights)
    {
        var results = new List<BattleResult>();
        for (var seed = 1; seed <= fights; seed++)
        {
            var run = new BattleRun(session.Captains.Fight(attacker, defender, seed, BattleSession.Date));
            results.Add(run.ToEnd());
            run.Close();
        }
        var seconds = results.ConvertAll(static r => r.EndFrame / BattleFrameController.FRAME_SIZE);
        seconds.Sort();
        // Relies on the sorting above, and on at least one fight. Widths match the heading's.
        Console.WriteLine($"{attacker,-10}{defender,-10}{Count(OutcomeType.AttackerWon),6}{Count(OutcomeType.DefenderWon),6}{Count(OutcomeType.Draw),6}{seconds[fights / 2],10}{seconds[0],10}{seconds[^1],10}");

        int Count(OutcomeType outcome) => results.Count(r => r.Outcome == outcome);
    }
}
