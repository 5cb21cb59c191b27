using System.Globalization;
using System.Xml.Linq;
using Quorvane.Engine;

namespace Quorvane.Server;

/// <summary>
/// Lets captains fight each other and reports how it went, for those who balance the world's numbers.
/// </summary>
internal static class Arena
{
    private const int DefaultFights = 20;

    /// <summary>
    /// Runs the fights: "Dot Pim 50" fights 50 times; without names each captain fights the next stronger one. Returns
    /// 1 if an error was logged.
    /// </summary>
    public static int Run(string[] arguments)
    {
        var names = arguments.Where(static a => !char.IsAsciiDigit(a[0])).ToArray();
        var fights = arguments.FirstOrDefault(static a => char.IsAsciiDigit(a[0])) is { } count
            ? int.Parse(count, CultureInfo.InvariantCulture)
            : DefaultFights;
        using var session = new BattleSession(AppFiles.Folder("content"));
        var captains = session.Captains;
        foreach (var mistake in captains.Mistakes) Console.WriteLine(mistake);
        (XElement, XElement)[] pairs = names.Length >= 2
            ? [(captains.Find(names[0]), captains.Find(names[1]))]
            : [.. captains.All.Zip(captains.All.Skip(1))];
        Console.WriteLine($"{"attacker",-10}{"defender",-10}{"won",6}{"lost",6}{"draw",6}{"median s",10}{"shortest",10}{"longest",10}");
        var duels = Duel.FightAll(pairs, fights);
        foreach (var duel in duels)
            Console.WriteLine($"{Duel.NameOf(duel.Attacker),-10}{Duel.NameOf(duel.Defender),-10}{duel.Won,6}{duel.Lost,6}{duel.Draws,6}{duel.Median,10}{duel.Shortest,10}{duel.Longest,10}");
        return duels.Sum(static duel => duel.Errors) == 0 ? 0 : 1;
    }
}
