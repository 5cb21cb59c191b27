using System.Xml.Linq;
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane.Checks;

/// <summary>
/// The opponents that players meet. Captains are as strong as players with as
/// many trophies usually are, so what holds between captains holds for players.
/// </summary>
internal static class FightAims
{
    private const int Battles = 50, FairFrom = 50, FewImprovements = 5;
    private const int EqualsFrom = 100, PlacesBelow = 2, Attackers = 3, FewBattles = 2;
    private const int MinMedian = 45, MaxMedian = 150;

    private const int Watching = 0, Commanding = 1;

    private static readonly (string Name, Commander.Aim? Aim, bool SendsCrew)[] Orders =
    [
        ("nothing", null, false),
        ("weapons, with crew", At(static room => room.CategoryType == CategoryType.Weapon), true),
        ("nothing, with crew", null, true),
        ("shield, with crew", At(static room => room.RoomType == RoomType.Shield), true),
        ("reactor, with crew", At(static room => room.RoomType == RoomType.Reactor), true),
        ("weapons", At(static room => room.CategoryType == CategoryType.Weapon), false),
        .. new[] { RoomType.Shield, RoomType.Reactor, RoomType.Engine, RoomType.Bridge, RoomType.Lift }.Select(
            static kind => ($"{kind}", (Commander.Aim?)At(room => room.RoomType == kind), false)),
    ];

    [Aim("Equal ships fight for a minute or two, until one wins", TakesLong = true)]
    public static IEnumerable<string> Timely(BattleSession world) =>
        from duel in Fight(world.Captains.All.Where(static captain => (int)captain.Attribute("Trophy")! >= FairFrom)
            .Select(static captain => (Boards(captain) ? WithoutCrewRules(captain) : captain, captain)))
        where duel.Median is < MinMedian or > MaxMedian || duel.Share(duel.Draws) >= 10
        select Describe(duel);

    /// <summary>
    /// Compares neighbours in both roles: two ships of the same build fire in the same frames, and there the attacker
    /// goes first.
    /// </summary>
    [Aim("Neither attacking nor defending wins by itself", TakesLong = true)]
    public static IEnumerable<string> Fair(BattleSession world) =>
        from pair in BothWays(world)
        let share = (pair.Up.Share(pair.Up.Won) + pair.Down.Share(pair.Down.Won)) / 2
        where share is < 30 or > 70
        select $"{pair.Up.Name}, both ways round: attackers win {share} %";

    /// <summary>
    /// The stronger of two neighbours wins; the weaker has a chance, or gets one with a few improvements.
    /// </summary>
    [Aim("The next captain is a step up, not a wall", TakesLong = true)]
    public static IEnumerable<string> Rising(BattleSession world) =>
        from pair in BothWays(world)
        let share = (pair.Up.Share(pair.Up.Lost) + pair.Down.Share(pair.Down.Won)) / 2
        let improvements = Improvements(pair.Up.Attacker, pair.Up.Defender)
        where share <= 50 || share > 95 && improvements > FewImprovements
        select $"{Duel.NameOf(pair.Up.Defender)} wins {share} % against {Duel.NameOf(pair.Up.Attacker)}, {improvements} improvements away";

    /// <summary>Compares first ships with two of the weakest captains.</summary>
    [Aim("First ships beat the first captain, but not the fifth", TakesLong = true)]
    public static IEnumerable<string> Begun(BattleSession world) =>
        from duel in Fight(from start in Fleet.Starts(world) from captain in new[]
        {
            world.Captains.All.First(), world.Captains.All.ElementAt(4)
        } select (start, captain))
        where (int)duel.Defender.Attribute("Trophy")! == 0 ? duel.Share(duel.Won) < 70 : duel.Share(duel.Won) > 30
        select Describe(duel);

    /// <summary>Tries every way of aiming with the strongest captain's ship of each level.</summary>
    [Aim("No way of aiming is always the best", TakesLong = true)]
    public static IEnumerable<string> Varied(BattleSession world)
    {
        var aims = world.Captains.Aims.ToList();
        var ships = world.Captains.All.GroupBy(static captain => DesignTables.ShipDesigns.Find(
            (int)captain.Attribute("ShipDesignId")!)!.ShipLevel).Select(static level => level.Last());
        var duels = Fight(from ship in ships from one in aims from other in aims where one != other select (Aiming(ship,
            one), Aiming(ship, other)));
        return from rule in duels.SelectMany(static duel => new[]
        {
            (Side: duel.Attacker, Share: duel.Share(duel.Won)), (Side: duel.Defender, Share: duel.Share(duel.Lost))
        })
                   .GroupBy(static fought =>
                       (Ship: (string)fought.Side.Attribute("ShipName")!, Aim: (string)fought.Side.Attribute("Aim")!))
               let share = (int)rule.Average(static fought => fought.Share)
               where share > 85
               select $"{rule.Key.Ship}: aiming at {rule.Key.Aim} wins {share} %";
    }

