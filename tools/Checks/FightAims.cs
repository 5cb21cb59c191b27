using System.Xml.Linq;
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane.Checks;

/// <summary>
/// Whom players meet. Captains are as strong as players of their trophies usually are, so what holds between captains holds for players.
/// </summary>
internal static class FightAims
{
    private const int Battles = 50, FairFrom = 50;
    private const int ShortestMedian = 45, LongestMedian = 150;

    [Aim("Equal ships fight for a minute or two, to an end", TakesLong = true)]
    public static IEnumerable<string> Timely(BattleSession world) =>
        from duel in Fight(world.Captains.All.Where(static captain => (int)captain.Attribute("Trophy")! >= FairFrom).Select(static captain => (captain, captain)))
        where duel.Median is < ShortestMedian or > LongestMedian || duel.Share(duel.Draws) >= 10
        select Told(duel);

    /// <summary>Measured between neighbours in both roles: two ships of one build fire in the same frames, and there the attacker is first.</summary>
    [Aim("Neither attacking nor defending wins by itself", TakesLong = true)]
    public static IEnumerable<string> Fair(BattleSession world) =>
        from pair in BothWays(world)
        let share = (pair.Up.Share(pair.Up.Won) + pair.Down.Share(pair.Down.Won)) / 2
        where share is < 30 or > 70
        select $"{pair.Up.Name}, and back: attackers win {share} %";

    /// <summary>A few improvements lie between two neighbours: the stronger wins, the weaker has a chance.</summary>
    [Aim("The next captain is a step up, and no wall", TakesLong = true)]
    public static IEnumerable<string> Rising(BattleSession world) =>
        from pair in BothWays(world)
        let share = (pair.Up.Share(pair.Up.Lost) + pair.Down.Share(pair.Down.Won)) / 2
        where share is <= 50 or > 95
        select $"{Duel.NameOf(pair.Up.Defender)} wins {share} % against {Duel.NameOf(pair.Up.Attacker)}, mostly in {pair.Up.Median} s";

    /// <summary>Whoever has just begun.</summary>
    [Aim("First ships beat the first captain, and not the fifth", TakesLong = true)]
    public static IEnumerable<string> Begun(BattleSession world) =>
        from duel in Fight(from start in Fleet.Starts(world) from captain in new[] { world.Captains.All.First(), world.Captains.All.ElementAt(4) } select (start, captain))
        where (int)duel.Defender.Attribute("Trophy")! == 0 ? duel.Share(duel.Won) < 70 : duel.Share(duel.Won) > 30
        select Told(duel);

    /// <summary>Tried on the strongest captain's ship of each level.</summary>
    [Aim("No way of aiming is always the best", TakesLong = true)]
    public static IEnumerable<string> Varied(BattleSession world)
    {
        var aims = world.Captains.Aims.ToList();
        var ships = world.Captains.All.GroupBy(static captain => DesignTables.ShipDesigns.Find((int)captain.Attribute("ShipDesignId")!)!.ShipLevel).Select(static level => level.Last());
        var duels = Fight(from ship in ships from one in aims from other in aims where one != other select (Aiming(ship, one), Aiming(ship, other)));
        return from rule in duels.GroupBy(static duel => (Ship: (string)duel.Attacker.Attribute("ShipName")!, Aim: (string)duel.Attacker.Attribute("Aim")!))
               let share = (int)rule.Average(static duel => duel.Share(duel.Won))
               where share > 85
               select $"{rule.Key.Ship}: aiming at {rule.Key.Aim} wins {share} %";
    }

    /// <summary>Each captain against the next stronger one, and that one against it.</summary>
    private static IEnumerable<(Duel Up, Duel Down)> BothWays(BattleSession world) =>
        Fight(world.Captains.All.Zip(world.Captains.All.Skip(1)).SelectMany(static pair => new[] { (pair.First, pair.Second), (pair.Second, pair.First) })).Chunk(2).Select(static duels => (duels[0], duels[1]));

    private static XElement Aiming(XElement captain, string aim)
    {
        var other = new XElement(captain);
        other.SetAttributeValue("Aim", aim);
        return other;
    }

    private static Duel[] Fight(IEnumerable<(XElement, XElement)> pairs) => Duel.FightAll([.. pairs], Battles);

    private static string Told(Duel duel) => $"{duel.Name}: wins {duel.Share(duel.Won)} %, loses {duel.Share(duel.Lost)} %, in {duel.Shortest} to {duel.Longest} s, mostly {duel.Median}";
}
