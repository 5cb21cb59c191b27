using System.Xml.Linq;
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane.Checks;

/// <summary>Players who look at an enemy's ship before the first shot find out where to aim.</summary>
internal static class WeakSpotAims
{
    private const int MiddleOfGame = 545, Reach = 5, Opponents = 4, SeedsToChoose = 2, SeedsToCount = 4;
    private const int MinGain = 15, MinTargets = 3;

    /// <summary>What a player can aim at from the first shot on. Once it is destroyed, weapons are next.</summary>
    private static readonly (RoomType First, Commander.Aim Aim)[] Plans =
    [
        .. new[]
        {
            RoomType.Laser, RoomType.Missile, RoomType.Carrier, RoomType.Shield, RoomType.Reactor, RoomType.Engine,
        }.Select(static kind => (kind, (Commander.Aim)((_, room) => Rank(room, room.RoomType == kind)))),
        // Shields stop only lasers.
        (RoomType.Shield, static (weapon, room) =>
            Rank(room, room.RoomType == RoomType.Shield && weapon.RoomType == RoomType.Laser)),
    ];

    /// <summary>
    /// Each ship meets the attackers whose chances are most even: with others, any plan wins, or none. Some battles
    /// choose the best plan and others count what it wins, or chance alone would make a difference.
    /// </summary>
    [Aim("From the middle of the game on, it pays to choose where to aim", TakesLong = true)]
    public static IEnumerable<string> Seen(BattleSession world)
    {
        var captains = world.Captains.All.Index().ToList();
        var tried = Fight([
            .. from ship in captains
               where (int)ship.Item.Attribute("Trophy")! >= MiddleOfGame
               from other in captains
               where Math.Abs(other.Index - ship.Index) <= Reach && !FightAims.Boards(other.Item)
               select new Trial(other.Item, ship.Item, []),
        ], 1, SeedsToChoose).GroupBy(static trial => trial.Defender).Select(static ship =>
            ship.OrderBy(static trial => Math.Abs(trial.Won.Average() - 50)).Take(Opponents).ToList()).ToList();
        var ships = tried.Zip(Fight([.. tried.SelectMany(static ship => ship)], SeedsToChoose + 1, SeedsToCount)
            .Chunk(Opponents), static (chosen, counted) => (Best: Best(Mean(chosen)), Won: Mean(counted))).ToList();

        var single = Best([.. Plans.Select((_, plan) => ships.Average(ship => ship.Won[plan]))]);
        var always = ships.Average(ship => ship.Won[single]);
        var looked = ships.Average(static ship => ship.Won[ship.Best]);
        if (looked < always + MinGain)
            yield return $"The best plan for each ship wins {looked:0} %, the best one for all {always:0} %";
        var targets = ships.Where(ship => ship.Won[ship.Best] >= ship.Won[single] + MinGain)
            .Select(static ship => Plans[ship.Best].First).Append(Plans[single].First).Distinct().ToList();
        if (targets.Count < MinTargets)
            yield return $"The only first targets worth choosing are {string.Join(" and ", targets)}";
    }

    private static int Rank(RoomDesign room, bool isFirst) =>
        isFirst ? 0 : room.CategoryType == CategoryType.Weapon ? 1 : 2;

    private static int Best(double[] won) => won.IndexOf(won.Max());

    private static double[] Mean(IReadOnlyList<Trial> trials) =>
        [.. Plans.Select((_, plan) => trials.Average(trial => trial.Won[plan]))];

    /// <summary>Lets the attackers try all plans, with seeds that are new to them.</summary>
    private static List<Trial> Fight(List<Trial> trials, int firstSeed, int seeds)
    {
        var won = new int[trials.Count, Plans.Length];
        ParallelBattles.Run(won.Length * seeds, (session, at) =>
        {
            var (trial, plan, seed) = (at / seeds / Plans.Length, at / seeds % Plans.Length, at % seeds + firstSeed);
            var battle = session.Captains.Fight(FightAims.WithoutCrewRules(trials[trial].Attacker),
                trials[trial].Defender, seed, BattleSession.Date);
            if (Commander.Fight(battle, Plans[plan].Aim, sendsCrew: true).Result.Outcome == OutcomeType.AttackerWon)
                Interlocked.Increment(ref won[trial, plan]);
        });
        return [.. trials.Select((trial, at) => trial with
        {
            Won = [.. Plans.Select((_, plan) => 100.0 * won[at, plan] / seeds)],
        })];
    }

    /// <param name="Won">The share of battles that each plan wins, in percent.</param>
    private sealed record Trial(XElement Attacker, XElement Defender, double[] Won);
}