    /// <summary>
    /// Captains' ships as players have them, against those a few places below. A player who commands the ship aims, and
    /// sends the crew to what is damaged; one who only watches leaves it to itself.
    /// </summary>
    [Aim("Orders decide, and no order beats everybody", TakesLong = true)]
    public static IEnumerable<string> Commanded(BattleSession world)
    {
        var captains = world.Captains.All.ToList();
        var pairs = (from captain in captains.Select(static (record, place) => (Record: record, Place: place))
                     where (int)captain.Record.Attribute("Trophy")! >= EqualsFrom
                     from other in captains.Skip(captain.Place + PlacesBelow).Where(static other => !Boards(other))
                         .Take(Attackers)
                     select (Attacker: other, Defender: captain.Record)).ToList();
        var won = new int[pairs.Count, Orders.Length];
        ParallelBattles.Run(won.Length * FewBattles, (session, at) =>
        {
            var (pair, order, seed) =
                (at / FewBattles / Orders.Length, at / FewBattles % Orders.Length, at % FewBattles + 1);
            var battle = session.Captains.Fight(WithoutCrewRules(pairs[pair].Attacker), pairs[pair].Defender, seed,
                BattleSession.Date);
            if (Commander.Fight(battle, Orders[order].Aim, Orders[order].SendsCrew).Result.Outcome
                    == OutcomeType.AttackerWon)
                Interlocked.Increment(ref won[pair, order]);
        });
        int Mean(int order, XElement? defender = null) =>
            (int)Enumerable.Range(0, pairs.Count).Where(pair => defender == null || pairs[pair].Defender == defender)
                .Average(pair => 100.0 * won[pair, order] / FewBattles);

        if (Mean(Watching) is < 35 or > 65) yield return $"Players who only watch win {Mean(Watching)} %";
        if (Mean(Commanding) < 75) yield return $"Players who command win {Mean(Commanding)} %";
        for (var order = 0; order < Orders.Length; order++)
        {
            if (!Orders[order].SendsCrew && Mean(order) > 85)
                yield return $"Aiming at the {Orders[order].Name} wins {Mean(order)} %";
        }
        foreach (var captain in pairs.Select(static pair => pair.Defender).Distinct())
        {
            var (watched, best) = (Mean(Watching, captain), Enumerable.Range(0, Orders.Length)
                .Where(static order => Orders[order].SendsCrew).Max(order => Mean(order, captain)));
            if (watched < 75 && best < watched + 25)
                yield return $"{Duel.NameOf(captain)} isn't beaten by any order: {watched} %, at best {best} %";
        }
    }

    private static Commander.Aim At(Predicate<RoomDesign> isTarget) => (_, room) => isTarget(room) ? 0 : 1;

    /// <summary>
    /// Whether the captain's crew boards. Players rarely attack like that, and such captains don't stand in for them.
    /// </summary>
    public static bool Boards(XElement captain) => captain.Elements("Room").Any(static room =>
        DesignTables.RoomDesigns.Find((int)room.Attribute("RoomDesignId")!)!.RoomType == RoomType.Teleport);

    /// <summary>The ship with rules only for its weapons, which shoot at anything.</summary>
    public static XElement WithoutCrewRules(XElement captain)
    {
        var ship = Aiming(captain, "anything");
        foreach (var member in ship.Descendants("Character")) member.ReplaceNodes(new XElement("CharacterActions"));
        return ship;
    }

    /// <summary>Each captain's fights against the next stronger one, in both roles.</summary>
    private static IEnumerable<(Duel Up, Duel Down)> BothWays(BattleSession world) =>
        Fight(world.Captains.All.Zip(world.Captains.All.Skip(1))
                .SelectMany(static pair => new[] { (pair.First, pair.Second), (pair.Second, pair.First) }))
            .Chunk(2).Select(static duels => (duels[0], duels[1]));

    /// <summary>
    /// How many levels of rooms that use or make power must be built until the one ship has what the other has.
    /// </summary>
    private static int Improvements(XElement from, XElement to)
    {
        var (have, want) = (Levels(from), Levels(to));
        return want.Sum(kind =>
            kind.Select((level, at) => Math.Max(0, level - have[kind.Key].ElementAtOrDefault(at))).Sum());

        static ILookup<int, int> Levels(XElement captain) => captain.Elements("Room")
            .Select(static room => DesignTables.RoomDesigns.Find((int)room.Attribute("RoomDesignId")!)!)
            .Where(static design => design.ServerMaxSystemPower + design.ServerMaxPowerGenerated > 0)
            .OrderByDescending(static design => design.Level)
            .ToLookup(static design => design.RootRoomDesignId, static design => design.Level);
    }

    private static XElement Aiming(XElement captain, string aim)
    {
        var other = new XElement(captain);
        other.SetAttributeValue("Aim", aim);
        return other;
    }

    private static Duel[] Fight(IEnumerable<(XElement, XElement)> pairs) => Duel.FightAll([.. pairs], Battles);

    private static string Describe(Duel duel) =>
        $"{duel.Name}: wins {duel.Share(duel.Won)} %, loses {duel.Share(duel.Lost)} %, in {duel.Shortest} to {duel.Longest} s, mostly {duel.Median}";
}
