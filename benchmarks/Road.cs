using Quorvane.Checks;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane.Bench;

/// <summary>How long a player needs from each first ship to the third level, or to one that is named. A ship's name prints that player's whole diary.</summary>
internal sealed class RoadToThirdShip : IBench
{
    private const int Level = 3, Days = 21, ShortWait = 120;

    public string Name => "road";
    public string Unit => "hours played";

    public double Run()
    {
        var words = Environment.GetCommandLineArgs()[2..];
        var only = Array.Find(words, static word => !int.TryParse(word, out _)) ?? "";
        var level = words.Select(static word => int.TryParse(word, out var number) ? number : 0).Append(Level).First(static number => number > 0);
        List<ShipDesign> starts;
        using (new BattleSession(AppFiles.Folder("content"))) starts = [.. Fleet.FirstShips];
        var longest = 0.0;
        foreach (var start in starts.Where(start => start.ShipDesignName.Contains(only, StringComparison.OrdinalIgnoreCase)))
        {
            using var road = new Road(start);
            road.PlayTo(level, Days);
            if (only.Length > 0) foreach (var line in road.Diary.Lines()) Console.WriteLine(line);
            Console.WriteLine(start.ShipDesignName);
            foreach (var (reached, (at, played)) in road.Diary.Levels) Console.WriteLine($"  ship level {reached}: {road.Diary.Since(at)}, {played / 60} min played");
            foreach (var wait in road.Diary.Waits(ShortWait)) Console.WriteLine(road.Diary.Line(wait));
            foreach (var fault in road.Faults) Console.WriteLine("  FAULT " + fault);
            longest = Math.Max(longest, road.Diary.Played / 3600.0);
        }
        return longest;
    }
}
