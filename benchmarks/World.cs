using Quorvane.Checks;
using Quorvane.Engine;
using Quorvane.Server;

namespace Quorvane.Bench;

/// <summary>
/// Counts and lists the records and captains that miss the world's aims. With a word, checks only the aims with that
/// word in their names.
/// </summary>
internal sealed class WorldAims : IBench
{
    public string Name => "world";
    public string Unit => "missed";
    public double Limit => 0;

    public double Run()
    {
        var wanted = Environment.GetCommandLineArgs() is [_, _, var word, ..] ? word : "";
        var chosen = Aim.All.Where(aim => aim.Name.Contains(wanted, StringComparison.OrdinalIgnoreCase)).ToList();
        if (chosen.Count == 0) throw new ArgumentException($"No aim has \"{wanted}\" in its name.");
        using var world = new BattleSession(AppFiles.Folder("content"));
        var all = 0;
        foreach (var aim in chosen)
        {
            var misses = aim.Misses(world).ToList();
            all += misses.Count;
            Console.WriteLine($"{misses.Count,4}  {aim.Name}");
            foreach (var miss in misses) Console.WriteLine($"        {miss}");
        }
        return all;
    }
}
